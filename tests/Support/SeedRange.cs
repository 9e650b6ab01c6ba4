namespace Tests;

/// <summary>Lets the environment ask a test for more seeds than the one of every run.</summary>
public static class SeedRange
{
    /// <summary>The seeds that a variable names, as "7" or "1-20"; without it, the usual one.</summary>
    public static TheoryData<int> From(string variable, int usual)
    {
        int[] range = [.. (Environment.GetEnvironmentVariable(variable) ?? $"{usual}").Split('-').Select(int.Parse)];
        return [.. Enumerable.Range(range[0], range[^1] - range[0] + 1)];
    }
}
