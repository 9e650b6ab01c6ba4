using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>While interstitials may come, asks now and then whether the network is there, and insists on it.</summary>
public sealed class ConnectionProbe : Component
{
    static readonly WebOptions Patience = new() { Timeout = 5 };

    /// <summary>Stands over the game while the probe fails.</summary>
    [Authored] SceneObject noInternetPanel = null!;

    [Authored] Button checkInternetButton = null!;

    /// <summary>Seconds from one answer to the next probe.</summary>
    [Authored(Min = 1)] float checkIntervalSeconds = 10;

    /// <summary>Any address that answers.</summary>
    [Authored] string testUrl = "";

    Routine? checkRoutine;

    /// <summary>Starts probing, unless it does already.</summary>
    public void Begin() => checkRoutine ??= Run(CheckInternetLoop());

    /// <summary>Probes once. From then on only a success starts the loop again.</summary>
    public void RetryButtonClicked()
    {
        checkRoutine?.Stop();
        checkRoutine = null;
        checkInternetButton.Object.SetActive(false);
        CheckInternetOnce().Forget();
    }

    protected override void OnCreate() => checkInternetButton.Clicked.Listen(WhileAlive, RetryButtonClicked);

    IEnumerator<Wait> CheckInternetLoop()
    {
        while (true)
        {
            var probe = CheckInternetOnce();
            yield return Wait.Until(() => probe.IsCompleted);
            yield return Wait.Seconds(checkIntervalSeconds);
        }
    }

    async Task CheckInternetOnce()
    {
        var isOnline = await IsAnswered();
        var insists = !isOnline && AddManager.Instance is { EnableAds: true, IsInterstitialSuppressed: false };
        noInternetPanel.SetActive(insists);
        checkInternetButton.Object.SetActive(insists);
        if (isOnline) Begin();
    }

    async Task<bool> IsAnswered()
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Head, testUrl);
            using var answer = await Web.Send(request, Lifetime, Patience);
            return answer.IsSuccessStatusCode;
        }
        catch (HttpRequestException)
        {
            return false;
        }
    }
}
