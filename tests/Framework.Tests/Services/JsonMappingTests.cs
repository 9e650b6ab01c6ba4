/*
 * Checks how Json turns objects into JSON and back, how JsonSchemaGenerator describes the same
 * fields, and how stored type names are resolved to classes. The nested classes at the end are the
 * material: Everything gathers many kinds of field, Leaf and Everything are concrete classes under
 * the abstract Base, and Holder and Kept have the same two fields declared with Base. Where a
 * declared type does not settle the class, the key core_InstanceType carries its name in the JSON.
 */
using Tervani;

namespace Tests.Services;

public class JsonMappingTests
{
    public enum Meal { None, Fish = 5 }

    /// <summary>
    /// The inherited field comes last although its class is the base. The fields unsaved, hidden
    /// and callback must be missing, while the internal field marked appears because of its
    /// attribute. Floats keep seven digits, so 12345678 is written as 1.234568E+07.
    /// </summary>
    [Fact]
    public void JsonIsWrittenFromTheChosenFieldsOwnBeforeInherited()
    {
        const string expected = """
            {"player_seed":7,"marked":"b","small":1E-05,"large":1.234568E+07,"letter":65,"when":"2024-01-02T03:04:05",
            "meal":5,"named":"Fish","stock":{"Fish":2},"grid":[[1,2],[3,4]],"nothing":null,"inherited":true}
            """;
        var text = Json.SerializeToString(new Everything());
        Assert.Equal(expected.ReplaceLineEndings(""), text);
        // The values are changed first because a reader that ignored its input would still give
        // back the defaults of a new object and pass.
        var changed = text.Replace("[3,4]", "[8,9]").Replace(":2}", ":3}").Replace("2024", "1999").Replace(":7", ":6");
        Assert.Equal(changed, Json.SerializeToString(Json.DeserializeFromString<Everything>(changed)));
    }

    /// <summary>
    /// Texts become numbers, numbers become texts, enums are read by name and unknown keys are
    /// skipped. The field seed is found under its own name as well as under player_seed. By default
    /// the text "null" also reads as null, whereas NullToString turns a real null into that text.
    /// </summary>
    [Fact]
    public void JsonValuesAreConvertedLenientlyAndAMisfitIsLogged()
    {
        using var host = new BareFramework();
        var read = Json.DeserializeFromString<Everything>("""{"seed":"5","nothing":5,"meal":"None","stranger":{}}""");
        Assert.Equal((5, "5", Meal.None), (read.seed, read.nothing, read.meal));
        Assert.Null(Json.DeserializeFromString<Everything>("""{"nothing":"null"}""").nothing);
        Assert.Equal("null",
            Json.DeserializeFromString<Everything>("""{"nothing":null}""", StringNullTreatment.NullToString).nothing);

        // A misfit leaves 0, not the field's initial 7, and logs an error. An unknown enum name is
        // treated more strictly: it is logged and also throws.
        Assert.Equal(0, Json.DeserializeFromString<Everything>("""{"player_seed":1.5}""").seed);
        host.ExpectError("Can't parse and match type for field: seed with value '1.5'");
        Assert.Throws<ArgumentException>(() => Json.DeserializeFromString<Everything>("""{"meal":"Soup"}"""));
        host.ExpectError("'Soup'");
    }

    [Fact]
    public void JsonOfAnAbstractFieldNamesItsClassAndGetsItBack()
    {
        using var host = new BareFramework();
        var text = Json.SerializeToString(new Holder { one = new Leaf(), many = [new Leaf { size = 2 }] });
        Assert.StartsWith(
            """{"one":{"core_InstanceType":"Tests.Services.JsonMappingTests+Leaf, Tests","size":0""", text);
        var read = Json.DeserializeFromString<Holder>(text);
        Assert.IsType<Leaf>(read.one);
        Assert.Equal(2, Assert.IsType<Leaf>(read.many.Single()).size);
    }

    /// <summary>
    /// A class that does not fit the declared one is passed over with an error and the declared
    /// class is made instead. For object, which any class would fit, the result is a dictionary.
    /// </summary>
    [Fact]
    public void JsonCannotHaveAnUnrelatedClassMade()
    {
        using var host = new BareFramework();
        const string text = """{"core_InstanceType":"System.Text.StringBuilder"}""";
        Assert.IsType<Leaf>(Json.DeserializeFromString<Leaf>(text));
        Assert.IsType<Dictionary<string, object>>(Json.DeserializeFromString<object>(text));
        host.ExpectError("cannot stand where");
    }

