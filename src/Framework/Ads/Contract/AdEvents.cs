namespace Tervani.Ads;

/// <summary>News that the service passes from one controller to the others.</summary>
public interface IAdEvent;

/// <summary>A controller that wants to hear an event.</summary>
public interface IAdEventHandler<in TEvent> where TEvent : IAdEvent
{
    void OnAdEvent(TEvent adEvent);
}

public sealed class FullscreenAdShownEvent : IAdEvent;

public sealed class FullscreenAdHiddenEvent : IAdEvent;
