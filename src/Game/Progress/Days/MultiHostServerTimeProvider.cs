namespace Sunmerra.Progress;

/// <summary>Asks several sources at once and believes the earliest, so that no single one can skip a day.</summary>
public sealed class MultiHostServerTimeProvider(params IServerTimeProvider[] providers) : IServerTimeProvider
{
    readonly IServerTimeProvider[] providers = providers is [_, ..]
        ? providers
        : throw new ArgumentException("At least one provider is required.", nameof(providers));

    public async Task<DateTime?> GetServerUtcNowAsync()
    {
        List<DateTime?> answers = [];
        foreach (var query in Array.ConvertAll(providers, provider => provider.GetServerUtcNowAsync()))
            answers.Add(await query);
        return answers.Min();
    }
}