    [Fact]
    public void GenericDataAreWrittenAsTheJsonOfWhatWasCaptured()
    {
        using var host = new BareFramework();
        var (edited, stored) = (new Kept { one = new Leaf { size = 3 }, many = [new Leaf()] }, new Kept());
        // The order matters: the fields are captured, then UpdateIfDirty runs, and only then is
        // SerializedGenericData read. The stored node receives nothing else and its own fields
        // stay empty, so the equal JSON below must come from the captured data.
        GenericDataCapture.FillGenericDataForObject(edited, edited);
        edited.UpdateIfDirty();
        stored.SerializedGenericData = edited.SerializedGenericData;
        Assert.Equal(Json.SerializeToString(new Holder { one = edited.one, many = edited.many }),
            Json.SerializeToString(stored));
    }

    [Fact]
    public void AJsonSchemaListsWhatTheSerializerWritesAndEveryClassThatAFieldMayHold()
    {
        using var host = new BareFramework();
        // These two types are the expected choices for a field declared as Base, in this order.
        // Base itself is abstract and must not be listed.
        ReflectionUtility.Discover(typeof(Leaf), typeof(Everything));
        var schema = JsonSchemaGenerator.Generate(typeof(Holder));
        var one = schema.GetFieldDefinition("one", typeof(Holder))!;
        Assert.Equal([typeof(Leaf), typeof(Everything)], one.possibleTypes);
        Assert.True(one.isGeneric);
        // A list has no field called "any"; the lookup gives the definition of its elements.
        Assert.Equal(one.possibleTypes, schema.GetFieldDefinition("any", typeof(List<Base>))!.possibleTypes);
        Assert.Equal(["int"], schema.GetFieldDefinition("size", typeof(Leaf))!.possibleTypesId);
        Assert.Null(schema.GetFieldDefinition("hidden", typeof(Everything)));
        Assert.Equal("5", ((EnumSchemaTypeDefinition)schema.GetTypeDefinition(typeof(Meal))!).values["Fish"]);
    }

    /// <summary>
    /// Former names are replaced inside arrays too, and the assembly part need not match today's. A
    /// name without its namespace, or one that cannot be parsed, gives null.
    /// </summary>
    [Theory]
    [InlineData("Tervani.Data.Container", typeof(PropertyTree))]
    [InlineData("Tervani.Data.PropertyTree[]", typeof(PropertyTree[]))]
    [InlineData("Tervani.SmartProperty`1[[System.String]], Core", typeof(SmartProperty<string>))]
    [InlineData("Tervani.Config, Framework, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null", typeof(Config))]
    [InlineData("Config", null)]
    [InlineData("[[nonsense", null)]
    public void AStoredTypeNameStillFindsItsClass(string name, Type? expected) =>
        Assert.Equal(expected, ReflectionUtility.GetTypeIncludingFormerNames(name));

    [Fact]
    public void AGenericNameThatNobodyKnowsIsReported()
    {
        using var host = new TestHost();
        Assert.Null(ReflectionUtility.GetTypeIncludingFormerNames("Tervani.NoSuchCell`1[[System.String]]"));
        host.ExpectError("Invalid type name exception for type 'Tervani.NoSuchCell`1[[System.String]]'");
    }

    public abstract class Base
    {
        public bool inherited = true;
    }

    public sealed class Leaf : Base
    {
        public int size;
    }

    public sealed class Holder
    {
        public Base? one;
        public List<Base> many = [];
    }

    public sealed class Kept : SerializedConfigNode
    {
        public Base? one;
        [GenericObject] public List<Base> many = [];

        public override string Key => "kept";
    }

    /// <summary>
    /// The declaration order is the order in the JSON, so moving, adding or removing a written
    /// field changes the expected text of the first test.
    /// </summary>
    public sealed class Everything : Base
    {
        [SerializeToJsonAs("player_seed")] public int seed = 7;
        [SerializeToJson] internal string marked = "b";
        [NonSerialized] public int unsaved;
        [DontSerializeToJson] public int hidden;
        public Action? callback;
        public float small = 0.00001f, large = 12345678;
        public char letter = 'A';
        public DateTime when = new(2024, 1, 2, 3, 4, 5);
        public Meal meal = Meal.Fish;
        [SerializeToJsonAsString] public Meal named = Meal.Fish;
        public Dictionary<Meal, int> stock = new() { [Meal.Fish] = 2 };
        public int[,] grid = { { 1, 2 }, { 3, 4 } };
        public string? nothing;
    }
}
