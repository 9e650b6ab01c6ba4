namespace Sunmerra.Passengers;

/// <summary>The player's side of the scenes that a passenger plays with her: her scanner and her tablet.</summary>
public interface IAttendantTools
{
    /// <summary>Degrees below the horizon at which she looks at a passenger beside her.</summary>
    float ScanCameraPitch { get; }

    /// <summary>Seconds in which she steps there.</summary>
    float ScanAlignDuration { get; }

    /// <summary>Steps beside a passenger, and stays there until <see cref="EndBoardingPassScan"/>.</summary>
    void BeginHostessScanAlign(NpcPassenger passenger);

    /// <summary>Takes the scanner to a ticket; done once it has beeped.</summary>
    Task PlayBoardingPassScanAsync(SceneObject ticket);

    /// <summary>Ends all of a scan at once. It may be called at any time.</summary>
    void EndBoardingPassScan();

    /// <summary>Brings up the temperature panel, which reports whether the complaint was put right.</summary>
    void BeginCabinTemperatureAdjust(CabinTemperatureKind kind, Action<bool> onFinished);

    /// <summary>Puts the panel away. It may be called at any time.</summary>
    void EndCabinTemperatureAdjust();
}
