namespace Tervani.Tester;

/// <summary>The overlay's element tree: built from its layout when enabled, and dropped when disabled.</summary>
public sealed class UIDocument : Component;
