/*
 * Tries the tester overlay's panels in a running game. Reflection yields the panel types, and each
 * becomes a test case that switches its panel on by config, opens the overlay, unfolds the panel,
 * looks for a reported exception, checks legibility and then works the controls. Inspectors stop
 * short of the last step, because their trees reach into the whole game. A second test draws one
 * component of each kind in an inspector and compares primitive fields before and after.
 */
using Engine.Interface;
using Sunmerra.App;
using Tervani.Tester;

namespace Tests.Tester;

/// <summary>Finds the panels by type, so that a new one is tried without anybody thinking of it.</summary>
public class EveryPanelTests
{
    /// <summary>What ends the program or the overlay. Each has a test of its own.</summary>
    static readonly string[] Spared = ["Quit", "Crash", "CrashTest", "Core Reinit"];

    /// <summary>
    /// A panel becomes a case by implementing the interface. Its class name is passed to the test,
    /// since that is what the config file and the later lookup both use.
    /// </summary>
    static IEnumerable<Type> PanelTypes => WholeGame.Types.Implementing<ITesterGUIFoldout>();

    public static TheoryData<string> Panels => [.. PanelTypes.Select(type => type.Name)];

    [Theory]
    [MemberData(nameof(Panels))]
    public void ItIsLegibleAndNoneOfItsControlsThrows(string className)
    {
        // The doubled dollar sign leaves single braces as plain JSON and fills in only the double
        // ones, so the class name lands in foldoutName.
        using var host = GameHost.InHub(null, ("services/Core/config/zz.json", $$"""
            { "TesterGUIConfigNode": { "enabledStatusConfiguration": {
              "foldoutStatus": [{ "foldoutName": "{{className}}", "enabled": true }] } } }
            """));
        var overlay = new Overlay(host).Open();
        // Single fails both when the config did not bring the panel in and when two panels share a
        // class name.
        var panel = overlay.Service.ToolFoldouts.Single(candidate => candidate.GetType().Name == className);
        var foldout = overlay.Screen.Find<FoldoutElement>($"Panels/{panel.Name}");

        // An inspector's tree holds the whole game, and every operation of it.
        var isInspector = panel is BasicInspectorFoldout;
        // An inspector is opened four levels deep instead of eight, which keeps the number of
        // elements built from the whole game within bounds.
        Unfold(foldout, levels: isInspector ? 4 : 8);
        host.Run(1);
        Assert.DoesNotContain("Exception when filling content:", overlay.Screen.Texts);
        AssertLegible(overlay, foldout);
        if (!isInspector) WorkEveryControl(host, foldout);

        // A panel may well report an error, such as an ad that is not ready; it may not let an exception escape.
        host.Logged.RemoveAll(entry => entry.StackTrace is null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheInspectorCanShowEveryKindOfComponentAndChangesNoneByLooking(bool inFlight)
    {
        using var host = inFlight ? GameHost.InFlight(4) : GameHost.InHub();
        // The first component met of each exact type stands for its kind. The list fixes the
        // choice, so the same objects are compared later.
        var kinds = Scenes.All.SelectMany(scene => scene.Roots).SelectMany(root => root.Subtree())
            .SelectMany(target => target.Components).DistinctBy(component => component.GetType()).ToList();
        var before = kinds.ConvertAll(Settings);
        var inspector = new OpenInspector();
        var factory = new FoldoutFactory(inspector);

        foreach (var component in kinds) inspector.Draw(factory.AddSubFactory(component.GetType().Name), component);

        // Guards against a hollow pass: with few components found, the comparison below would
        // prove little.
        Assert.InRange(kinds.Count, 50, int.MaxValue);
        Assert.NotEmpty(factory.Content.Query<SliderField>());
        Assert.Equal(before, kinds.ConvertAll(Settings));

        // Covers numbers, bools and chars. Strings, enums, vectors and references are not
        // primitive, so a change in those goes unnoticed. The type name in front tells which
        // component differs.
        static string Settings(Component component) => string.Join(' ', Tervani.ReflectionUtility
            .GetAllFieldsForType(component.GetType()).Where(field => field.FieldType.IsPrimitive)
            .Select(field => field.GetValue(component)).Prepend(component.GetType().Name));
    }

    /// <summary>
    /// Queries again from the top at each level, because opening a foldout may bring up further
    /// ones inside it. The limit of 40 applies to each pass.
    /// </summary>
    static void Unfold(FoldoutElement top, int levels)
    {
        for (var level = 0; level < levels; level++)
            foreach (var foldout in top.Query<FoldoutElement>().Take(40)) foldout.IsOpen = true;
    }

    static void AssertLegible(Overlay overlay, FoldoutElement foldout)
    {
        if (!foldout.IsDisplayed) return;
        using var held = overlay.Screen.HoldLayout();
        var (list, room) = (overlay.Screen.Find<ScrollView>("Panels"), foldout.ScreenRect);
        foreach (var label in foldout.Query<Label>().Where(label => label is { IsShown: true, Text: not "" }))
        {
            Assert.True(label.Style.TextSize >= 15, $"\"{label.Text}\" is too small");
            Assert.True(label.ScreenRect.Max.X <= room.Max.X + 1, $"\"{label.Text}\" sticks out of its panel");
        }
        // Moves down by one list height at a time. A panel 900 high in a list of 400 is looked at
        // from 0, 400 and 800.
        for (var top = 0f; top < foldout.Height; top += list.Height)
        {
            // The converted point is relative to the present scroll position, so it is added to
            // the offset and not assigned.
            list.Offset += list.ToLocal(foldout.ToScreen(new(0, top))).Y;
            Legibility.AssertHolds(overlay.Screen);
        }
    }

    /// <summary>Goes on until no new control turns up: pressing one may enable or build others.</summary>
    static void WorkEveryControl(TestHost host, FoldoutElement foldout)
    {
        HashSet<Control> worked = [];
        // Searches afresh after each control, since the last one may have built, disabled or
        // destroyed others. The cap of 400 ends a panel that keeps building new ones.
        while (worked.Count < 400 && foldout.IsAlive() && foldout.Query<Control>().FirstOrDefault(IsDue) is { } control)
        {
            worked.Add(control);
            switch (control)
            {
                case Slider slider: slider.Value = float.Lerp(slider.Min, slider.Max, 0.5f); break;
                case DropDown menu: menu.Index = menu.Options.Count - 1; break;
                case InputField field: field.Value += "1"; break;
                default: control.Click(); break;
            }
            host.Step(10);
            if (foldout.IsAlive()) Unfold(foldout, levels: 1);
        }
        host.Run(2);

        // Foldouts are left out because a click could close what Unfold has opened. Spared names
        // are matched against whole path segments, so a control beneath a spared parent is skipped
        // as well.
        bool IsDue(Control control) => control is { IsUsable: true } and not Foldout && !worked.Contains(control)
            && !control.Object.Path.Split('/').Intersect(Spared).Any();
    }

    /// <summary>Lets a failure through, where the panel would only log it.</summary>
    sealed class OpenInspector : BasicInspectorFoldout
    {
        public void Draw(IElementFactory factory, Component component) => HandleComponent(factory, component);
    }
}
