using Engine.Interface;

namespace Sunmerra.Cabin;

/// <summary>The look of an action button under the crosshair: its key, an icon and a word.</summary>
public sealed class ActionPrompt : Component
{
    /// <summary>The deed whose key presses it.</summary>
    [Authored] string deed = "";

    [Child] Label keyName = null!;
    [Child] Image icon = null!;
    [Child] Label words = null!;

    [Child] public Button Button { get; private set; } = null!;

    /// <summary>The key that presses it.</summary>
    public Key Key => KeyBindings.Of(deed);

    public bool IsShown => Object.IsActiveSelf;

    /// <summary>Uses up a press of its key in this frame, if there is one and the hands are free to obey.</summary>
    public bool TakeKeyPress() => IsShown && !InputLocks.IsLocked(Controls.Hands) && Input.Take(Key);

    public bool WasKeyReleased => Input.WasReleased(Key);

    /// <summary>Says what a press would do.</summary>
    public void Describe(string action, Sprite? picture)
    {
        Explain(action, picture);
        keyName.Text = Input.LabelOf(Key);
        keyName.Object.SetActive(true);
    }

    /// <summary>Says what is missing, without a key, since no press would help.</summary>
    public void Explain(string hint, Sprite? picture)
    {
        keyName.Object.SetActive(false);
        words.Text = hint;
        icon.Sprite = picture;
        icon.SetClass("prompt-picture", picture is { Texture: not null });
        icon.Object.SetActive(picture is not null);
    }

    /// <summary>A hidden prompt takes no room, so that the other one stands in the middle.</summary>
    public void Show(bool shown) => Object.SetActive(shown);

    public override void Check(Problems problems) => problems.Require(Key != Key.None, nameof(deed), "has no key");
}
