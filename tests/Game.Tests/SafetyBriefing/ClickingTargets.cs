using Engine.Interface;
using Tests.Flights;

namespace Tests.SafetyBriefing;

/// <summary>Takes as long over each target of the safety briefing as a hand does to get there.</summary>
sealed class ClickingTargets : Skill
{
    const string Dot = "HostessQteUI/Dot";

    public override bool Applies => Screen.CanPress(Dot);

    public override void Act()
    {
        Game.Run(0.45f);
        Desk.Picture("briefing target");
        if (Applies) Desk.Click(Screen.Find<Element>(Dot));
        Game.Step(2);
    }
}
