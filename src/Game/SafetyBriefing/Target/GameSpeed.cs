namespace Sunmerra.SafetyBriefing;

/// <summary>Going into slow motion and out of it.</summary>
static class GameSpeed
{
    /// <summary>Takes real seconds. Once cancelled it leaves the speed alone, for whoever puts it back.</summary>
    public static async Task EaseTo(float scale, float seconds, Entity owner, CancellationToken token)
    {
        var easing = Tween.Value(owner, Clock.Scale, scale, seconds, value => Clock.Scale = value)
            .Eased(Ease.OutQuad).Unscaled();
        using var stopping = token.Register(() => easing.Kill());
        await easing.Ended(token);
    }
}
