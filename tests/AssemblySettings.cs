using Xunit.Sdk;
using Xunit.v3;

// Game code uses static members, so the tests of one assembly run one after the other.
[assembly: Parallelization(Mode = ParallelMode.None)]
