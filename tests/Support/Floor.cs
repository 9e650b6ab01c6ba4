using Engine.Bodies;
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Tests;

public class Bottle : HoldableObject;

public sealed class BigBottle : Bottle;

public sealed class Cup : HoldableObject;

public sealed class Lever : InteractableObject;

public sealed class Locker : InteractableObject
{
    public override string GetHint() => "Fetch the key first";
}

public sealed class Valve : InteractableObject, IHoldToInteract
{
    public List<string> Heard { get; } = [];

    public bool RequiresHold => true;

    public float HoldDurationSeconds => 1;

    public void OnHoldToInteractStarted() => Heard.Add("started");

    public void OnHoldToInteractEnded(bool completed) => Heard.Add(completed ? "completed" : "let go");
}

public sealed class Shelf : ReleaseAreaGrid;

public sealed class Cart : Sunmerra.Service.Trolley;

public sealed class Flames : ReleaseAreaGrid
{
    public float Progress { get; private set; }

    public override bool UseWithoutReleasing => true;

    public override void OnUseProgress(float progress) => Progress = progress;
}

/// <summary>
/// The real player, ready at the origin of an empty floor and facing +z, among objects of the test's own.
/// </summary>
sealed class Floor : IDisposable
{
    /// <summary>The heights of the player's eyes and origin.</summary>
    public const float Eyes = 1.71f, Origin = -0.04f;

    /// <param name="objects">Further roots, as in a scene file.</param>
    /// <param name="files">Content files of the test's own.</param>
    public Floor(string objects = "", params (string Name, string Text)[] files)
    {
        Game = GameHost.WithManagers([.. files, ("Floor.scene.json", $$"""
            { "Ground": { "BoxShape": { "center": [0, -0.5, 0], "size": [80, 1, 80] } }, {{objects}} }
            """)]);
        Game.Load("Floor", LoadMode.Additive);
        PutPlayerAt(0, 0);
        Game.Run(seconds: 1.1f);
    }

    public GameHost Game { get; }

    public ScreenDriver Screen => new(Game);

    public FirstPersonController Player => ObjectManager.Instance.FirstPersonController!;

    public Interactor Hands => Interactor.Instance;

    public Vector3 Place => Player.Object.Position;

    public float Speed => Player.Object.Require<CapsuleMover>().Velocity.Flat().Length();

    /// <summary>A small thing that can be aimed at, as a root of a scene file.</summary>
    public static string Thing(string name, string type, float x, float z, string fields = "", float y = Eyes) => $$"""
        "{{name}}": {
          "position": [{{x}}, {{y}}, {{z}}], "layer": "Interactable", "BoxShape": { "size": 0.2 },
          "{{type}}": { {{fields}} }
        },
        """;

    public static void Activate(params Type[] classes) =>
        Array.ForEach(classes, TaskManager.Instance.RegisterActiveTaskType);

    public T Get<T>(string name) where T : Component => World.All<T>().Single(found => found.Object.Name == name);

    public void PutPlayerAt(float x, float z, float yaw = 0) =>
        Player.TeleportTo(new(x, Origin, z), Rotations.Yaw(yaw));

    public void AimAt(string name)
    {
        new Attendant(Game).LookAt(Get<BoxShape>(name).Bounds.Center);
        Game.Step(2);
    }

    public void Press(Key key, string name)
    {
        AimAt(name);
        Game.Tap(key);
    }

    /// <summary>The player's place after each frame of holding some keys.</summary>
    public List<Vector3> Walk(float seconds, params Key[] keys)
    {
        List<Vector3> trail = [Place];
        Array.ForEach(keys, Game.Feed.KeyDown);
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            Game.Step();
            trail.Add(Place);
        }
        Array.ForEach(keys, Game.Feed.KeyUp);
        return trail;
    }

    public void Dispose() => Game.Dispose();
}
