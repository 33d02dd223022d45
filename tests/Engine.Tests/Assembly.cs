// The engine is one world with one clock.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
