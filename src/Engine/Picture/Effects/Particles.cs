namespace Engine.Picture;

/// <summary>Sparks, steam, dust and guiding rings: small pictures that are born, drift and fade.</summary>
public sealed class Particles : Drawn
{
    /// <summary>What each looks like.</summary>
    [Authored] ParticleForm form = ParticleForm.Puff;

    /// <summary>Whether they add light instead of covering.</summary>
    [Authored] bool additive;

    /// <summary>Whether they lie flat in the object's x and z instead of facing the camera.</summary>
    [Authored] bool flat;

    /// <summary>How many are born at once when it starts to play.</summary>
    [Authored(Min = 0)] int burst;

    /// <summary>Seconds that each lives.</summary>
    [Authored(Min = 0.01f)] float life = 1;

    /// <summary>Metres a second at birth, in the object's space.</summary>
    [Authored] Vector3 velocity;

    /// <summary>Most metres a second that are added in a random direction.</summary>
    [Authored(Min = 0)] float scatter;

    /// <summary>Metres a second that each gains upwards every second; negative falls.</summary>
    [Authored] float lift;

    /// <summary>How many times its first size each has at its end.</summary>
    [Authored(Min = 0)] float growth = 1;

    /// <summary>Most degrees a second by which each turns.</summary>
    [Authored] float spin;

    /// <summary>The last share of its life, in which each fades.</summary>
    [Authored(Min = 0.01f, Max = 1)] float fading = 0.55f;

    /// <summary>What its colour is multiplied by at each one's end, as when flames redden towards their tips.</summary>
    [Authored] Color lastTint = Color.White;

    /// <summary>Whether the living ones move with the object instead of staying behind.</summary>
    [Authored] bool followObject;

    readonly List<Particle> living = [];
    float playedFor, due;
    int born;

    /// <summary>Whether it plays whenever it is enabled.</summary>
    [Authored] public bool PlayOnEnable { get; set; } = true;

    /// <summary>Seconds for which it emits; 0 goes on until it is stopped.</summary>
    [Authored(Min = 0)] public float Duration { get; set; }

    /// <summary>The box in which they are born, in metres.</summary>
    [Authored] public Vector3 Area { get; set; }

    /// <summary>How many are born a second.</summary>
    [Authored(Min = 0)] public float Rate { get; set; } = 10;

    /// <summary>Metres across at birth.</summary>
    [Authored(Min = 0)] public float Size { get; set; } = 0.1f;

    /// <summary>Their colour and highest opacity.</summary>
    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Stretches all of it, the living ones too, around an object that they follow.</summary>
    public Vector3 Stretch { get; set; } = Vector3.One;

    /// <summary>Whether new ones are being born.</summary>
    public bool IsEmitting { get; private set; }

    /// <summary>Whether it emits or any still lives.</summary>
    public bool IsPlaying => IsEmitting || living.Count > 0;

    /// <summary>How many live.</summary>
    public int Count => living.Count;

    public override Bounds Bounds => Bounds.Empty;

    internal override bool HasSubstance => false;

    /// <summary>Starts to emit, as do all particles below it.</summary>
    public void Play()
    {
        foreach (var particles in Object.AllInChildren<Particles>()) particles.Begin();
    }

    /// <summary>Stops emitting, as do all below it; those that live fade in their time.</summary>
    public void Stop()
    {
        foreach (var particles in Object.AllInChildren<Particles>()) particles.IsEmitting = false;
    }

    /// <summary>Removes those that live, here and below.</summary>
    public void Clear()
    {
        foreach (var particles in Object.AllInChildren<Particles>()) particles.living.Clear();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlayOnEnable) Begin();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        IsEmitting = false;
        living.Clear();
    }

    protected override void LateStep()
    {
        if (!IsPlaying) return;

        var delta = Clock.Delta;
        for (var i = living.Count - 1; i >= 0; i--)
        {
            living[i] = living[i].After(delta, lift);
            if (living[i].Age >= life) living.RemoveAt(i);
        }
        if (!IsEmitting) return;

        for (due += Rate * delta; due >= 1; due--) living.Add(Bear());
        playedFor += delta;
        IsEmitting = Rate > 0 && (Duration == 0 || playedFor < Duration);
    }

    internal override void AddTo(DrawList list)
    {
        if (living.Count == 0 || list.Purpose == Purpose.Shadow) return;

        var facing = flat
            ? Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateFromQuaternion(Object.Rotation)
            : list.Facing;
        var origin = followObject ? Object.Position : Vector3.Zero;
        var (color, last) = (Color.ToLinear(), Color.ToLinear() * lastTint.ToLinear());
        var dress = new Dress { Texture = ParticleForms.Picture(form), IsOutdoors = IsOutdoors };
        foreach (var particle in living)
        {
            var share = particle.Age / life;
            var size = Size * particle.Scale * float.Lerp(1, growth, share) * Stretch;
            var place = origin + particle.Position * Stretch;
            if (!list.Sees(new Bounds(place - size, place + size))) continue;

            var matrix = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(particle.Spin * particle.Age) * facing;
            matrix.Translation = place;
            var fade = MathF.Min(1, MathF.Min(share / 0.12f, (1 - share) / fading));
            var tint = Vector4.Lerp(color, last, share);
            list.Add(ParticleForms.Card(additive), matrix, dress with { Tint = tint with { W = tint.W * fade } });
        }
    }

    // The first ones are born in the late step, when whoever started it has also put it in its place.
    void Begin() => (IsEmitting, playedFor, due) = (true, 0, burst > 0 ? burst : Rate > 0 ? 1 : 0);

    Particle Bear()
    {
        born++;
        var place = Vector3.Transform(Area * Spread(0.819f, 0.671f, 0.549f) / 2, Object.Rotation);
        var speed = Vector3.Transform(velocity, Object.Rotation) + scatter * Spread(0.414f, 0.732f, 0.236f);
        var chance = Spread(0.618f, 0.317f, 0);
        return new Particle(
            followObject ? place : Object.Position + place, speed, 0,
            flat ? 1 : 1 + 0.3f * chance.X, float.DegreesToRadians(spin) * chance.Y);
    }

    /// <summary>
    /// Evenly spread points from -1 to 1. Not chance, so that a spark never changes what the rules roll.
    /// </summary>
    Vector3 Spread(float x, float y, float z)
    {
        var steps = new Vector3(x, y, z) * (born % 1000);
        return (steps - Vector3.Truncate(steps)) * 2 - Vector3.One;
    }

    readonly record struct Particle(Vector3 Position, Vector3 Velocity, float Age, float Scale, float Spin)
    {
        public Particle After(float seconds, float lift) => this with
        {
            Position = Position + Velocity * seconds,
            Velocity = Velocity + new Vector3(0, lift * seconds, 0),
            Age = Age + seconds,
        };
    }
}
