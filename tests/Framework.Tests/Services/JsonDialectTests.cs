/*
 * Pins down the JSON dialect that Json reads and writes. The fixed cases go through RoundTrip,
 * which parses a text into a property tree and writes that tree back, and they compare the text or
 * the error. The random cases build documents with AnyContainer, AnyValue and AnyText, then either
 * compare the tree with the standard nodes through AssertSame or damage the text before reading
 * it. The seeds are fixed, so a failing round comes back on the next run.
 */
using System.Text;
using System.Text.Json.Nodes;
using Tervani;

namespace Tests.Services;

public class JsonDialectTests
{
    /// <summary>
    /// Plain values are written before nested containers, so {"a":{"b":1},"c":2} comes back with c
    /// first, and arrays are reordered in the same way. Stray commas in an object and text after
    /// its end are ignored. A text that is cut off loses the value it was in: {"a":1,"b":2 gives
    /// only a.
    /// </summary>
    [Theory]
    [InlineData("  ", "{}")]
    [InlineData("[ ]", "[]")]
    [InlineData("""{ "a" : 1.50 , "b" : "x" }""", """{"a":1.50,"b":"x"}""")]
    [InlineData("""{"a":{"b":1},"c":2}""", """{"c":2,"a":{"b":1}}""")]
    [InlineData("""[1,{"a":2},3]""", """[1,3,{"a":2}]""")]
    [InlineData("""[true,false,null,-1.5e+3,"null"]""", """[true,false,null,-1.5e+3,"null"]""")]
    [InlineData("""{"\u0041":"\"\\\/\n\u2028é"}""", """{"A":"\"\\/\n\u2028é"}""")]
    [InlineData("""{,"a":1,,"b":2,} and more {}""", """{"a":1,"b":2}""")]
    [InlineData("""{"a":1,"b":2""", """{"a":1}""")]
    [InlineData("""{"a":{"b":1,"c":"cut""", """{"a":{"b":1}}""")]
    [InlineData("""{"a":{"b":{}},"a/b":1}""", """{"a/b":1,"a":{"b":{}}}""")]
    public void ATextComesBackAs(string text, string expected) => Assert.Equal(expected, RoundTrip(text));

    /// <summary>
    /// An unquoted word that is no number, true, false or null becomes a quoted text and logs an
    /// error. It ends at a blank, so "tr ue" keeps only "tr".
    /// </summary>
    [Theory]
    [InlineData("abc", "abc")]
    [InlineData("01", "01")]
    [InlineData("1e+", "1e+")]
    [InlineData("tr ue", "tr")]
    public void ABareWordIsKeptAsTextWithAnError(string word, string kept)
    {
        using var host = new BareFramework();
        Assert.Equal($$"""{"a":"{{kept}}"}""", RoundTrip($$"""{"a":{{word}}}"""));
        host.ExpectError($"The value {kept} is not a proper unescaped value");
    }

    /// <summary>
    /// The first number in a message is the zero-based index of the offending character: in {"a" 1}
    /// the 1 stands at 5. A long text is quoted only around that place, in the case with index 23
    /// from ten characters before it.
    /// </summary>
    [Theory]
    [InlineData("{a:1}", "JSON error at '1' '{a:1}': Read a 'a' character, but because")]
    [InlineData("123", "JSON error at '0' '123': Read a '1' character")]
    [InlineData("""{"a" 1}""", "JSON error at '5'")]
    [InlineData("""{"":1}""", """JSON error at '3' '{"":1}': Read a ':' character, but there is no key before it.""")]
    [InlineData("""{"a":"x" "b":2}""", "JSON error at '9'")]
    [InlineData("""{"a":1 2}""", "currently parsing unenquoted value")]
    [InlineData("""{"a rather long key":1,?}""", """JSON error at '23' 'ng key":1,?}': """)]
    [InlineData("""["\x"]""", "The incoming character 'x' (120) is not a valid escaped character!")]
    [InlineData("""["\u00zz"]""", "The incoming unicode sequence '0x00zz' can not be parsed")]
    public void AMalformedTextSaysWhere(string text, string message) =>
        Assert.Contains(message, Assert.Throws<InvalidJsonFormatException>(() => RoundTrip(text)).Message);

    /// <summary>
    /// Objects forgive surplus commas, but an array does not forgive an empty value. Assert.Throws
    /// wants the exact type, so these cases must give a plain ArgumentException and not
    /// InvalidJsonFormatException.
    /// </summary>
    [Theory]
    [InlineData("[1,]")]
    [InlineData("[1,,2]")]
    [InlineData("""{"a":}""")]
    [InlineData("""{"a":1,"a":2}""")]
    [InlineData("""{"a":1,"a":{}}""")]
    public void AnEmptyValueOrASecondKeyIsRefused(string text) =>
        Assert.Throws<ArgumentException>(() => RoundTrip(text));

    /// <summary>
    /// A stack overflow cannot be caught and would end the whole test process, so the reader has to
    /// give up with an exception before 100,000 levels use up the stack.
    /// </summary>
    [Fact]
    public void EndlessNestingIsAnErrorAndNoOverflow() =>
        Assert.Throws<InvalidJsonFormatException>(() => RoundTrip(new string('[', 100_000)));

    /// <summary>
    /// The comma and the escaped quote inside the text must not break the line. The text ends in an
    /// escaped backslash, so the quote after it does close the text.
    /// </summary>
    [Fact]
    public void PrettyPrintingLeavesTextsAlone()
    {
        Assert.Equal("{\n\t\"a\": [\n\t\t1,\n\t\t2\n\t],\n\t\"b\": \"x,\\\"y\\\\\"\n}",
            JsonUtility.PrettyPrintJson("""{"a":[1,2],"b":"x,\"y\\"}"""));
        Assert.Equal("[\n\t\n]", JsonUtility.PrettyPrintJson("[]"));
    }

