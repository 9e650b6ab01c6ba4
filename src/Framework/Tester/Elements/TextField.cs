using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A named line of text to type into.</summary>
public sealed class TextField : LabelledField
{
    [Child] InputField input = null!;

    public event Action<string>? Changed
    {
        add => input.Changed += value;
        remove => input.Changed -= value;
    }

    public string Value { get => input.Value; set => input.Value = value; }

    /// <summary>Sets it without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotice(string text) => input.SetWithoutNotice(text);
}
