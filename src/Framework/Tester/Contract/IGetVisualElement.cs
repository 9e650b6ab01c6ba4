using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A widget that has an element to be placed in a panel.</summary>
public interface IGetVisualElement
{
    Element GetVisualElement();
}
