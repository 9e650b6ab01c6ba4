using Tervani.Native;

namespace Platform.Device;

/// <summary>
/// Plays something outside the program, and is as awkward: it answers later, once, and as the
/// <see cref="ConductTable"/> says. What it is sent goes into the <see cref="Journal"/>.
/// </summary>
/// <param name="name">Its row in the table, and the receiver of its lines in the journal.</param>
public abstract class StandIn(string name) : INativeClass
{
    /// <summary>A generator of its own, so that nothing it draws changes the game's luck.</summary>
    protected Random Dice { get; } = new(name.Aggregate(World.Current.Options.Seed, (sum, sign) => sum * 31 + sign));

    /// <summary>Answers a call in a later frame, also while the game is suspended.</summary>
    /// <param name="operation">What was asked, for a row of its own in the table.</param>
    /// <param name="properly">The answer when all is well.</param>
    /// <param name="failing">The report of a failure; where the protocol has none, a failure is silence.</param>
    /// <param name="nonsense">An answer that cannot be understood; without one, the failure serves.</param>
    protected void Answer(string operation, Action properly, Action? failing = null, Action? nonsense = null)
    {
        var conduct = ConductOf(operation);
        var answer = conduct.Behaviour switch
        {
            Behaviour.Answer => properly,
            Behaviour.Fail => failing,
            Behaviour.Nonsense => nonsense ?? failing,
            Behaviour.Throw => throw new NativeCallException($"The {name} stand-in was told to throw on {operation}."),
            _ => null,
        };
        if (answer is not null) After(conduct.Seconds, answer);
    }

    protected Conduct ConductOf(string operation) => ConductTable.Current.Of(name, operation);

    /// <summary>Does something some real seconds from now, unless the program ends first.</summary>
    protected static void After(float seconds, Action action)
    {
        WaitAndAct().Forget();

        async Task WaitAndAct()
        {
            await Wait.RealSeconds(seconds, World.Current.Lifetime);
            action();
        }
    }

    /// <summary>Writes down something that the real receiver would have been sent.</summary>
    protected void Record(string kind, string subject, IEnumerable<KeyValuePair<string, object?>>? data = null) =>
        Journal.Write(name, kind, subject, data);

    /// <summary>An identifier that is made up once and then kept for this installation.</summary>
    protected string StableId(string purpose)
    {
        var key = $"standIn_{name}_{purpose}";
        if (!Preferences.Has(key)) Preferences.SetString(key, Dice.GetHexString(32, lowercase: true));
        return Preferences.GetString(key);
    }
}
