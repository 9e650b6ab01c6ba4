using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Congratulates the player on a new job, and compares it with the old one.</summary>
public sealed class JobApplyPanelController : Component
{
    const string PlayerNameColorHex = "#830b0b";

    /// <summary>The card of a route that the airline opens.</summary>
    [Authored] Template mapItemPrefab = null!;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Element showcase = null!;
    [Child] Airliner airliner = null!;
    [Child("nameTxt")] Label congratulationsText = null!;
    [Child("airlineCompanyTxt")] Label airlineNameText = null!;
    [Child("airlineLogo")] Image airlineLogoImage = null!;
    [Child("oldPosition")] Label oldPositionText = null!;
    [Child("newPosition")] Label newPositionText = null!;
    [Child("SalaryAmount")] Label salaryAmountText = null!;
    [Child] Label raisePercentText = null!;
    [Child("newRoutes")] SceneObject newRoutesRoot = null!;
    [Child("lytMapRoute")] SceneObject mapItemsRoot = null!;

    readonly List<JobApplyMapItemView> mapItems = [];

    static DataManager Player => DataManager.Instance;

    /// <summary>A change of salary in percent, with its sign; from nothing to anything counts as all.</summary>
    public static string RaiseText(int before, int after)
    {
        var percent = before >= 1 ? Maths.RoundToInt((after - before) * 100f / before) : after >= 1 ? 100 : 0;
        return $"{percent:+0;-0}%";
    }

    /// <summary>Shows the step from one job, if there was one, to another.</summary>
    public void Open(AirlineRequirementObject? previous, AirlineRequirementObject job)
    {
        congratulationsText.Text =
            $"Congratulations,<color={PlayerNameColorHex}> {Label.Literal(Player.PlayerName)}!</color>";
        showcase.Fill = Skies.Of(job.Livery);
        airliner.Show(job);
        airlineNameText.Text = Player.GetAirlineDisplayName(job.CurrentAirline).ToUpperInvariant();
        airlineLogoImage.Sprite = job.CompanyIdLogo;
        (oldPositionText.Text, newPositionText.Text) = (RankOf(previous), RankOf(job));
        salaryAmountText.Text = $"{job.AdvertisedSalary}";
        raisePercentText.Text = RaiseText(previous?.AdvertisedSalary ?? 0, job.AdvertisedSalary);

        var routes = Player.GetNewDestinationsForAirline(job.CurrentAirline);
        newRoutesRoot.SetActive(routes.Count > 0);
        mapItems.ShowEach(routes, mapItemPrefab, mapItemsRoot, (card, city) => card.Bind(city));
        ESoundType.MissionCompleted2.Play();
        panelAnimator.Open();
    }

    /// <summary>Closes it as its button does.</summary>
    public void Close() => panelAnimator.Close();

    static string RankOf(AirlineRequirementObject? job) => job is null ? ""
        : Player.LevelProgressionData.TitleOfRank(job.RankTitle) is { Length: > 0 } title ? title
        : $"{job.RankTitle}";
}
