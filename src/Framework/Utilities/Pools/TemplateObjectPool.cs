namespace Tervani;

/// <summary>A pool of copies of a template; it hands out their objects, or one component of each.</summary>
public class TemplateObjectPool<T>(Template template, SceneObject? parent = null) : BaseObjectPool<T> where T : Entity
{
    /// <param name="templateName">The template's name in the content.</param>
    /// <param name="parent">Where the copies are put.</param>
    public TemplateObjectPool(string templateName, SceneObject? parent = null)
        : this(Content.Template(templateName), parent) { }

    public event Action<T>? ObjectCreated, WillDestroyObject, ObjectTaken, ObjectReturned;

    /// <summary>Whether a copy has the template's scale inside its parent, instead of in the world.</summary>
    public bool ApplyScale { get; init; }

    protected override T CreateElement()
    {
        var copy = template.Spawn(Vector3.Zero, Quaternion.Identity, parent);
        copy.LocalScale = template.Root.LocalScale / (ApplyScale || parent is null ? Vector3.One : parent.WorldScale);
        var element = copy as T ?? copy.Require<T>();
        ObjectCreated?.Invoke(element);
        return element;
    }

    protected override void DestroyElement(T element)
    {
        WillDestroyObject?.Invoke(element);
        (element is Component component ? component.Object : (Entity)element).Destroy();
    }

    protected override void OnObjectTaken(T element) => ObjectTaken?.Invoke(element);

    protected override void OnObjectReturned(T element) => ObjectReturned?.Invoke(element);
}

public sealed class TemplateObjectPool(Template template, SceneObject? parent = null)
    : TemplateObjectPool<SceneObject>(template, parent);
