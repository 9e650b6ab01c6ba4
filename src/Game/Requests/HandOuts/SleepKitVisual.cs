namespace Sunmerra.Requests;

/// <summary>Marks the sleep masks that the player carries.</summary>
public sealed class SleepKitVisual : Component;
