namespace Sunmerra.Core;

/// <summary>Plays the variants of a type in turn for as long as a situation lasts, such as a crackling fire.</summary>
public static class AtmosphereVariantSequencer
{
    public const float DefaultStartDelaySeconds = 2;
    public const float DefaultCooldownSeconds = 2;

    /// <summary>Starts the type's sequence anew, cutting a variant that it plays.</summary>
    public static void Start(
        ESoundType type,
        float cooldownSeconds = DefaultCooldownSeconds,
        float startDelaySeconds = DefaultStartDelaySeconds)
    {
        if (type == ESoundType.None || SoundManager.InstanceIfExists is not { } manager)
            return;
        Stop(type, immediate: true);
        manager.Sequences[type] = new VariantSequence(manager, type, cooldownSeconds, startDelaySeconds);
    }

    /// <summary>Starts the type's sequence unless it runs.</summary>
    public static void StartIfNotPlaying(
        ESoundType type,
        float cooldownSeconds = DefaultCooldownSeconds,
        float startDelaySeconds = DefaultStartDelaySeconds)
    {
        if (!IsPlaying(type))
            Start(type, cooldownSeconds, startDelaySeconds);
    }

    /// <summary>
    /// Ends the type's sequence; the variant that plays finishes unless <paramref name="immediate"/>.
    /// </summary>
    public static void Stop(ESoundType type, bool immediate)
    {
        if (SoundManager.InstanceIfExists is { } manager && manager.Sequences.Remove(type, out var ended) && immediate)
            manager.StopSound(ended.Source);
    }

    /// <summary>True from the start to the stop, in the silences too.</summary>
    public static bool IsPlaying(ESoundType type) => SoundManager.InstanceIfExists?.Sequences.ContainsKey(type) == true;
}
