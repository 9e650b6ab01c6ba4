using Engine.Timelines;
using Sunmerra.PlayerBody;

namespace Sunmerra.SafetyBriefing;

/// <summary>Tells the briefing's directors which parts of a newly spawned model their tracks mean.</summary>
public sealed class PlayerBriefingDirectorRebinder : Component
{
    /// <summary>The part for each name that tracks use; her timelines and his use the same.</summary>
    [Authored] Dictionary<string, PlayerModelSocketId> entries = [];

    /// <summary>Binds all directors below it.</summary>
    public void Rebind(PlayerModelSockets sockets)
    {
        foreach (var director in Object.AllInChildren<Director>(includeInactive: true))
            foreach (var (name, socket) in entries)
                if (sockets.ResolveAnimator(socket) is { } part) director.Bind(name, part);
    }
}
