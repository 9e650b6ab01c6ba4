namespace Tervani.Attribution;

/// <summary>Adds pairs to the report of the start. Every class of this kind is found by type.</summary>
public interface IAttributionAdditionalDataSource
{
    bool Enabled { get; }

    /// <summary>Called right before it is asked.</summary>
    void Initialize() { }

    /// <summary>The start waits for this, without limit unless the source can also time out.</summary>
    Task<List<(string Key, string Value)>?> GetAdditionalDataAsync();
}

/// <summary>A source that has a second-best answer for when its first is late or fails.</summary>
public interface IAttributionAdditionalDataSourceWithTimeout
{
    List<(string Key, string Value)>? GetAdditionalDataAfterTimeout();
}