    [Fact]
    public void GeneratedJsonGivesTheValuesThatTheStandardReaderFinds()
    {
        var dice = new Random(1);
        for (var round = 0; round < 2000; round++)
        {
            var document = AnyContainer(dice, depth: 4);
            var text = document.ToJsonString(new() { WriteIndented = round % 2 == 0 });
            AssertSame(document, Json.GetPropertyTreeFromJson(text));
        }
    }

    [Fact]
    public void MutatedJsonEndsInATreeThatCanBeWrittenOrInTheDialectsErrors()
    {
        using var host = new BareFramework();
        var (dice, accepted) = (new Random(2), 0);
        for (var round = 0; round < 20_000; round++)
        {
            var text = new StringBuilder(AnyContainer(dice, depth: 3).ToJsonString());
            // One to three characters are replaced, mostly by ones that carry meaning in JSON, and
            // in about half the rounds the last character is cut off as well.
            for (var harm = dice.Next(1, 4); harm > 0; harm--)
                text[dice.Next(text.Length)] = dice.GetString("{}[]\",:\\u 0e-\0", 1)[0];
            text.Length -= dice.Next(2);
            // The standard parser reads what was written back. If an accepted tree gave improper
            // JSON, its exception would be of neither permitted type and the round would fail.
            var failure = Record.Exception(() => JsonNode.Parse(RoundTrip(text.ToString())));
            Assert.True(failure is null or InvalidJsonFormatException || failure.GetType() == typeof(ArgumentException),
                $"{text}: {failure}");
            if (failure is null) accepted++;
        }
        // Keeps the test from passing idly: of 20,000 texts at least 1000 must be accepted and at
        // least 1000 refused.
        Assert.InRange(accepted, 1000, 19_000);
        host.ExpectError("not a proper unescaped value");
    }

    /// <summary>
    /// Each case repeats one costly piece up to about a million characters. "word," has five, which
    /// makes 200,000 bad words, each of which could log an error of its own.
    /// </summary>
    [Theory]
    [InlineData("[", "word,", "1]")]
    [InlineData("[", "[[]],", "1]")]
    [InlineData("[\"", "\\n", "\"]")]
    [InlineData("[1", "0", "x]")]
    public void AMegabyteOfJsonIsReadWithoutFloodingTheLog(string start, string repeated, string end)
    {
        using var host = new BareFramework();
        var text = start + string.Concat(Enumerable.Repeat(repeated, 1_000_000 / repeated.Length)) + end;
        var watch = System.Diagnostics.Stopwatch.StartNew();
        Assert.True(Json.GetPropertyTreeFromJson(text).HasSequentialLayout);
        TestContext.Current.TestOutputHelper!.WriteLine($"{watch.ElapsedMilliseconds} ms");
        // RemoveAll returns how many errors it took out of the log, so this both caps them at 100
        // and clears them away.
        Assert.InRange(host.Logged.RemoveAll(entry => entry.Severity == Severity.Error), 0, 100);
    }

    static string RoundTrip(string text) => Json.GetJsonFromPropertyTree(Json.GetPropertyTreeFromJson(text));

    static JsonNode AnyContainer(Random dice, int depth)
    {
        var values = Enumerable.Range(0, dice.Next(5)).Select(_ => AnyValue(dice, depth - 1));
        // AnyText yields no digits and there are at most five values, so the appended index keeps
        // the keys distinct even when two texts are equal or empty.
        return dice.Next(2) == 0
            ? new JsonArray([.. values])
            : new JsonObject(values.Select((value, index) => KeyValuePair.Create(AnyText(dice) + index, value)));
    }

    /// <summary>
    /// At depth 0 only the first five cases can be drawn, which ends the nesting. Above that, 5 and
    /// 6 both lead to a container. Subtracting half of long.MaxValue gives negative numbers too.
    /// </summary>
    static JsonNode? AnyValue(Random dice, int depth) => dice.Next(depth > 0 ? 7 : 5) switch
    {
        0 => null,
        1 => dice.Next(2) == 0,
        2 => dice.NextInt64() - long.MaxValue / 2,
        3 => (dice.NextDouble() - 0.5) * Math.Pow(10, dice.Next(-30, 30)),
        4 => AnyText(dice),
        _ => AnyContainer(dice, depth),
    };

    static string AnyText(Random dice) => dice.GetString("ab /\\\"{}[],:\n\t\u0001é\u2028", dice.Next(6));

    /// <summary>
    /// The tree keeps array elements under their index as key, "0", "1" and so on, and holds nested
    /// containers apart from plain values. Plain values are compared as text, so a JSON null must
    /// be found as "null".
    /// </summary>
    static void AssertSame(JsonNode expected, PropertyTree tree)
    {
        var entries = expected is JsonArray list
            ? list.Select((value, index) => KeyValuePair.Create($"{index}", value)).ToList()
            : [.. expected.AsObject()];
        Assert.Equal((entries.Count, expected is JsonArray), (tree.Count, tree.HasSequentialLayout));
        foreach (var (key, value) in entries)
        {
            if (value is JsonArray or JsonObject) AssertSame(value, tree.PropertyTrees[key]);
            else Assert.Equal(value?.ToString() ?? "null", tree.Properties[key].Value);
        }
    }
}
