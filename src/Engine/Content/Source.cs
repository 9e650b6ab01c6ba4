using System.Text.Json;

namespace Engine;

/// <summary>The text of one scene, template or asset, and where it stands.</summary>
sealed class Source(string name, string file, JsonElement json)
{
    int isRehearsed;

    public string Name => name;

    /// <summary>The path below content/.</summary>
    public string File => file;

    public JsonElement Json => json;

    /// <summary>For a scene or template: the files in the folder of its name, which add objects to it.</summary>
    public IReadOnlyList<Source> Additions { get; init; } = [];

    /// <summary>True for the first caller in the process, who is to see that the files it names get decoded.</summary>
    public bool ClaimRehearsal() => Interlocked.Exchange(ref isRehearsed, 1) == 0;
}
