namespace Sunmerra.Cabin;

/// <summary>Lines up the objects of a class. A task on them waits until they stand, and names their number.</summary>
public interface ITargetQueue
{
    /// <summary>The exact class of those in the queue.</summary>
    Type TargetType { get; }

    /// <summary>Whether all stand in their places, and the first can be used.</summary>
    bool IsReady { get; }

    /// <summary>How many were lined up.</summary>
    int Count { get; }
}
