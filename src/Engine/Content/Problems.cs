namespace Engine;

/// <summary>One fault in the content.</summary>
public sealed record Problem(string File, string Object, string Field, string Message)
{
    public override string ToString() =>
        string.Join(": ", new[] { $"content/{File}", Object, Field, Message }.Where(part => part != ""));
}

/// <summary>Takes reports about one object or asset and adds where it stands.</summary>
public sealed class Problems
{
    readonly Action<Problem> report;
    readonly string file, subject, prefix;

    internal Problems(Action<Problem> report, string file = "", string subject = "", string prefix = "") =>
        (this.report, this.file, this.subject, this.prefix) = (report, file, subject, prefix);

    internal static Problems Logged { get; } = new(problem => EngineLog.Error(problem.ToString()));

    public void Add(string field, string message) =>
        report(new Problem(file, subject, (prefix + field).TrimEnd('.'), message));

    /// <summary>Reports the message unless something holds.</summary>
    public void Require(bool holds, string field, string message)
    {
        if (!holds) Add(field, message);
    }

    internal Problems At(string otherFile, string otherSubject) => new(report, otherFile, otherSubject);

    /// <summary>Reports about a component, each to be mended in the file that wrote what it names.</summary>
    internal Problems Of(Component component, Authorship authorship, string otherwise)
    {
        var inside = $"{component.GetType().Name}.";
        return new(Blame, otherwise, component.Object.Path, inside);

        void Blame(Problem problem)
        {
            var member = problem.Field.Length > inside.Length ? problem.Field[inside.Length..].Split('.', '[')[0] : "";
            report(problem with { File = authorship.FileOf(component, member) ?? otherwise });
        }
    }

    internal Problems Inside(string field) => new(report, file, subject, $"{prefix}{field}.");
}
