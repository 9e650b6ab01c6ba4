using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Shows short messages over any screen, one at a time, in the order they were asked for.</summary>
public sealed class ToastManager : PersistentSingleton<ToastManager>
{
    /// <summary>The event that asks for a toast; its payload is a <see cref="ToastData"/>.</summary>
    public const string ToastRequestedEvent = "toast/requested";

    const float UsualDuration = 2.5f, ShortestDuration = 0.1f;

    /// <summary>Where the toasts live.</summary>
    [Child] SceneObject toastContainer = null!;

    /// <summary>Where they live while no panel is open: above stand the guests, with the signs of what they want.</summary>
    [Child] SceneObject belowTheGuests = null!;

    /// <summary>What a toast is made from; it carries a <see cref="ToastUI"/>.</summary>
    [Authored] Template toastPrefab = null!;

    /// <summary>Seconds on screen, unless the caller or the preset says otherwise.</summary>
    [Authored] float defaultDuration = UsualDuration;

    /// <summary>The ready-made toasts; the first row of a preset wins.</summary>
    [Authored] List<ToastPresetConfig> presets = [];

    readonly List<ToastData> queuedToasts = [];
    ToastUI? showing;

    public enum ToastStyle { Success, Warning, Error }

    public enum ToastPreset { NotEnoughMoney, NotEnoughBudgetOrGems }

    /// <summary>Seconds of a toast whose caller names none.</summary>
    public static float DefaultDuration => InstanceIfExists?.defaultDuration ?? UsualDuration;

    public static void Show(
        string message, Sprite? icon = null, float? duration = null, ToastStyle style = ToastStyle.Warning) =>
        Request(new ToastData(message, icon, duration ?? DefaultDuration, style));

    public static void Show(ToastPreset preset, float? duration = null)
    {
        var toast = ResolvePreset(preset);
        Request(toast with { Duration = duration ?? toast.Duration });
    }

    /// <summary>The toast of a preset: its row of the table, or else the built-in words.</summary>
    public static ToastData ResolvePreset(ToastPreset preset)
    {
        var row = InstanceIfExists?.presets.Find(row => row.Preset == preset);
        var seconds = Math.Max(row?.DurationOverride > 0 ? row.DurationOverride : DefaultDuration, ShortestDuration);
        if (row is not null) return new ToastData(row.Message, row.Icon, seconds, row.Style);
        var message = preset == ToastPreset.NotEnoughMoney ? "Not enough money" : "Not enough money or gems";
        return new ToastData(message, null, seconds, ToastStyle.Error);
    }

    public override void Check(Problems problems) =>
        problems.Require(toastPrefab.Root.Get<ToastUI>() is not null, nameof(toastPrefab), "carries no ToastUI");

    protected override void OnCreate()
    {
        base.OnCreate();
        if (IsInstance) EventManager.Subscribe<ToastData>(Receive, WhileAlive);
    }

    protected override void Step()
    {
        // A panel may open under it, as the shop does where gems are missing, and has its buttons down there.
        if (Screens.TopModal is not null) showing?.Object.SetParent(toastContainer, keepWorldPose: false);
        ShowNext();
    }

    static void Request(ToastData toast) =>
        EventManager.Trigger(toast with { Duration = Math.Max(toast.Duration, ShortestDuration) });

    /// <summary>Ten clicks on something too dear must not make ten toasts.</summary>
    void Receive(ToastData toast)
    {
        var isRepeat = showing is { IsDoomed: false } && showing.Data == toast
            || queuedToasts is [.., var last] && last == toast;
        if (!isRepeat) queuedToasts.Add(toast);
        ShowNext();
    }

    void ShowNext()
    {
        if (showing is { IsDoomed: false } || queuedToasts is not [var next, ..]) return;
        queuedToasts.RemoveAt(0);
        showing = toastPrefab.Spawn<ToastUI>(Screens.TopModal is null ? belowTheGuests : toastContainer);
        showing.Play(next, ShowNext);
    }

    /// <summary>What one toast says, and for how many seconds.</summary>
    [EventName(ToastRequestedEvent)]
    public readonly record struct ToastData(string Message, Sprite? Icon, float Duration, ToastStyle Style);

    /// <summary>A row of the table of presets.</summary>
    [Authored]
    public sealed class ToastPresetConfig
    {
        public ToastPreset Preset { get; set; }
        public string Message { get; set; } = "";
        public Sprite? Icon { get; set; }
        public ToastStyle Style { get; set; } = ToastStyle.Warning;

        /// <summary>Seconds; 0 takes the default.</summary>
        public float DurationOverride { get; set; }
    }
}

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

        var half = data.Duration / 2;
        box.TweenPosition(box.Position with { Y = EndY }, data.Duration).Eased(Ease.OutQuad).Unscaled();
        Object.Require<Group>().TweenAlpha(0, half).Delayed(half).Unscaled()
            .OnComplete(Object.Destroy).OnComplete(onComplete);
    }
}
