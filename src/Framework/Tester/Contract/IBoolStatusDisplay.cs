namespace Tervani.Tester;

/// <summary>A box with a text that lights up while something is true.</summary>
public interface IBoolStatusDisplay : IGetVisualElement
{
    bool Value { get; set; }
}
