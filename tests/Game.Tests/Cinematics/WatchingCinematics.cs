/*
 * Stands still while a cutscene scene is loaded, running the game a second at a time until it
 * unloads or patience runs out.
 */
using Tests.Flights;

namespace Tests.Cinematics;

/// <summary>Sits through the way to work, take-off and landing.</summary>
sealed class WatchingCinematics : Skill
{
    public override int Urgency => 2;

    public override bool Applies => Film is not null;

    static Scene? Film => Scenes.All.LastOrDefault(scene => scene.Name.StartsWith("Cutscene"));

    public override void Act()
    {
        Body.Stand();
        var film = Film!;
        for (var second = 0; film.IsLoaded && second < TestPlayer.Patience; second++)
        {
            // Pictures are due at seconds 4, 10, 16 and so on.
            if (second % 6 == 4) Player.PictureOnce($"{film.Name} {second}");
            Game.Run(1);
        }
    }
}
