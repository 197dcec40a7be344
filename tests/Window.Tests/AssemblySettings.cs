// Game code leans on static members, so the scenes of one assembly run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
