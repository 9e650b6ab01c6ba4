namespace Tervani.Tester;

/// <summary>For a panel that has work to do before and beyond the time in which it is shown.</summary>
public interface IStartOnTesterGUIServiceInitialize
{
    /// <summary>Called right after the panel was made.</summary>
    void OnInitialize();

    /// <summary>Called when the overlay's service stops.</summary>
    void OnDeinitialize();
}
