using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.PlayerBody;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The company card: the player's photo, name, employer and rank, or as many as it has room for.</summary>
public sealed class CompanyInfoUI : Component
{
    /// <summary>Its lines.</summary>
    [Authored] Label? playerNameText, companyNameText, playerRankText;

    /// <summary>The employer's sign.</summary>
    [Authored] Image? companyLogoImage;

    /// <summary>It keeps its own picture until a photo has been taken.</summary>
    [Authored] Image? profilePhotoImage;

    /// <summary>Reads everything anew.</summary>
    public void RefreshData()
    {
        var data = DataManager.Instance;
        playerNameText?.Text = data.PlayerName;
        companyNameText?.Text = data.GetCurrentCompanyDisplayName();
        playerRankText?.Text = data.GetCurrentCompanyRankTitle() ?? "";
        companyLogoImage?.Sprite = data.GetCurrentAirlineIDLogo();
        ShowPhoto(CameraFrameCapture.GetCurrentProfilePhotoPath());
    }

    // On every showing, since a promotion changes the rank without a word.
    protected override void OnEnable()
    {
        CameraFrameCapture.ProfilePhotoUpdated += ShowPhoto;
        WhileEnabled.Add(() => CameraFrameCapture.ProfilePhotoUpdated -= ShowPhoto);
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, RefreshData, WhileEnabled);
        EventManager.Subscribe<PlayerNameChanged>(changed => playerNameText?.Text = changed.PlayerName, WhileEnabled);
        if (DataManager.InstanceIfExists is not null) RefreshData();
    }

    void ShowPhoto(string path) =>
        profilePhotoImage?.Sprite = ProfilePhotos.LoadSpriteFromFile(path) ?? profilePhotoImage.Sprite;
}
