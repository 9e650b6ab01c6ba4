// Every test has a world of its own, so the cases of one table need not wait for each other: some are whole flights.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.All)]
