# How ./play, ./test and all other commands build. They read it in: . tools/build.sh
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1
if [ -t 2 ]; then export PROGRESS_TERMINAL=$(tty <&2); fi   # a build keeps to itself what is printed, so long jobs count there

# Builds a project with all that it needs, packs the content that has changed, and says only what is wrong.
build() { dotnet msbuild "$1" -restore -property:Configuration=Release -verbosity:quiet -nologo "-clp:NoSummary;ErrorsOnly" >&2; }
