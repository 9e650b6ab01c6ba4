namespace Tervani;

/// <summary>A pool of copies of a template; it hands out their objects, or one component of each.</summary>
public class TemplateObjectPool<T>(Template template, SceneObject? parent = null) : BaseObjectPool<T> where T : Entity
{
    public event Action<T>? ObjectCreated, WillDestroyObject, ObjectTaken, ObjectReturned;

    protected override T CreateElement()
    {
        var copy = template.Spawn(Vector3.Zero, Quaternion.Identity, parent);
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

/// <inheritdoc/>
public sealed class TemplateObjectPool(Template template, SceneObject? parent = null)
    : TemplateObjectPool<SceneObject>(template, parent);
