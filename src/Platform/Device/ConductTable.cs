namespace Platform.Device;

/// <summary>How each stand-in behaves. It is read at every call, so a change counts at once.</summary>
public sealed class ConductTable : Asset
{
    /// <summary>By a stand-in's name, or by "name.operation" for one of its operations.</summary>
    [Authored] Dictionary<string, Conduct> rows = [];

    public static ConductTable Current => Content.Asset<ConductTable>(nameof(ConductTable));

    /// <summary>The operation's own row, else the stand-in's, else a quick and proper answer.</summary>
    public Conduct Of(string standIn, string operation) =>
        rows.GetValueOrDefault($"{standIn}.{operation}") ?? rows.GetValueOrDefault(standIn) ?? new Conduct();

    /// <summary>Changes a row for the rest of this run.</summary>
    public void Set(string row, Behaviour behaviour, float seconds = 0.05f) =>
        rows[row] = new Conduct { Behaviour = behaviour, Seconds = seconds };
}
