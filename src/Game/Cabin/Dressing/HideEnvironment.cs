using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>The airport round the parked aircraft. The jump seat hides it for the flight.</summary>
public sealed class HideEnvironment : LocalSingleton<HideEnvironment>
{
    public void Hide() => Object.SetActive(false);

    public void Show() => Object.SetActive(true);
}
