namespace Tervani.Consent;

/// <summary>What a decision is about. Asking and testing take any combination; all else takes one.</summary>
[Flags]
public enum ConsentType
{
    None = 0,

    /// <summary>Data processing, with one decision for each service.</summary>
    Legal = 1,

    AdvertisingIdentifier = 2,

    /// <summary>Granted for somebody old enough, denied for somebody who must be treated as a child.</summary>
    AgeCompliance = 4,

    All = Legal | AdvertisingIdentifier | AgeCompliance,
}
