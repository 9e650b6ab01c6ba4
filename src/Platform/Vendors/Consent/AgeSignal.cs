/*
 * Finds the age status in a fixed order: an answer kept from before, then the consent preset, then
 * a question on a page that pauses the game. Whichever it is, the listener hears it through one
 * callback, with a reason that names the source.
 */
using Platform.Device;
using Platform.Pages;
using Tervani.Native;

namespace Platform.Vendors;

/// <summary>Plays the phone's age signal with one small question, whose answer it keeps.</summary>
[NativeClass("com.tervani.useragerange.UserAgeRangeManager")]
public sealed class AgeSignal() : StandIn("ageSignal")
{
    public void GetAgeSignal(int requiredAge, NativeProxy listener)
    {
        // Each required age has its own key, so an answer given for 13 does not count for 16.
        var key = $"standIn_ageSignal_{requiredAge}";
        Answer("getAgeSignal", Find, () => Tell("Unknown", "unavailable"), () => Tell("Perhaps", null));

        void Find()
        {
            // A kept answer wins over the preset, and a preset is not itself kept.
            if (Preferences.Has(key)) Tell(Preferences.GetString(key), "remembered");
            else if (ConsentPreset.Answer == PresetAnswer.Accept) Tell(AgeQuestion.OldEnough, "preset");
            else if (ConsentPreset.Answer == PresetAnswer.Refuse) Tell(AgeQuestion.Declined, "preset");
            else After(ConsentCatalogue.Current.SecondsUntilAsking(), Ask);
        }

        void Ask() => Page.Open<AgeQuestion>(pausesGame: true).Show(requiredAge, status =>
        {
            Preferences.SetString(key, status);
            Preferences.Save();
            Tell(status, "asked");
        });

        void Tell(string status, string? reason) => listener.Invoke("UserAgeRangeCallback", status, reason);
    }
}
