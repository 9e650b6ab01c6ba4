/*
 * Checks a job through GetJobState, then moves the applied flag, count and employer in the save
 * before sending two mails.
 */
namespace Sunmerra.Progress;

/// <summary>Changing employer: the new job, the count of applications and the airline's two letters.</summary>
static class JobApplication
{
    public static bool TrySubmit(DataManager player, AirlineRequirementObject job)
    {
        // The present employer gives Current and is refused too, so the flags below concern two
        // different airlines.
        if (player.GetJobState(job) != JobState.CanApply)
            return false;

        using var write = SaveManager.Instance.AsOneWrite();
        // Must precede SetAirlineCompany, after which CurrentAirlineCompany is already the new
        // job.
        SaveGameBridge.SetAirlineApplied(player.CurrentAirlineCompany, false);
        SaveGameBridge.SetAirlineApplied(job.CurrentAirline, true);
        SaveGameBridge.IncrementJobApplyOfferCount();
        player.SetAirlineCompany(job.CurrentAirline);
        Answer(MailType.ApplicationReceived, "Application Received");
        Answer(MailType.JobApplicationAccepted, "Re: Your Application");
        return true;

        // The rank title is read at each call, so it is the new job's only once the employer has
        // changed.
        void Answer(MailType kind, string subject) => MailManager.Instance.SendEmail(
            kind, job.CompanyDisplayName, subject, player.PlayerName, job.CompanyIdLogo,
            player.GetCurrentCompanyRankTitle(), job.CompanyDisplayName, $"{job.BonusPerFlight}");
    }
}
