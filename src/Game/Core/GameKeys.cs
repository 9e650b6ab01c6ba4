namespace Sunmerra.Core;

/// <summary>The keys of the player's feet and hands, as content/catalogs/keys.assets.json binds them.</summary>
public static class GameKeys
{
    public static Key Forward => KeyBindings.Of(nameof(Forward));

    public static Key Left => KeyBindings.Of(nameof(Left));

    public static Key Back => KeyBindings.Of(nameof(Back));

    public static Key Right => KeyBindings.Of(nameof(Right));

    public static Key Hurry => KeyBindings.Of(nameof(Hurry));

    /// <summary>Takes, uses and greets.</summary>
    public static Key Take => KeyBindings.Of(nameof(Take));

    /// <summary>Gives, puts down and lets go.</summary>
    public static Key Give => KeyBindings.Of(nameof(Give));

    /// <summary>Opens the shop while a flight shows the gems.</summary>
    public static Key Shop => KeyBindings.Of(nameof(Shop));
}
