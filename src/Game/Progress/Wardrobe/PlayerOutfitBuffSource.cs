namespace Sunmerra.Progress;

/// <summary>Keeps the buffs of what the player wears registered. Stands beside the <see cref="DataManager"/>.</summary>
public sealed class PlayerOutfitBuffSource : Component
{
    protected override void OnStart()
    {
        var player = DataManager.Instance;
        player.OnPlayerCharacterChanged += Push;
        player.OnEquippedOutfitChanged += Push;
        Scenes.Loaded += OnSceneLoaded;
        WhileAlive.Add(() =>
        {
            player.OnPlayerCharacterChanged -= Push;
            player.OnEquippedOutfitChanged -= Push;
            Scenes.Loaded -= OnSceneLoaded;
            BuffService.RemoveSource(this);
        });
        Push();
    }

    // A lent outfit is taken back without notice; its buffs must not board the next flight.
    void OnSceneLoaded(Scene scene, LoadMode mode) => Push();

    void Push() => BuffService.SetSource(this, BuffTotals.Aggregate(DataManager.Instance.GetEquippedOutfit().Buffs));
}
