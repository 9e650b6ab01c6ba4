namespace Engine.Interface;

/// <summary>Beside an element of a screen: floating signs and markers keep out from under it while it shows.</summary>
public sealed class SignCover : Component
{
    /// <summary>Below this opacity what lies under it can still be read.</summary>
    const float Faint = 0.05f;

    [Child(".")] Element element = null!;

    /// <summary>The pixels that it covers as of the last layout; none while it is faded out.</summary>
    public Rect? Area => GroupState.Of(Object).Alpha > Faint ? element.LastScreenRect : null;

    protected override void OnEnable() => Roster<SignCover>.Join(this, WhileEnabled);
}
