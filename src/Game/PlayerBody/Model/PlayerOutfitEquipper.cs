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

        var figure = sockets.OutfitRenderer;
        if (body.Skin.Names.Except(figure.Body.Skin!.Names).Count() is > 0 and var missing)
            WarnOnce(outfit, $"has {missing} bone(s) missing from the model skeleton.");
        (figure.Body, figure.Skin.Materials) = (body, outfit.MaterialOverrides);
        return true;
    }

    static bool Refuse(PlayerOutfitSO outfit, string reason)
    {
        WarnOnce(outfit, reason);
        return false;
    }

    static void WarnOnce(PlayerOutfitSO outfit, string trouble)
    {
        if (World.Local<WarnedOutfits>().Add(outfit.Id))
            Log.Warning($"[PlayerOutfitEquipper] Outfit '{outfit.Id}' {trouble}");
    }

    sealed class WarnedOutfits : HashSet<string>;
}
