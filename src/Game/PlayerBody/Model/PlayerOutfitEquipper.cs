using Sunmerra.Progress;

namespace Sunmerra.PlayerBody;

/// <summary>Dresses a model. An outfit is a whole body on the skeleton that all people share.</summary>
public static class PlayerOutfitEquipper
{
    /// <summary>False when the model keeps its look, because the outfit has none to give.</summary>
    public static bool Equip(PlayerModelSockets? sockets, PlayerOutfitSO outfit)
    {
        if (sockets is null) return false;
        if (outfit.OutfitModelPrefab is not { } body)
            return Refuse(outfit, "has no model prefab yet; keeping the current look.");
        if (body.Skin is null) return Refuse(outfit, "model prefab has no skinned mesh.");

        sockets.OutfitRenderer.Body = body;
        return true;
    }

    static bool Refuse(PlayerOutfitSO outfit, string reason)
    {
        if (World.Local<WarnedOutfits>().Add(outfit.Id))
            Log.Warning($"[PlayerOutfitEquipper] Outfit '{outfit.Id}' {reason}");
        return false;
    }

    sealed class WarnedOutfits : HashSet<string>;
}
