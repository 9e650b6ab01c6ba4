using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Fixes a list whose content turns out to fit, so that a rounding error never gives it a bar.</summary>
public sealed class ScrollRectAutoDisableAxis : Component
{
    /// <summary>Units by which the content must be longer than the window to keep scrolling.</summary>
    [Authored(Min = 0)] float sizeEpsilon = 0.5f;

    [Child(".")] ScrollView list = null!;

    protected override void OnStart() => Run(CheckOnceFilled());

    IEnumerator<Wait> CheckOnceFilled()
    {
        yield return Wait.NextFrame();
        list.LayOutNow();
        list.IsFixed |= list.Range <= sizeEpsilon;
    }
}
