using Engine.Interface;

namespace Tervani.Tester;

/// <summary>The factory that a panel is handed: it builds into the panel's own foldout.</summary>
public sealed class FoldoutFactory(ITesterGUIFoldout source)
    : ElementFactory(source.Name, Elements.Foldout(source.Name, UIStyles.ToolbarFoldout))
{
    private protected override Element LogTarget => Content;
}
