using Engine.Figures;
using Sunmerra.Progress;

namespace Sunmerra.Cinematics;

/// <summary>Casts the player's own character, in the outfit that is being worn, for a figure in a film.</summary>
public sealed class PlayersDouble : Component
{
    [Child(".")] Figure figure = null!;

    protected override void OnStart() =>
        figure.Body = DataManager.InstanceIfExists?.GetEquippedOutfit().OutfitModelPrefab ?? figure.Body;
}
