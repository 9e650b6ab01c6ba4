using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Makes an element and adds it in one call, and keeps a panel fresh.</summary>
public static class ElementFactoryExtensions
{
    extension(IElementFactory factory)
    {
        /// <summary>Makes a call in the next frame and then again and again, until the overlay closes.</summary>
        public void ExecuteEvery(Action toExecute, long intervalMs, bool onlyWhenExpanded = false) =>
            Repeat(factory, toExecute, intervalMs / 1000f, onlyWhenExpanded).Forget();

        public Label AddLabelTo(string? text, Element target) => target.Add(factory.GetLabel(text));

        public IProgressBar AddProgressBarTo(string text, Element target) =>
            Place(factory.GetProgressBar(text), target);

        public Button AddButtonTo(string text, Action? callback, Element target) =>
            target.Add(factory.GetButton(text, callback));

        public ILogFoldout AddLogFoldoutTo(string? text, Element target) => Place(factory.GetLogFoldout(text), target);

        public IElementFactory AddSubFactory(string name) => Nest(factory.GetSubFactory(name), factory);

        public IElementFactory AddRow(string? name = "") => Nest(factory.GetRow(name), factory);

        /// <summary>A factory whose elements stand two abreast: for many buttons or toggles.</summary>
        public IElementFactory AddPairs() => Nest(factory.GetFactory(Elements.Pairs()), factory);

        public Label AddLabel(string? label) => factory.AddLabelTo(label, factory.Content);

        public Button AddButton(string label, Action? callback) =>
            factory.AddButtonTo(label, callback, factory.Content);

        public Toggle AddToggle(string label, Action<bool>? callback, bool defaultValue = false) =>
            factory.Content.Add(factory.GetToggle(label, callback, defaultValue));

        public Toggle AddToggle(string label, bool defaultValue, Action<bool>? callback) =>
            factory.AddToggle(label, callback, defaultValue);

        public TextField AddTextField(string textFieldLabel) =>
            factory.Content.Add(factory.GetTextField(textFieldLabel));

        public TextField AddTextField(string textFieldLabel, string? initialValue, Action<string>? onChanged) =>
            factory.Content.Add(factory.GetTextField(textFieldLabel, initialValue, onChanged));

        public SliderField AddSlider(string label) => factory.Content.Add(factory.GetSlider(label));

        public SliderField AddSlider(string label, float defaultValue, Action<float>? callback) =>
            factory.Content.Add(factory.GetSlider(label, defaultValue, callback));

        public SliderField AddSlider(
            string label, float lowValue, float highValue, float defaultValue, Action<float>? callback = null) =>
            factory.Content.Add(factory.GetSlider(label, lowValue, highValue, defaultValue, callback));

        public DropdownField AddDropdownField(
            string label, Action<string>? callback, IEnumerable<string> choices, string? defaultValue) =>
            factory.Content.Add(factory.GetDropdownField(label, callback, choices, defaultValue));

        public DropdownField AddDropdownField(
            string label, Action<string>? callback, IEnumerable<string> choices, int defaultValueIndex = 0) =>
            factory.Content.Add(factory.GetDropdownField(label, callback, choices, defaultValueIndex));

        public FoldoutElement AddSubFoldout(string name) => factory.Content.Add(factory.GetSubFoldout(name));

        public FoldoutElement AddConfirmation(string foldoutName, Action? confirmed) =>
            factory.Content.Add(factory.GetConfirmation(foldoutName, confirmed));

        public ValueBox AddCopiableValue(string label, string? value) =>
            factory.Content.Add(factory.GetCopiableValue(label, value));

        public ValueBox AddValueLabel(string label, string? value, bool copyable = false) =>
            factory.Content.Add(factory.GetValueLabel(label, value, copyable));

        public IBoolStatusDisplay AddBoolStatus(string name, bool value) =>
            Place(factory.GetBoolStatus(name, value), factory.Content);

        public IProgressBar AddProgressBar(string name) => factory.AddProgressBarTo(name, factory.Content);

        public ILogFoldout AddLogFoldout(string? name) => factory.AddLogFoldoutTo(name, factory.Content);

        public Element AddRoundedBox() => factory.Content.Add(factory.GetRoundedBox());
    }

    static T Place<T>(T widget, Element target) where T : IGetVisualElement
    {
        target.Add(widget.GetVisualElement());
        return widget;
    }

    static IElementFactory Nest(IElementFactory inner, IElementFactory outer)
    {
        outer.Add(inner.Content);
        return inner;
    }

    static async Task Repeat(IElementFactory factory, Action call, float seconds, bool onlyWhenExpanded)
    {
        var lifetime = factory.Content.Lifetime;
        await Wait.NextFrame(lifetime);
        while (true)
        {
            if (!onlyWhenExpanded || factory.IsBranchExpanded)
                Engine.Log.Guard(call);
            await Wait.RealSeconds(seconds, lifetime);
        }
    }
}
