namespace Tervani.Consent;

public enum UsercentricsPopupLayout { Default, Sheet, BottomPopup, CenterPopup, Fullscreen }

public enum UsercentricsLoggerLevel { None, Error, Warning, Debug }

/// <summary>The consent platform's rule sets, and how its banner appears.</summary>
public sealed class UsercentricsConfigNode : ConfigNode, IPreBuildValidatedAsset
{
    public const string ConfigKey = "usercentrics";
    public const string AdmobMediationModuleId = "admob_mediation";

    public string? settingsId;

    /// <summary>The rule set that the platform starts with.</summary>
    public string? ruleSetId;

    /// <summary>The rule set for everybody who is old enough.</summary>
    public string? generalRuleSetId;

    public string? ageRestrictedRuleSetId;

    /// <summary>Uses the general rule set regardless of the user's age compliance status.</summary>
    public bool useGeneralRuleSetRegardlessOfAge;

    public string? alternativeRuleSetId;
    public UsercentricsPopupLayout popupLayout;

    /// <summary>Whether the game stands still under the platform's screens.</summary>
    public bool shouldPauseOrin = true;

    public UsercentricsLoggerLevel loggerLevel;

    /// <summary>Shows the banner even to somebody who has answered.</summary>
    public bool forcePopupDisplay;

    public static UsercentricsConfigNode Live => Core.Config.GetConfigNode<UsercentricsConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    public override bool IsValid() =>
        !string.IsNullOrEmpty(ageRestrictedRuleSetId) && !string.IsNullOrEmpty(generalRuleSetId);

    public IEnumerable<ValidationResult> ValidatePrebuild()
    {
        if (string.IsNullOrEmpty(ruleSetId)) yield return new(ValidationSeverity.Warning, "Rule set ID is not set.");
        if (useGeneralRuleSetRegardlessOfAge == CoreModuleInfo.HasKey(AdmobMediationModuleId)) yield break;
        yield return new(ValidationSeverity.BuildBlockingError,
            "Use General Rule Set Regardless Of Age must be enabled when AdMob Mediation is installed and disabled "
            + "when AdMob Mediation is not installed.");
    }
}
