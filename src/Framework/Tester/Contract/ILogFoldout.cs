namespace Tervani.Tester;

/// <summary>A foldout with the latest lines of a running history.</summary>
public interface ILogFoldout : IGetVisualElement
{
    /// <summary>Whether each line begins with the seconds since the start.</summary>
    bool LogTimes { get; set; }

    /// <summary>The most lines that are kept.</summary>
    int Capacity { get; set; }

    FoldoutElement Foldout { get; }

    /// <summary>Appends a line. It is safe to call after the overlay has closed.</summary>
    void Log(string message);

    void Clear();

    /// <summary>Logs something that was received.</summary>
    void LogIncoming(string message);

    /// <summary>Logs something that was sent or asked for.</summary>
    void LogSent(string message);
}
