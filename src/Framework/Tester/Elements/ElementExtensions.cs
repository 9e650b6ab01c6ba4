using Engine.Interface;

namespace Tervani.Tester;

/// <summary>
/// How a panel moves and restyles the elements that it keeps. For a foldout, the children are those of its body.
/// All of it is harmless once the overlay has closed and the elements are gone.
/// </summary>
public static class ElementExtensions
{
    const float DisabledOpacity = 0.5f;

    extension(Element element)
    {
        /// <summary>Whether it is shown and takes room.</summary>
        public bool IsDisplayed
        {
            get => element.Object.IsActiveSelf;
            set => element.Object.SetActive(value);
        }

        /// <summary>Whether it and all in it react. What does not is greyed.</summary>
        public bool IsEnabled
        {
            get => (element as Control)?.Interactable ?? element.Object.Get<Group>()?.Interactable ?? true;
            set
            {
                if (element is Control control)
                {
                    control.Interactable = value;
                }
                else if (element.IsAlive())
                {
                    var group = element.Object.Get<Group>() ?? element.Object.Add<Group>();
                    (group.Interactable, group.Alpha) = (value, value ? 1 : DisabledOpacity);
                }
            }
        }

        public float Opacity
        {
            get => element.Tint.A;
            set => element.Tint = element.Tint with { A = value };
        }

        public int ChildCount => Container(element).Object.Children.Count;

        public Element ChildAt(int index) => Container(element).Object.Children[index].Require<Element>();

        /// <summary>Appends a child, which leaves the place where it was.</summary>
        public T Add<T>(T child) where T : Element => element.Insert(int.MaxValue, child);

        public T Insert<T>(int index, T child) where T : Element
        {
            var container = Container(element);
            if (!container.IsAlive() || !child.IsAlive())
                return child;
            child.Object.SetParent(container.Object, keepWorldPose: false);
            child.Object.SiblingIndex = index;
            child.SetClass(UIStyles.RowShare, container.Style.Flow == Flow.Row && !child.Style.Width.IsGiven);
            return child;
        }

        /// <summary>Takes it out of its parent. It can be added again for as long as the overlay is open.</summary>
        public void Remove() => element.Object.SetParent(Workbench.Current.Top, keepWorldPose: false);

        /// <summary>Takes it out of its parent for good.</summary>
        public void Discard()
        {
            element.Remove();
            element.Object.Destroy();
        }

        /// <summary>Takes all children out. Those not added somewhere again in this frame are destroyed.</summary>
        public void Clear()
        {
            var bin = Workbench.Hidden("TesterBin");
            foreach (var child in Container(element).Object.Children.ToList())
                child.SetParent(bin, keepWorldPose: false);
            bin.Destroy();
        }

        /// <summary>It and all in it that are of a kind, in tree order, shown or not.</summary>
        public List<T> Query<T>() where T : Element => element.Object.AllInChildren<T>(includeInactive: true);
    }

    /// <summary>Adds a style class, or any line of style such as <c>"text=15 w=80"</c>.</summary>
    public static T WithClass<T>(this T element, string style) where T : Element
    {
        element.SetClass(style);
        return element;
    }

    static Element Container(Element element) => (element as FoldoutElement)?.Body ?? element;
}
