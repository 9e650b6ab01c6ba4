namespace Sunmerra.Books;

/// <summary>Who reports a satisfaction result.</summary>
public enum SatisfactionRecordSource
{
    /// <summary>The player's dealing with one object or passenger.</summary>
    Interaction = 0,

    /// <summary>A task as a whole.</summary>
    TaskOutcome = 1,
}
