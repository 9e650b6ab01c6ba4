using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Sunmerra.Cleaning;

/// <summary>
/// A place at a seat that can get dirty. One press starts its cleaning, which runs by itself; only at its end does the
/// spot count as used.
/// </summary>
public abstract class DirtSpot : InteractableObject
{
    const float ShortestCleaningSeconds = 0.1f;

    /// <summary>Where the cleaning effect plays; by default the spot itself.</summary>
    [Authored] SceneObject? particleAnchor;

    /// <summary>Seconds that the cleaning takes.</summary>
    [Authored(Min = 0)] float holdDurationSeconds = 1;

    /// <summary>What lies about on it.</summary>
    [Authored] Litter litter = new();

    Scope? cleaning;

    public bool IsDirty { get; private set; }

    public bool IsCleaning => cleaning is not null;

    /// <summary>The seat that it belongs to.</summary>
    public SeatController? Seat => Object.GetInParents<SeatController>();

    /// <summary>What is seen while it is dirty.</summary>
    [Authored] protected SceneObject? DirtVisualRoot { get; private set; }

    /// <summary>The look of the present dirt.</summary>
    protected virtual SceneObject? Stain => DirtVisualRoot;

    protected virtual bool HasLitter => true;

    /// <summary>Marks dirty spots and waits until each is clean. However the run ends, none stays dirty.</summary>
    public static Task UntilAllAreClean(TaskRun run, IReadOnlyList<DirtSpot> spots, CancellationToken token)
    {
        foreach (var type in spots.Select(spot => spot.GetType()).Distinct()) run.ActivateSoft(type);
        foreach (var spot in spots)
        {
            spot.Enabled = true;
            spot.LightUp();
            run.Scope.Add(() => spot.IfAlive()?.Retire());
        }
        return run.UntilEachIsUsed(spots, token);
    }

    /// <summary>Makes it dirty or clean at once. It can be aimed at only when a task arms it.</summary>
    public virtual void SetDirty(bool dirty)
    {
        cleaning?.Dispose();
        IsDirty = IsInteractionAvailable = dirty;
        Stain?.SetActive(dirty);
        if (dirty && HasLitter) litter.Scatter();
        else litter.Clear();
        if (!dirty) Dispose();
    }

    public override void Initialize()
    {
        base.Initialize();
        IsInteractionAvailable = IsDirty;
        SetInteractionColliderEnabled(IsDirty);
    }

    public override void Interact()
    {
        if (!IsInteractionAvailable || !IsDirty || IsCleaning) return;
        IsInteractionAvailable = false;
        Dispose();

        var scope = cleaning = new Scope();
        scope.Add(() => cleaning = null);
        PlayEffect(scope);
        var wiping = Tween.Progress(this, MathF.Max(ShortestCleaningSeconds, holdDurationSeconds), ShowWiped)
            .Eased(Ease.InQuad).OnComplete(CompleteCleaning);
        scope.Add(() => ShowWiped(0));
        scope.Add(() => wiping.Kill());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        InteractionText = EInteractionText.Clean;
    }

    protected override void OnDisable()
    {
        if (cleaning is null) return;
        cleaning.Dispose();
        Initialize();
    }

    void CompleteCleaning()
    {
        SetDirty(false);
        Interact(playFeedback: true);
    }

    void Retire()
    {
        SetDirty(false);
        Enabled = false;
    }

    void ShowWiped(float share)
    {
        Stain?.LocalScale = new Vector3(1 - share);
        litter.Shrink(1 - share);
    }

    void PlayEffect(Scope until)
    {
        var sound = ESoundType.Wiping.Play();
        until.Add(() => sound.FadeOutSound(0.1f));
        if (DirtTrashPoolManager.InstanceIfExists is not { } pools || pools.GetParticle() is not { } effect) return;

        effect.Object.SetParent(particleAnchor ?? Object, keepWorldPose: false);
        effect.Object.LocalPosition = Vector3.Zero;
        DirtTrashPoolManager.PlayPooledParticle(effect);
        if (effect.Object.GetInChildren<HandGrip>() is { } cloth) Wipe(effect.Object, cloth);
        until.Add(() => pools.IfAlive()?.ReturnParticle(effect));
    }

    /// <summary>Shows the player's hand as it brings the cloth and rubs with it.</summary>
    void Wipe(SceneObject effect, HandGrip cloth)
    {
        if (PlayerHands.InstanceIfExists is not { } hands) return;
        effect.Rotation = Rotations.Yaw(hands.Object.Forward.Yaw());
        var pocket = hands.Object.Position - Vector3.UnitY;
        hands.WorkWith(cloth.Object, cloth, () => IsCleaning, from: (pocket, effect.Rotation));
    }
}
