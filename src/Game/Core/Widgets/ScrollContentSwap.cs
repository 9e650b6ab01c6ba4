using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>One of several pages in a list: it comes into view at its top, and leaves the list where it was.</summary>
public sealed class ScrollContentSwap : Component
{
    protected override void OnEnable()
    {
        if (Object.GetInParents<ScrollView>(includeInactive: true) is not { } list) return;
        var before = list.Offset;
        list.Offset = 0;
        WhileEnabled.Add(() =>
        {
            var isReplaced = list.Object.AllInChildren<ScrollContentSwap>().Exists(page => page != this);
            if (list.IsActive && !isReplaced) list.Offset = before;
        });
    }
}
