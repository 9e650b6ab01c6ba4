namespace Engine.Interface;

/// <summary>Fades, disables or lets presses through everything on and below its object.</summary>
public sealed class Group : Component
{
    /// <summary>Multiplied into the opacity of all below.</summary>
    [Authored(Min = 0, Max = 1)] public float Alpha { get; set; } = 1;

    /// <summary>Whether the controls below react.</summary>
    [Authored] public bool Interactable { get; set; } = true;

    /// <summary>Whether the elements below take presses at all; if not, presses reach what lies behind.</summary>
    [Authored] public bool BlocksInput { get; set; } = true;

    Tween? fade;

    /// <summary>Shows or hides at once, input included, and ends a running fade.</summary>
    public void SetActive(bool isActive)
    {
        fade?.Kill();
        (Alpha, Interactable, BlocksInput) = (isActive ? 1 : 0, isActive, isActive);
    }

    /// <summary>Switches input at once and fades in or out.</summary>
    public Tween SetActive(bool isActive, float seconds)
    {
        Interactable = BlocksInput = isActive;
        return TweenAlpha(isActive ? 1 : 0, seconds);
    }

    /// <summary>Fades to an opacity, in place of the fade that was running.</summary>
    public Tween TweenAlpha(float alpha, float seconds)
    {
        fade?.Kill();
        return fade = Tween.Value(this, Alpha, alpha, seconds, value => Alpha = value);
    }
}

/// <summary>What all the groups above and on an object add up to.</summary>
public readonly record struct GroupState(float Alpha, bool Interactable, bool BlocksInput)
{
    /// <summary>The state at an object.</summary>
    public static GroupState Of(SceneObject? target) =>
        target is null ? new(1, true, true) : Of(target.Parent).Within(target);

    internal GroupState Within(SceneObject child) => child.Get<Group>() is { Enabled: true } group
        ? new(Alpha * group.Alpha, Interactable && group.Interactable, BlocksInput && group.BlocksInput)
        : this;
}
