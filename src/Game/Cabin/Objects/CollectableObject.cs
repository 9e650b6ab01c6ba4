using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Something that one press clears away.</summary>
public class CollectableObject : BaseObject, ICollectable
{
    /// <summary>Destroy it once collected; otherwise it is only deactivated.</summary>
    [Authored] bool destroyOnCollect = true;

    /// <summary>Seconds between collecting and removal.</summary>
    [Authored] float collectionDelay;

    /// <summary>Raised when it is collected.</summary>
    public event Action? OnCollect;

    protected override Color HighlightColor => Green;

    protected override EInteractionText DefaultText => EInteractionText.Collect;

    public override void Initialize()
    {
        base.Initialize();
        SetShapeEnabled(true);
    }

    /// <summary>Collects it. Kinds that must count only once guard this themselves.</summary>
    public virtual void Collect()
    {
        RaiseCollected();
        ESoundType.CollectTrash.Play();
        if (collectionDelay > 0) After(collectionDelay, HandleCollection);
        else HandleCollection();
    }

    /// <summary>Takes it out of the cabin.</summary>
    public void RemoveObject()
    {
        if (destroyOnCollect) Object.Destroy();
        else Object.SetActive(false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetShapeEnabled(false);
    }

    /// <summary>The last step of collecting it.</summary>
    protected virtual void HandleCollection() => RemoveObject();

    protected void RaiseCollected() => OnCollect?.Invoke();
}
