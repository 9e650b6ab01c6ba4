/*
 * Styles one toast, then moves and fades it on unscaled time; its end destroys the object and
 * calls back, so ToastManager can show the next.
 */
using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>One toast: glides up, fades during its second half, and removes itself.</summary>
public sealed class ToastUI : Component
{
    /// <summary>Where it ends, from its container's middle.</summary>
    const float EndY = -300;

    [Child] Label messageText = null!;
    [Child] Image iconImage = null!;

    /// <summary>What it shows.</summary>
    public ToastManager.ToastData Data { get; private set; }

    public void Play(ToastManager.ToastData data, Action onComplete)
    {
        // ToastManager compares this with new requests to drop repeats while the toast is showing.
        Data = data;
        var box = Object.Require<Element>();
        box.SetClass(data.Style switch
        {
            ToastManager.ToastStyle.Success => "toast-success",
            ToastManager.ToastStyle.Error => "toast-error",
            _ => "toast-warning",
        });
        box.SetClass("toast-without-icon", data.Icon is null);
        (messageText.Text, iconImage.Sprite, iconImage.Color) = (data.Message, data.Icon, box.Fill.Top);
        iconImage.Object.SetActive(data.Icon is not null);

        // A 2.5-second toast starts fading after 1.25 seconds.
        var half = data.Duration / 2;
        box.TweenPosition(box.Position with { Y = EndY }, data.Duration).Eased(Ease.OutQuad).Unscaled();
        // Destroy is registered before the callback because ShowNext returns early while the shown
        // toast is not doomed.
        Object.Require<Group>().TweenAlpha(0, half).Delayed(half).Unscaled()
            .OnComplete(Object.Destroy).OnComplete(onComplete);
    }
}
