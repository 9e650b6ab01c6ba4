using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A group without words or switch, for a panel that wants to fill one itself.</summary>
public sealed class CustomStringSubFilter(IElementFactory factory) : FilterSubFoldout(factory)
{
    public override string Name => "Custom";

    public override IEnumerable<string> GetFilterOptions() => [];

    public override Element GetVisualElement() => Factory.GetSubFoldout(Name);
}
