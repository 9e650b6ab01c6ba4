using Platform.Device;
using Tervani.Native;

namespace Tests.StandIns;

public sealed class BridgeTests : IDisposable
{
    const string Parrot = "example.tests.Parrot";

    /// <summary>
    /// Declared before the listener, because initialisers run in textual order and the listener
    /// captures World.Current when it is made.
    /// </summary>
    readonly TestHost host = new();
    readonly Listener listener = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(Behaviour.Answer, "hello")]
    [InlineData(Behaviour.Fail, "failed")]
    [InlineData(Behaviour.Nonsense, "olleh")]
    [InlineData(Behaviour.Silent)]
    public void AStandInAnswersLaterOnceAndAsTheTableSays(Behaviour behaviour, params string[] heard)
    {
        ConductTable.Current.Set("parrot", Behaviour.Throw);
        ConductTable.Current.Set("parrot.repeat", behaviour, seconds: 0);
        using var suspension = host.World.Suspend();

        Phone.Class(Parrot).Call<INativeObject>("getInstance").Call("repeat", "hello", listener);

        Assert.Empty(listener.Heard);
        host.Run(1);
        Assert.Equal(heard, listener.Heard);
    }

    [Fact]
    public void WhateverGoesWrongOnTheFarSideIsANativeFailure()
    {
        var parrot = Phone.Class(Parrot);
        // Only the last call gets as far as this entry; the others fail on an unknown class, an
        // unknown method, a wrong argument type and a wrong result type.
        ConductTable.Current.Set("parrot", Behaviour.Throw);

        Assert.Throws<NativeCallException>(() => Phone.Class("example.tests.Dodo"));
        Assert.Throws<NativeCallException>(() => parrot.Call("fly"));
        Assert.Throws<NativeCallException>(() => parrot.Call("repeat", 7, listener));
        Assert.Throws<NativeCallException>(() => parrot.Call<int>("getInstance"));
        Assert.Throws<NativeCallException>(() => parrot.Call("repeat", "hello", listener));
    }

    [Fact]
    public void AListenerCalledOnAnotherThreadHearsItInTheFrameLoop()
    {
        _ = Jobs.Run(() => listener.Invoke("Hear", "from afar"));

        host.Step(2);

        Assert.Equal(["from afar"], listener.Heard);
    }

    [Fact]
    public void TheJournalKeepsItsNewestWholeLinesBelowItsLimit()
    {
        // An 'é' is one char but two bytes in UTF-8, so a limit counted in characters would not
        // match the file's length.
        var data = new Dictionary<string, object?> { ["padding"] = new string('é', 2000), ["count"] = 3 };
        for (var line = 0; line < 900; line++)
        {
            Journal.Write("parrot", "word", $"{line}", data);
            if (line % 100 == 0) host.Run(1);
        }

        var entries = Journal.Read("parrot");

        Assert.InRange(
            new FileInfo(Path.Combine(host.World.DataFolder, Journal.FileName)).Length, 1, Journal.MostBytes);
        // If 250 entries remain, they must be named 650 to 899 in order, which rules out gaps as
        // well as stale lines.
        Assert.Equal(
            Enumerable.Range(900 - entries.Count, entries.Count), entries.Select(line => int.Parse(line.Name)));
        Assert.Equal("3", entries[0]["count"]);
    }

    [NativeClass(Parrot)]
    sealed class ParrotStandIn() : StandIn("parrot")
    {
        public ParrotStandIn GetInstance() => this;

        /// <summary>
        /// The actions stand for Answer, Fail and Nonsense in that order; Silent runs none of them.
        /// </summary>
        public void Repeat(string word, NativeProxy listener) => Answer("repeat",
            () => listener.Invoke("Hear", word),
            () => listener.Invoke("Hear", "failed"),
            () => listener.Invoke("Hear", string.Concat(word.Reverse())));
    }

    sealed class Listener() : NativeProxy("example.tests.Listener")
    {
        readonly World home = World.Current;

        public List<string> Heard { get; } = [];

        public void Hear(string word)
        {
            // Fails if the call arrives on a thread where another world, or none, is current.
            Assert.Same(home, World.Current);
            Heard.Add(word);
        }
    }
}
