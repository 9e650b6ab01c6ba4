namespace Tervani.Tester;

/// <summary>A bar under a title.</summary>
public interface IProgressBar : IGetVisualElement
{
    string Text { get; set; }

    /// <summary>Whether it shows what remains, from the right, in place of what is done.</summary>
    bool RightToLeft { get; set; }

    bool IsWarning { get; set; }

    int Percent { get; set; }

    /// <summary>From 0 to 1.</summary>
    float NormalizedValue { get; set; }

    /// <summary>One that is not active is dimmed.</summary>
    bool IsActive { get; set; }
}
