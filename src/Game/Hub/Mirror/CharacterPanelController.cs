using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.PlayerBody;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The screen at the mirror: characters and outfits are tried on, and only BUY or SAVE keeps them.</summary>
public sealed class CharacterPanelController : LocalSingleton<CharacterPanelController>
{
    const float FlashSeconds = 0.45f;

    /// <summary>One card for each character.</summary>
    [Authored] Template characterCardPrefab = null!;

    /// <summary>One card for each regular outfit.</summary>
    [Authored] Template outfitCardPrefab = null!;

    /// <summary>Where the player stands, facing the mirror, so that the camera has the model in view.</summary>
    [Authored] SceneObject previewSpot = null!;

    /// <summary>What the player faces afterwards; the tablet unless given.</summary>
    [Authored] SceneObject? lookTargetOnClose;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] SceneObject charactersRoot = null!, outfitsRoot = null!;
    [Child] OutfitCardView vipOutfitCard = null!;
    [Child] CosmeticBuyButton buyButton = null!;
    [Child] Button saveButton = null!, backButton = null!;
    [Child] Label hintText = null!;
    [Child] Group flash = null!;

    readonly List<CharacterCardView> characterCards = [];
    readonly List<OutfitCardView> outfitCards = [];
    PlayerCharacterSO character = null!;
    PlayerOutfitSO outfit = null!;
    Scope? visit;

    /// <summary>The panel has begun to open.</summary>
    [Authored] public Signal Opened { get; } = new();

    /// <summary>The player has asked to leave; <see cref="Closed"/> follows.</summary>
    [Authored] public Signal BackPressed { get; } = new();

    /// <summary>The panel has begun to close.</summary>
    [Authored] public Signal Closed { get; } = new();

    /// <summary>Whether the player stands before the mirror.</summary>
    public bool IsOpen => visit is not null;

    static DataManager Data => DataManager.Instance;

    static PlayerCharacterModelController? Model => PlayerCharacterModelController.InstanceIfExists;

    static FirstPersonController? Player => ObjectManager.Instance.FirstPersonController;

    /// <summary>Leaves the mirror, and drops what was only tried on.</summary>
    public void OnBackClicked()
    {
        BackPressed.Raise();
        EventManager.Trigger(new MirrorInteracted(Activated: false));
    }

    protected override void OnStart()
    {
        buyButton.BuyButton.Clicked.Add(Buy);
        saveButton.Clicked.Add(Commit);
        saveButton.Refused += hintText.Refuse;
        backButton.Clicked.Add(OnBackClicked);
        EventManager.Subscribe<MirrorInteracted>(OnMirrorInteracted, WhileAlive);
        WhileAlive.Add(() => visit?.Dispose());
    }

    void OnMirrorInteracted(MirrorInteracted mirror)
    {
        if (mirror.Activated) Open();
        else Close();
    }

    void Open()
    {
        if (IsOpen || DataManager.InstanceIfExists is null || !SaveGameBridge.IsReady) return;
        visit = new Scope();
        Player?.TeleportTo(previewSpot);
        InputLocks.Hold(visit, Controls.Body);
        visit.Add(() =>
        {
            Model?.ClearPreview();
            Model?.SetModelVisible(false);
        });
        Preview(Data.GetSelectedCharacter());
        WatchPurse(visit);
        panelAnimator.Open();
        Opened.Raise();
    }

    void Close()
    {
        if (visit is not { } ending) return;
        visit = null;
        Closed.Raise();
        ending.Dispose();
        if ((lookTargetOnClose ?? World.First<TabletObject>()?.Object) is { } target)
            Player?.LookTowards(target.Position);
        panelAnimator.Close();
    }

    /// <summary>The shop can be opened from here, and may give what is being tried on or what it costs.</summary>
    void WatchPurse(Scope scope)
    {
        EventManager.Subscribe<MoneyUpdated>(_ => Refresh(), scope);
        EventManager.Subscribe<GemUpdated>(_ => Refresh(), scope);
        var player = Data;
        player.OnOutfitUnlocked += OnOutfitUnlocked;
        scope.Add(() => player.OnOutfitUnlocked -= OnOutfitUnlocked);

        void OnOutfitUnlocked(string outfitId) => Refresh();
    }

    void Preview(PlayerCharacterSO who, PlayerOutfitSO? wearing = null)
    {
        (character, outfit) = (who, wearing ?? Data.GetEquippedOutfit(who));
        Model?.ShowPreview(character.Id, outfit.Id);
        Refresh();
    }

    void TryCharacter(PlayerCharacterSO who)
    {
        if (who != character) Preview(who);
    }

    void TryOutfit(PlayerOutfitSO wearing)
    {
        Preview(character, wearing);
        Model?.ModelInstance?.Get<HostessCharacter>()?.SetIdlePos();
    }

    void Buy()
    {
        if (Data.TryPurchaseOutfit(outfit))
        {
            ESoundType.Purchase.Play();
            Commit();
        }
        else
        {
            hintText.Refuse();
        }
    }

    void Commit()
    {
        if (!Data.IsOutfitUnlocked(outfit)) return;
        NameAfterCharacter();
        Data.SelectCharacter(character.Id);
        Data.EquipOutfit(character.Id, outfit.Id);
        Model?.ModelInstance?.Get<HostessCharacter>()?.PoseForPhoto();
        CameraFrameCapture.Instance.CaptureProfilePhoto();
        Tween.Value(this, 0.7f, 0f, FlashSeconds, alpha => flash.Alpha = alpha).Eased(Ease.OutQuad);
        Refresh();
    }

    /// <summary>Whoever has chosen no other name goes by the character's.</summary>
    void NameAfterCharacter()
    {
        if (Data.GetPlayerCharacters().Any(known => known.DisplayName == Data.PlayerName))
            Data.SetPlayerName(character.DisplayName);
    }

    void Refresh()
    {
        characterCards.ShowEach(Data.GetPlayerCharacters(), characterCardPrefab, charactersRoot,
            (card, who) => card.Bind(who, isSelected: who == character, () => TryCharacter(who)));
        outfitCards.ShowEach(character.Outfits, outfitCardPrefab, outfitsRoot, Bind);
        vipOutfitCard.Object.SetActive(character.VipOutfit is not null);
        vipOutfitCard.Object.SiblingIndex = int.MaxValue;
        if (character.VipOutfit is { } vip) Bind(vipOutfitCard, vip);

        var state = Data.GetOutfitState(character, outfit);
        var currency = outfit.UnlockType == OutfitUnlockType.Gem
            ? CosmeticUnlockCurrency.Gem
            : CosmeticUnlockCurrency.Coin;
        buyButton.Configure(currency, outfit.Price);
        buyButton.SetVisible(state == OutfitState.Purchasable);
        saveButton.Object.SetActive(state != OutfitState.Purchasable);
        saveButton.Interactable = state != OutfitState.Locked;
        hintText.Text = HintFor(state, currency);
    }

    void Bind(OutfitCardView card, PlayerOutfitSO shown) =>
        card.Bind(shown, Data.GetOutfitState(character, shown), isPreviewing: shown == outfit, () => TryOutfit(shown));

    string HintFor(OutfitState state, CosmeticUnlockCurrency currency)
    {
        bool costsGems = currency == CosmeticUnlockCurrency.Gem;
        int missing = outfit.Price - (costsGems ? Data.CurrentGem : (int)Data.CurrentMoney);
        return state switch
        {
            OutfitState.Equipped => "You're wearing this. Save to take a new photo.",
            OutfitState.Owned => "Save to wear this on your flights.",
            OutfitState.Locked => "Not for sale, but the daily reward may bring it.",
            _ when missing > 0 => $"You need {missing:N0} more {(costsGems ? "gem" : "coin")}{(missing == 1 ? "" : "s")}.",
            _ => "Buy it, and wear it at once.",
        };
    }
}

/// <summary>Somebody whom the player can be, at the mirror.</summary>
public sealed class CharacterCardView : Component
{
    [Child(".")] Button button = null!;
    [Child] Image portrait = null!;
    [Child] Label nameText = null!;
    [Child] SceneObject selectedFrame = null!;

    Action? onClick;

    /// <summary>Shows a character; the click takes the place of the one before.</summary>
    public void Bind(PlayerCharacterSO character, bool isSelected, Action click)
    {
        (Object.Name, portrait.Sprite, nameText.Text) = (character.Id, character.Portrait, character.DisplayName);
        selectedFrame.SetActive(isSelected);
        onClick = click;
    }

    protected override void OnCreate() => button.Clicked.Add(() => onClick?.Invoke());
}
