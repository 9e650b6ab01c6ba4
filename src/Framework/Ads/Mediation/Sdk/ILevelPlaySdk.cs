namespace Tervani.Ads;

/// <summary>The mediation vendor's kit. It reports on the main thread, and never inside a call.</summary>
public interface ILevelPlaySdk
{
    event Action<LevelPlayConfiguration>? OnInitSuccess;
    event Action<LevelPlayInitError>? OnInitFailed;

    /// <summary>Starts the kit, which reports one success or one failure.</summary>
    void Init(string appKey, string? userId);

    void SetAdaptersDebug(bool isEnabled);
    void SetMetaData(string key, string value);
    void SetSegment(LevelPlaySegment segment);
    void SetCCPA(bool doNotSell);
    void SetGDPRConsent(bool hasConsent);
    void SetCOPPA(bool isChildDirected);

    ILevelPlaySdkAd CreateAd(LevelPlayAdFormat format, string adUnitId, LevelPlayAdConfig? config);
    bool IsPlacementCapped(LevelPlayAdFormat format, string placement);

    void LaunchTestSuite();

    /// <summary>Writes what it finds into the engine's log.</summary>
    void ValidateIntegration();
}
