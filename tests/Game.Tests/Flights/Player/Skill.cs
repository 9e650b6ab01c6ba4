using Engine.Interface;
using Sunmerra.Cabin;

namespace Tests.Flights;

/// <summary>When the test player thinks of a skill.</summary>
enum Occasion
{
    /// <summary>Before anything else, in any scene: a panel or a film has taken over.</summary>
    Interruption,

    /// <summary>In a flight, before it turns to what is marked.</summary>
    Work,

    /// <summary>In a flight, when nothing calls for attention.</summary>
    Leisure,
}

/// <summary>
/// Something that the test player can do beyond using what is marked. Every subclass is found by its type and made
/// once for each player. It acts through keys and mouse alone.
/// </summary>
abstract class Skill
{
    public TestPlayer Player { get; set; } = null!;

    public virtual Occasion Occasion => Occasion.Interruption;

    /// <summary>Among the skills of one occasion, the most urgent that applies is used.</summary>
    public virtual int Urgency => 0;

    /// <summary>Whether this is the moment for it. Asked in most frames.</summary>
    public abstract bool Applies { get; }

    protected static Interactor Hands => Interactor.Instance;

    protected GameHost Game => Player.Game;

    protected ScreenDriver Screen => Player.Screen;

    protected Desk Desk => Player.Desk;

    protected Body Body => Player.Body;

    /// <summary>Does the whole deed or one frame of it; while the skill applies, it is called again.</summary>
    public abstract void Act();
}
