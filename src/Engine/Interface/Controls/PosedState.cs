namespace Engine.Interface;

/// <summary>Holds the element beside it in one state, so that a gallery can show all states side by side.</summary>
public sealed class PosedState : Component
{
    /// <summary>The state that is shown.</summary>
    [Authored] ControlState state;

    protected override void Step() => Object.Require<Element>().SetState(state, true);
}
