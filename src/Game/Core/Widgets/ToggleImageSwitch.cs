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

    protected override void Show()
    {
        base.Show();
        onTxt.SetActive(IsOn);
        offTxt.SetActive(!IsOn);
    }
}
