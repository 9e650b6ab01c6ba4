namespace Sunmerra.Core;

/// <summary>How the bus is used, in both its forms. Put it on any object and read the log.</summary>
public sealed class EventExample : Component
{
    protected override void OnStart()
    {
        // The scope takes both listeners off the bus when this component is destroyed.
        EventManager.Subscribe(Consts.EventNames.GameEvent, OnGameEvent, WhileAlive);
        EventManager.Subscribe<GameEvent>(OnGameEventWithData, WhileAlive);

        EventManager.Trigger(Consts.EventNames.GameEvent);
        EventManager.Trigger(new GameEvent("Player1", Initialized: true));
    }

    static void OnGameEvent() => Log.Info("Game Event Triggered!");

    static void OnGameEventWithData(GameEvent data) =>
        Log.Info($"Game Event With Data: {data.Name} | {data.Initialized}");
}
