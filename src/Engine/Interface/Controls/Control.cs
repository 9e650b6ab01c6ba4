namespace Engine.Interface;

/// <summary>
/// An element that the player works, with the pointer or from the keyboard. Like a label it can carry a text.
/// </summary>
public abstract class Control : Label
{
    /// <summary>Whether it reacts. A control that does not is greyed, and still blocks what lies behind it.</summary>
    [Authored]
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            SetState(ControlState.Disabled, !value);
        }
    } = true;

    /// <summary>Whether the player could work it now, as far as it and its groups are concerned.</summary>
    public bool IsUsable => Interactable && Enabled && Object.IsActive && GroupState.Of(Object).Interactable;

    /// <summary>Raised by a press while only <see cref="Interactable"/> stands in its way.</summary>
    public event Action? Refused;

    protected internal override bool TakesPresses => true;

    private protected override bool PassesState => false;

    /// <summary>Does what a click does, if it is usable.</summary>
    public void Click()
    {
        if (!IsUsable)
            return;
        World.Local<InterfaceSystem>().Announce(this);
        OnClick();
    }

    protected virtual void OnClick() { }

    /// <summary>Called each frame while it has the focus. Answers whether it has used the keys of this frame.</summary>
    protected internal virtual bool OnKeys() => false;

    protected internal override void OnPress(Press press)
    {
        if (!Interactable && GroupState.Of(Object).Interactable)
            Refused?.Invoke();
        if (!IsUsable)
            return;
        SetState(ControlState.Pressed, true);
        base.OnPress(press);
    }

    protected internal override void OnRelease(Press press)
    {
        if ((State & ControlState.Pressed) == 0)
            return;
        SetState(ControlState.Pressed, false);
        base.OnRelease(press);
        if (press.IsClick)
            Click();
    }
}
