/*
 * Keeps a figure at the player's camera each step and dresses it in the equipped outfit's model.
 * OnStart finds the player and ties Dress to outfit and character changes; without a player or
 * player data it switches the object off instead.
 */
using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The figure that the mirror shows where the player stands, in the outfit that they wear.</summary>
public sealed class PlayerReflection : Component
{
    [Child(".")] Figure figure = null!;

    FirstPersonController? player;

    protected override void OnStart()
    {
        figure.Skin.OnlyInMirrors = true;
        figure.LookWeight = 0.7f;
        player = World.First<FirstPersonController>();
        if (DataManager.InstanceIfExists is not { } data || player is null)
        {
            Log.Debug("[PlayerReflection] There is no player to reflect.");
            Object.SetActive(false);
            return;
        }
        data.OnEquippedOutfitChanged += Dress;
        data.OnPlayerCharacterChanged += Dress;
        // Without this the data's event would go on calling Dress after this component's end.
        WhileAlive.Add(() => data.OnEquippedOutfitChanged -= Dress);
        WhileAlive.Add(() => data.OnPlayerCharacterChanged -= Dress);
        Dress();
    }

    protected override void Step()
    {
        if (!player.IsAlive()) return;
        var eyes = player.CameraFollowTarget;
        // Takes only the player's yaw and keeps the figure's own height, so looking up or down
        // does not tilt it.
        Object.SetPose(eyes.Position with { Y = Object.Position.Y }, Rotations.Yaw(player.Object.Euler.Y));
        figure.LookPoint = eyes.Position + eyes.Forward * 3;
    }

    void Dress() => figure.Body = DataManager.Instance.GetEquippedOutfit().Model;
}
