/*
 * Names the deeds and panels that IGuidedTour's static methods pass on to the tours of the loaded
 * scenes. Contains finds the keys by reflection over the public fields, so a new public constant
 * is recognised without being listed again. Each public field must stay a constant, because
 * GetRawConstantValue throws on any other. The comparison is exact and a null key throws; a
 * category id such as "emergency" yields false.
 */
namespace Sunmerra.Core;

/// <summary>What screens report to the guided tours. A supply's card reports the id of its category.</summary>
public static class TourKeys
{
    public const string RouteButton = "route.button";
    public const string SecondFlightPlay = "secondFlight.play";
    public const string SkillsButton = "skills.button";
    public const string JobsButton = "jobs.button";
    public const string MailButton = "mail.button";
    public const string MapButton = "map.button";
    public const string MailRow = "mail.panel";
    public const string MailClosed = "mail.close";
    public const string SkillBought = "jobs.traning.dutyfree";
    /// <summary>
    /// Differs from ApplyNow's jobs.applyNow only after "apply", and its value does not mention
    /// training.
    /// </summary>
    public const string TrainingClosed = "jobs.applyjob";
    public const string ApplyNow = "jobs.applyNow";
    public const string TrainButton = "jobs.trainButton";
    public const string JobsClosed = "jobs.closePanel";
    public const string PromotionClosed = "promotion.ok";
    public const string Leveling = "promotion.leveling";
    public const string RouteSelected = "route.newYork";
    public const string SecondFlightSelect = "secondFlight.select";
    public const string SecondFlightUnlock = "secondFlight.unlock";
    public const string RouteStart = "route.start";
    public const string SecondFlightStart = "secondFlight.startFlight";
    public const string GemConfirmDismiss = "gem_confirm_dismiss";
    public const string MirrorReturn = "return";
    public const string DailyTasksButton = "dailyTasks.button";

    // Panels
    public const string WorldTourOpenFirst = nameof(WorldTourOpenFirst);
    /// <summary>
    /// The value follows the identifier, so a rename changes the key that tours are told.
    /// </summary>
    public const string WorldTourOpenSecond = nameof(WorldTourOpenSecond);

    /// <summary>Whether a key is one of these.</summary>
    public static bool Contains(string key) =>
        Array.Exists(typeof(TourKeys).GetFields(), known => key.Equals(known.GetRawConstantValue()));
}
