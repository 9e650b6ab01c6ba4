using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>Says, over every screen and until a save succeeds, that progress is being lost.</summary>
public sealed class UnsavedNotice : PersistentSingleton<UnsavedNotice>
{
    [Child] Label line = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance) return;
        UnsavedFiles.Current.Reported.Listen(WhileAlive, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var why = UnsavedFiles.Current.Because;
        line.Object.SetActive(why is not null);
        line.Text = $"Your progress isn't being saved: {why}.";
    }
}
