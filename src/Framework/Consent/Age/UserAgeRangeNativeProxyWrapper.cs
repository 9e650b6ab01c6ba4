namespace Tervani.Consent;

public enum UserAgeRangeStatus { Granted, Denied, Declined }

/// <summary>What the device says to "at least this old?".</summary>
public readonly record struct UserAgeRangeResult(UserAgeRangeStatus Status)
{
    /// <summary>Whatever is no clear yes or no counts as declined.</summary>
    public UserAgeRangeResult(string? status) : this(status switch
    {
        "Granted" => UserAgeRangeStatus.Granted,
        "Denied" => UserAgeRangeStatus.Denied,
        _ => UserAgeRangeStatus.Declined,
    })
    { }
}

/// <summary>The way to the device's age signal. Each kind of device has one implementation, found by type.</summary>
public abstract class UserAgeRangeNativeProxyWrapper
{
    public abstract void CheckAgeRangeResult(int requiredAge, Action<UserAgeRangeResult> handler);

    public abstract bool IsAgeVerificationRequired();
}
