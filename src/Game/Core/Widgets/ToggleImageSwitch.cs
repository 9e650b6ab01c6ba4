using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>A switch that also says in a word whether it is on.</summary>
public sealed class ToggleImageSwitch : Switch
{
    [Child] SceneObject onTxt = null!;
    [Child] SceneObject offTxt = null!;

    /// <summary>Shows a state at once, and tells nobody.</summary>
    public void Set(bool isOn)
    {
        SetWithoutNotice(isOn);
        SettleKnob();
    }

    /// <summary>Slides to the other state, as a click does.</summary>
    public void Toggle() => IsOn = !IsOn;

    protected override void Show()
    {
        base.Show();
        onTxt.SetActive(IsOn);
        offTxt.SetActive(!IsOn);
    }
}
