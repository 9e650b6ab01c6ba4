/*
 * Checks that a fault in a content file is reported with its file, object and field, and that
 * sound content loads as written. Most tests hand a few files to Check, which adds the recipes,
 * runs ContentCheck on a temporary folder and returns the problems as text. Where a single problem
 * is expected, this also proves that one slip brings no further complaints. Two tests load a scene
 * in a TestHost instead and look at its objects. Recipe and Kettle, at the end, are the asset and
 * the component that the texts describe.
 */
namespace Tests.Authoring;

public class ContentCheckTests
{
    const string Sound = """
        "Kettle": { "litres": 1.5, "minutes": 4, "colour": "EE5B40", "recipe": "Tea", "spout": "Spout",
          "boiled": ["Lid:SetActive(false)"] },
        "children": { "Lid": {}, "Spout": {} }
        """;

    /// <summary>
    /// The inner recipe is written in place and refers back to Tea by name, which makes a ring of
    /// two.
    /// </summary>
    const string Recipes =
        """{ "Tea": { "type": "Recipe", "heat": "Hot", "then": { "heat": "Warm", "then": "Tea" } } }""";

    /// <summary>
    /// Each case replaces one piece of Sound, and that piece must occur there, or the text stays
    /// sound and no problem is found. The colon in the Spout case limits the change to the
    /// reference and spares the child's name. 1e40 is valid JSON but larger than a float can hold,
    /// about 3.4e38.
    /// </summary>
    [Theory]
    [InlineData("\"litres\"", "\"liters\"", "Pot: Kettle.liters: no such field")]
    [InlineData("1.5", "15", "Pot: Kettle.litres: 15 is not between 0 and 2")]
    [InlineData("minutes\": 4", "minutes\": 1e40", "Pot: Kettle.minutes: expected Single, found 1e40")]
    [InlineData("{} }", "{ \"position\": [0, 1e40, 0] } }", "Pot/Spout: position: expected Vector3")]
    [InlineData("1.5", "\"much\"", "Pot: Kettle.litres: expected Single")]
    [InlineData("EE5B40", "coral", "Pot: Kettle.colour: 'coral' is not a Color")]
    [InlineData("\"Tea\"", "\"Tee\"", "Pot: Kettle.recipe: no Recipe is called 'Tee'")]
    [InlineData("\"recipe\": \"Tea\",", "", "Pot: Kettle.Recipe: missing")]
    [InlineData(": \"Spout\"", ": \"Sprout\"", "Pot: Kettle.spout: no object is called 'Sprout'")]
    [InlineData("SetActive", "SetActiv", "Pot: Kettle.boiled: SceneObject has no operation")]
    [InlineData("\"Kettle\"", "\"Kettel\"", "Pot: Kettel: no component has this name")]
    [InlineData("\"Lid\": {}", "\"Lid\": { \"positon\": [0, 0, 0] }", "Pot/Lid: positon: no such field")]
    [InlineData("\"Lid\": {}", "\"Lid\": { \"position\": [0, 0] }", "Pot/Lid: position: expected Vector3")]
    [InlineData("\"Lid\": {}", "\"Lid\": { \"template\": \"Cap\" }", "Pot/Lid: template: 'Cap' is no template")]
    [InlineData("\"Lid\": {},", "\"Lid\": {}", "line 3: ")]
    public void ATypingErrorIsNamedWithFileObjectAndField(string right, string wrong, string expected)
    {
        var problem =
            Assert.Single(Check(("Kitchen.scene.json", $$"""{ "Pot": { {{Sound.Replace(right, wrong)}} } }""")));
        // Only the beginning is compared, so an expected text may stop where the message goes on.
        Assert.StartsWith($"content/Kitchen.scene.json: {expected}", problem);
    }

