using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Gives a button or a tab a sound of its own in place of the click that all have.</summary>
public sealed class ButtonClickSound : Component
{
    /// <summary>The sound.</summary>
    [Authored] ESoundType soundType;

    [Child(".")] Control control = null!;

    protected override void OnStart()
    {
        Screens.Clicked += Answer;
        WhileAlive.Add(() => Screens.Clicked -= Answer);
    }

    void Answer(Control clicked)
    {
        if (clicked == control) soundType.Play();
    }
}
