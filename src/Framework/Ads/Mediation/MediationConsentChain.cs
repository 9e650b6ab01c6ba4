/*
 * Takes three consents in order and gives one yes or no to the decided callback. Begin, CheckAge
 * and CheckLegal each go straight on when their answer is known, and otherwise leave the next step
 * to WaitFor, which resumes on a consent event. If all is known beforehand, decided runs before
 * Begin returns. The first two answers only hold up the chain; the result rests on the status of
 * serviceId.
 */
using Tervani.Consent;

namespace Tervani.Ads;

/// <summary>Waits for three answers in turn: the advertising identifier, the age, and the mediation's own.</summary>
/// <param name="decided">Hears, once, whether the last of them was yes.</param>
sealed class MediationConsentChain(IConsentService consents, string serviceId, Action<bool> decided)
{
    const string Speaker = nameof(LevelPlayInitializer);

    ConsentStatus AgeStatus => consents.FirstOf(ConsentType.AgeCompliance).Status;
    ConsentStatus OwnStatus => consents.GetConsentStatus(serviceId);

    public void Begin()
    {
        if (consents.FirstOf(ConsentType.AdvertisingIdentifier).Status != ConsentStatus.Unknown) CheckAge();
        else WaitFor(ConsentType.AdvertisingIdentifier, CheckAge, afterFailure: null);
    }

    void CheckAge()
    {
        const string tag = $"{Speaker} :: CheckAgeComplianceConsent ::";
        var didAsk = consents.DidAskForConsent(ConsentType.AgeCompliance);
        Log.Info($"{tag} Checking AgeCompliance consent. status={AgeStatus}, didAsk={didAsk}");
        // Asked but still Unknown counts as answered, so the chain doesn't wait for another
        // change.
        if (AgeStatus != ConsentStatus.Unknown || didAsk)
        {
            CheckLegal();
            return;
        }

        Log.Info($"{tag} Waiting for AgeCompliance consent before LevelPlay initialization.");
        WaitFor(ConsentType.AgeCompliance, CheckLegal, error =>
        {
            Log.Error($"{Speaker} :: AfterAgeComplianceFailed :: AgeCompliance consent failed, continuing LevelPlay "
                + $"initialization with status={AgeStatus}. error={error}");
            CheckLegal();
        });
    }

    void CheckLegal()
    {
        if (OwnStatus != ConsentStatus.Unknown || consents.DidAskForConsent(ConsentType.Legal)) Decide();
        else WaitFor(ConsentType.Legal, Decide, _ => Decide());
    }

    /// <summary>
    /// Reads the status at this moment. Only Granted gives true, so a failed request that leaves it
    /// Unknown gives false.
    /// </summary>
    void Decide() => decided(OwnStatus == ConsentStatus.Granted);

    /// <summary>Goes on once: at the first change of a type, or when asking for it has failed.</summary>
    void WaitFor(ConsentType type, Action afterChange, Action<string>? afterFailure)
    {
        consents.ConsentChanged += Changed;
        consents.AskForConsentFailed += Failed;

        void Changed(ConsentType changed)
        {
            if (changed != type) return;
            // Comes before the next step, so a later event can't run that step a second time.
            StopListening();
            afterChange();
        }

        void Failed(string error)
        {
            // The event names no consent type, so a failure counts only once this type has been
            // asked for; until then the wait goes on.
            if (afterFailure is null || !consents.DidAskForConsent(type)) return;
            StopListening();
            afterFailure(error);
        }

        void StopListening()
        {
            consents.ConsentChanged -= Changed;
            consents.AskForConsentFailed -= Failed;
        }
    }
}
