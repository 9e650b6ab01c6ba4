namespace Engine.Interface;

/// <summary>A control that does one thing when clicked.</summary>
public sealed class Button : Control
{
    /// <summary>Raised when a press ends on it, or by Enter or Space.</summary>
    [Authored] public Signal Clicked { get; } = new();

    protected override string BaseStyle => "button";

    protected override void OnClick() => Clicked.Raise();
}
