namespace Platform.Vendors;

/// <summary>Holds reports back until the player has decided; from then on it lets them pass or drops them.</summary>
public sealed class ConsentGate
{
    const int MostHeld = 500;

    readonly Queue<Action> held = new();
    bool? isOpen;

    public void Pass(Action report)
    {
        if (isOpen == true) report();
        else if (isOpen is null && held.Count < MostHeld) held.Enqueue(report);
    }

    public void Decide(bool hasConsent)
    {
        isOpen = hasConsent;
        while (held.TryDequeue(out var report)) Pass(report);
    }
}
