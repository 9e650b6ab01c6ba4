namespace Engine;

/// <summary>Which key does what. Code asks by the deed's name, and a text writes <c>&lt;key=Name&gt;</c>.</summary>
public sealed class KeyBindings : Asset
{
    /// <summary>The key of each deed.</summary>
    [Authored] Dictionary<string, Key> keys = [];

    /// <summary>The key that is bound to a deed; none for an unknown one.</summary>
    public static Key Of(string deed) =>
        Content.FindAsset<KeyBindings>(nameof(KeyBindings))?.keys.GetValueOrDefault(deed) ?? Key.None;

    public override void Check(Problems problems) => problems.Require(
        keys.Values.Distinct().Count() == keys.Count, nameof(keys), "binds one key to two deeds");
}
