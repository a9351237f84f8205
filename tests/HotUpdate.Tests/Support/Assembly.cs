using Xunit;

// Nearly all state of the system belongs to the process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