    /// <summary>
    /// Check brings Tea along each time. That is why a second Tea clashes, and why the bare Kettle
    /// finds its recipe and lacks nothing but its Lid.
    /// </summary>
    [Theory]
    [InlineData("more.assets.json", """{ "Tea": { "type": "Recipe" } }""", "the name is taken")]
    [InlineData("more.assets.json", """{ "Soup": { "type": "Recipy" } }""", "Soup: 'Recipy' is not a kind of Asset")]
    [InlineData("more.assets.json", """{ "Soup": { "type": "Recipe", "heat": "Tepid" } }""",
        "Soup: heat: 'Tepid' is not a Heat")]
    [InlineData("more.assets.json", """{ "Soup": { "type": "Recipe", "then": { "heat": "Cold" } } }""",
        "Soup: then.Heat: nobody wants that")]
    [InlineData("Loop.template.json", """{ "children": { "Inner": { "template": "Loop" } } }""", "contains itself")]
    [InlineData("Bare.template.json", """{ "Kettle": { "recipe": "Tea" } }""", "Kettle.Lid: missing: no child 'Lid'")]
    [InlineData("Pot.templat.json", "{}", "must end in")]
    public void FaultsInOtherFilesAreFoundToo(string file, string text, string expected) =>
        Assert.Contains(expected, Assert.Single(Check((file, text))));

    [Fact]
    public void AnObjectStartsFromItsTemplateAndChangesWhatItNames()
    {
        // The scene names only the litres and the Lid's scale, so the colour, the recipe and the
        // signal must come from the template. A single number as scale counts for all three axes.
        using var host = new TestHost(("recipes.assets.json", Recipes), ("Pot.template.json", $"{{ {Sound} }}"),
            ("Kitchen.scene.json", """
                { "Pot": { "template": "Pot", "Kettle": { "litres": 2 }, "children": { "Lid": { "scale": 3 } } } }
                """));
        var kettle = host.Load("Kitchen").Find("Pot")!.Require<Kettle>();

        Assert.Equal((2, Color.Hex(0xEE5B40), new Vector3(3)), (kettle.Litres, kettle.Colour, kettle.Lid.LocalScale));
        // Two steps along the ring lead back to Tea, and must reach the very same asset, not a
        // copy.
        Assert.Same(Content.Asset<Recipe>("Tea"), kettle.Recipe.Then!.Then);
        kettle.Boiled.Raise();
        Assert.False(kettle.Lid.IsActive);
        // The signal switched off the Lid of the loaded object; the template's own must stay on,
        // for other objects start from it.
        Assert.True(Content.Template("Pot").Root.Find("Lid")!.IsActiveSelf);
    }

    [Fact]
    public void FilesInTheFolderOfASceneOrTemplateAddObjectsThatItCanReferTo()
    {
        // The folder Pot adds to the template and rooms/Kitchen to the scene. An addition comes
        // last among its siblings unless "before" names one to precede. The scene's Kettle refers
        // to a Spout that only Pouring.json adds, so references can be resolved only once the
        // additions are in.
        using var host = new TestHost(("recipes.assets.json", Recipes),
            ("Pot.template.json", """{ "Kettle": { "recipe": "Tea" }, "children": { "Handle": {} } }"""),
            ("Pot/Lid.json", """{ "Lid": { "before": "Handle" } }"""),
            ("rooms/Kitchen.scene.json", """{ "Pot": { "template": "Pot", "Kettle": { "spout": "Spout" } } }"""),
            ("rooms/Kitchen/Pouring.json", """{ "Cup": { "before": "Pot" }, "Pot/Spout": {} }"""));
        var kitchen = host.Load("Kitchen");
        var pot = kitchen.Find("Pot")!;

        Assert.Equal(["Cup", "Pot"], kitchen.Roots.Select(root => root.Name));
        Assert.Equal(["Lid", "Handle", "Spout"], pot.Children.Select(child => child.Name));
        Assert.Equal((pot.Find("Lid"), pot.Find("Spout")), (pot.Require<Kettle>().Lid, pot.Require<Kettle>().Spout));
    }

    /// <summary>
    /// The scene itself is empty, so each fault can come only from the addition. The last text
    /// breaks off and is no JSON at all.
    /// </summary>
    [Theory]
    [InlineData("""{ "Pot": { "Kettle": { "recipe": "Tee" }, "children": { "Lid": {} } } }""", "no Recipe is called")]
    [InlineData("""{ "Pot": { "Kettle": { "recipe": "Tea" } } }""", "Kettle.Lid: missing")]
    [InlineData("""{ "Pot": { "before": "Stove" } }""", "no sibling is called 'Stove'")]
    [InlineData("""{ "Pot": """, "line 1")]
    public void AFaultInAnAdditionIsBlamedOnItsFile(string text, string expected)
    {
        var problem = Assert.Single(Check(("Kitchen.scene.json", "{}"), ("Kitchen/Tea.json", text)));
        Assert.StartsWith("content/Kitchen/Tea.json: ", problem);
        Assert.Contains(expected, problem);
    }

