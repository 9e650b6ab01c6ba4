using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Makes bare elements, for a panel that needs more than its factory offers. They lie nowhere yet.</summary>
public static class Elements
{
    /// <summary>An empty element whose children stand one below the other.</summary>
    public static Element Column() => Make<Element>("Column").WithClass(UIStyles.Column);

    /// <summary>An empty element whose children share its width.</summary>
    public static Element Row() => Make<Element>("Row").WithClass(UIStyles.RowClass);

    /// <summary>An empty element whose children stand two abreast.</summary>
    public static Element Pairs() => Make<Element>("Pairs").WithClass(UIStyles.Pairs);

    /// <summary>An element of any kind. Scripts and tests find it by its name.</summary>
    public static T Make<T>(string name) where T : Element, new() =>
        new SceneObject(name, Workbench.Current.Top).Add<T>();

    internal static Label Label(string? text)
    {
        var label = Make<Label>("Label");
        label.Text = text ?? "";
        return label;
    }

    internal static Button Button(string text, Action? callback)
    {
        var button = Make<Button>(text).WithClass(UIStyles.Button);
        button.Text = text;
        if (callback is not null)
            button.Clicked.Add(callback);
        return button;
    }

    internal static FoldoutElement Foldout(string title, string styleClass)
    {
        var foldout = Spawn<FoldoutElement>("TesterFoldout", title).WithClass(styleClass);
        foldout.Text = title;
        return foldout;
    }

    internal static T Field<T>(string template, string label) where T : LabelledField
    {
        var field = Spawn<T>(template, label);
        field.Label = label;
        return field;
    }

    static T Spawn<T>(string template, string name) where T : Element =>
        Content.Template(template).Spawn(Workbench.Current.Top, copy => copy.Name = name).Require<T>();
}
