namespace Sunmerra.Core;

/// <summary>Rows, cards and chips that are made once and bound again whenever what they show changes.</summary>
public static class ViewLists
{
    /// <summary>Binds one view to each item, spawning those that are missing and hiding those left over.</summary>
    public static void ShowEach<TView, TItem>(
        this List<TView> views, IEnumerable<TItem> items, Template template, SceneObject parent,
        Action<TView, TItem> bind)
        where TView : Component
    {
        var count = 0;
        foreach (var item in items)
        {
            if (count == views.Count)
                views.Add(template.Spawn<TView>(parent));
            views[count].Object.SetActive(true);
            bind(views[count++], item);
        }
        foreach (var spare in views.Skip(count))
            spare.Object.SetActive(false);
    }
}
