using Sunmerra.Cabin;
using Sunmerra.Hub;
using Tests.Flights;

namespace Tests.Hub;

/// <summary>The mirror is always marked, but it is not on the way to a flight.</summary>
sealed class MirrorHandling : Handling
{
    public override bool Covers(BaseObject thing) => thing is MirrorObject;

    public override bool CallsForAttention(BaseObject thing) => false;
}

/// <summary>For whoever has wandered there all the same.</summary>
sealed class LeavingTheMirror : Skill
{
    public override bool Applies =>
        CharacterPanelController.InstanceIfExists is { IsOpen: true } && Screen.CanPress("CharacterPanel/BackButton");

    public override void Act() => Player.Press("CharacterPanel/BackButton");
}
