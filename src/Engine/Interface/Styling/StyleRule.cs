namespace Engine.Interface;

delegate void Declaration(ref Style style);

/// <summary>One compiled <c>key=value</c>, and the state in which it holds.</summary>
readonly record struct StyleRule(ControlState State, Declaration Apply)
{
    /// <summary>Weakest first: a disabled control looks disabled whatever else it is.</summary>
    public static ReadOnlySpan<ControlState> States =>
        [ControlState.On, ControlState.Hover, ControlState.Focus, ControlState.Pressed, ControlState.Disabled];
}
