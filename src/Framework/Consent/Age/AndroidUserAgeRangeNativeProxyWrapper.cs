/*
 * Puts an age question to the Android plug-in and turns its textual answer into a
 * UserAgeRangeResult, using a new proxy for each check to hold the caller's handler.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Asks the phone's age signal.</summary>
public sealed class AndroidUserAgeRangeNativeProxyWrapper : UserAgeRangeNativeProxyWrapper
{
    public override void CheckAgeRangeResult(int requiredAge, Action<UserAgeRangeResult> handler)
    {
        Log.Info($"{nameof(AndroidUserAgeRangeNativeProxyWrapper)} CheckAgeRangeResult Age => {requiredAge}");
        Phone.Class("com.tervani.useragerange.UserAgeRangeManager")
            .Call("getAgeSignal", requiredAge, new AndroidUserAgeRangeNativeProxy(handler));
    }

    public override bool IsAgeVerificationRequired() => true;
}

sealed class AndroidUserAgeRangeNativeProxy(Action<UserAgeRangeResult> handler)
    : NativeProxy("com.tervani.useragerange.UserAgeRangeProxy")
{
    public void UserAgeRangeCallback(string? status, string? reason)
    {
        Log.Info($"{GetType()}::OnUserAgeRangeCallback AgeRangeStatus: {status}, Reason: {reason}");
        UserAgeRangeAnalytics.LogAgeComplianceResult(status, reason);
        // The constructor turns null and any text but "Granted" and "Denied" into Declined, so
        // "Unknown" arrives as Declined although analytics was given the raw text.
        handler(new UserAgeRangeResult(status));
    }
}
