// The game keeps its single instances in statics, as a game does; so one test at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