    /// <summary>
    /// Icon is in the template, so naming it changes it. Icno and Titel are not, and are reported.
    /// Hand and Middle are new as well but must pass in each case: the Image of the one gives a
    /// style, and the other has no component.
    /// </summary>
    [Theory]
    [InlineData("Icon", "Image", "")]
    [InlineData("Icno", "Image", "Clock/Face/Icno: no object has this name")]
    [InlineData("Titel", "Label", "Clock/Face/Titel: no object has this name")]
    public void ANameThatATemplateDoesNotHaveIsTakenForANewObjectOnlyIfThatWouldBeSeen(
        string name, string component, string expected)
    {
        var problems = Check(
            ("Dial.template.json", """{ "children": { "Face": { "children": { "Icon": { "Image": {} } } } } }"""),
            ("Clock.template.json", $$$"""
                { "template": "Dial", "children": {
                  "Face/{{{name}}}": { "{{{component}}}": { "with": "" } },
                  "Face/Hand": { "Image": { "style": "" } }, "Face/Middle": { "position": [0, 1, 0] }
                } }
                """));
        Assert.StartsWith(expected == "" ? "" : $"content/Clock.template.json: {expected}", string.Join('\n', problems));
        Assert.Equal(expected == "" ? 0 : 1, problems.Count());
    }

    [Theory]
    [InlineData("""{ "Shelf/Pot": { "children": { "Lid": {} }, "Kettle": {} } }""", "Kettle.Recipe: missing")]
    [InlineData("""{ "Shelf/Sign": { "Element": { "style": "colour=red" } } }""", "Element.style: ")]
    public void AFaultThatOnlyTheWholeShowsIsBlamedOnWhoeverWroteIt(string text, string expected)
    {
        // North is made from Wall, to which Tea.json adds. The problem therefore names an object
        // of the scene, but the file of the addition.
        var problem = Assert.Single(Check(
            ("Wall.template.json", """{ "children": { "Shelf": {} } }"""), ("Wall/Tea.json", text),
            ("Kitchen.scene.json", """{ "North": { "template": "Wall", "position": [0, 0, 4] } }""")));
        Assert.StartsWith("content/Wall/Tea.json: North/Shelf/", problem);
        Assert.Contains(expected, problem);
    }

    static IEnumerable<string> Check(params (string Name, string Text)[] files)
    {
        using var folder = new TemporaryFolder();
        var options = TestHost.Options(folder, [.. files, ("recipes.assets.json", Recipes)]);
        // The texts are made only when the caller enumerates them. The folder is gone by then, so
        // a problem must carry all that its text needs.
        return ContentCheck.Run(options with { Content = new ContentLibrary(folder.PathOf("content")) })
            .Select(problem => problem.ToString());
    }

    public enum Heat { Warm, Hot, Cold }

    public sealed class Recipe : Asset
    {
        [Authored] public Heat Heat { get; init; }

        [Authored] public Recipe? Then { get; init; }

        /// <summary>
        /// Cold is a proper Heat and can be read; only this rule refuses it, also in a recipe
        /// written inside another.
        /// </summary>
        public override void Check(Problems problems) =>
            problems.Require(Heat != Heat.Cold, nameof(Heat), "nobody wants that");
    }

    public sealed class Kettle : Component
    {
        [Authored(Min = 0, Max = 2)] public float Litres { get; init; }

        [Authored(Min = 0)] public float Minutes { get; init; }

        [Authored] public Color Colour { get; init; }

        /// <summary>
        /// Must be given, unlike the nullable Spout: a file that leaves it out is reported.
        /// </summary>
        [Authored] public Recipe Recipe { get; init; } = null!;

        [Authored] public SceneObject? Spout { get; init; }

        /// <summary>
        /// Filled with the child of this name, not from a field in the file.
        /// </summary>
        [Child] public SceneObject Lid { get; init; } = null!;

        [Authored] public Signal Boiled { get; } = new();
    }
}
