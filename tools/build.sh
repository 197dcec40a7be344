# The build that ./play, ./test and all other commands share. Load it with: . tools/build.sh
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1
if [ -t 2 ]; then export PROGRESS_TERMINAL=$(tty <&2); fi   # builds hide all output, so the content build shows its progress there

# Builds a project with everything it needs, packs changed content, and prints only errors.
build() { dotnet msbuild "$1" -restore -property:Configuration=Release -verbosity:quiet -nologo "-clp:NoSummary;ErrorsOnly" >&2; }
