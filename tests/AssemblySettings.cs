using Xunit.Sdk;
using Xunit.v3;

// Game code leans on static members, so the scenes of one assembly run one after the other.
[assembly: Parallelization(Mode = ParallelMode.None)]
