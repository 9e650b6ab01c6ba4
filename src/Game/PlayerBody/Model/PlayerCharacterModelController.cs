using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.PlayerBody;

/// <summary>Gives the player the selected character's body and outfit, hidden until somebody shows it.</summary>
public sealed partial class PlayerCharacterModelController : LocalSingleton<PlayerCharacterModelController>
{
    /// <summary>Degrees by which the model is turned while a choice is previewed.</summary>
    [Authored] float previewYRotation = 180;

    [Child(".")] FirstPersonController firstPersonController = null!;

    PlayerCharacterSO? spawnedCharacter;
    bool isPreviewing, isReflected;

    /// <summary>The model has been put where cameras see it.</summary>
    public Signal ModelShown { get; } = new();

    /// <summary>The model, once the save has been read.</summary>
    public SceneObject? ModelInstance { get; private set; }

    /// <summary>Its parts.</summary>
    public PlayerModelSockets? CurrentSockets { get; private set; }

    /// <summary>That of the character whose model this is.</summary>
    public EPlayerGender Gender => spawnedCharacter?.Gender ?? EPlayerGender.Female;

    /// <summary>Whether cameras see it, and not only mirrors.</summary>
    public bool IsModelVisible =>
        ModelInstance is { IsActiveSelf: true } && CurrentSockets?.OutfitRenderer.Skin.OnlyInMirrors != true;

    /// <summary>Shows a character in one of its outfits; what is unknown falls back on what is saved.</summary>
    public void ShowPreview(string characterId, string outfitId)
    {
        if (DataManager.InstanceIfExists is not { } data) return;
        var character = data.GetCharacter(characterId) ?? data.GetSelectedCharacter();
        isPreviewing = true;
        Dress(character, character.FindOutfit(outfitId) ?? data.GetEquippedOutfit(character));
        SetModelVisible(true);
    }

    /// <summary>Puts the saved choice back on the model, which stays as visible as it is.</summary>
    public void ClearPreview()
    {
        if (!isPreviewing) return;
        isPreviewing = false;
        ApplySelected();
    }

    /// <summary>Shows or hides the model.</summary>
    public void SetModelVisible(bool isVisible)
    {
        if (!ModelInstance.IsAlive()) return;
        CurrentSockets?.OutfitRenderer.Skin.OnlyInMirrors = isReflected && !isVisible;
        ModelInstance.SetActive(isVisible || isReflected);
        if (isVisible) ModelShown.Raise();
    }

    /// <summary>Lets mirrors show the model even while it is hidden, until the scope ends.</summary>
    public void ShowInMirrors(Scope scope)
    {
        Reflect(true);
        scope.Add(() => Reflect(false));

        void Reflect(bool isOn)
        {
            isReflected = isOn;
            SetModelVisible(IsModelVisible);
        }
    }

    protected override void OnStart() => Run(FollowSelection());

    IEnumerator<Wait> FollowSelection()
    {
        while (!SaveGameBridge.IsReady || DataManager.InstanceIfExists is null) yield return Wait.NextFrame();

        var data = DataManager.Instance;
        data.OnPlayerCharacterChanged += ApplySelected;
        data.OnEquippedOutfitChanged += ApplySelected;
        WhileAlive.Add(() =>
        {
            data.OnPlayerCharacterChanged -= ApplySelected;
            data.OnEquippedOutfitChanged -= ApplySelected;
        });
        ApplySelected();
    }

    void ApplySelected()
    {
        if (DataManager.InstanceIfExists is not { } data) return;
        bool wasVisible = IsModelVisible;
        Dress(data.GetSelectedCharacter(), data.GetEquippedOutfit());
        SetModelVisible(wasVisible);
    }

    void Dress(PlayerCharacterSO character, PlayerOutfitSO outfit)
    {
        EnsureModel(character);
        PlayerOutfitEquipper.Equip(CurrentSockets, outfit);
        ModelInstance!.LocalRotation = Rotations.Yaw(isPreviewing ? previewYRotation : 0);
    }

    void EnsureModel(PlayerCharacterSO character)
    {
        if (ModelInstance.IsAlive() && spawnedCharacter == character) return;

        ModelInstance.IfAlive()?.SetActive(false);
        ModelInstance.IfAlive()?.Destroy();
        ModelInstance = character.BaseModelPrefab.Spawn(Object, model => model.SetActive(false));
        (spawnedCharacter, CurrentSockets) = (character, ModelInstance.Get<PlayerModelSockets>());
        if (CurrentSockets is null)
            Log.Error($"[PlayerCharacterModelController] '{character.BaseModelPrefab}' is missing PlayerModelSockets.");
        firstPersonController.CharacterModel = ModelInstance;
    }
}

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
        (figure.Body, figure.Skin.Materials, figure.Skin.StaysFine) = (body, outfit.MaterialOverrides, true);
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
