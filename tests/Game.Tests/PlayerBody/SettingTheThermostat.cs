using Tests.Flights;

namespace Tests.PlayerBody;

/// <summary>Waits for the tablet to come to rest, and presses the one button that works.</summary>
sealed class SettingTheThermostat : Skill
{
    public override bool Applies => Screen.CanPress("ColderButton") || Screen.CanPress("WarmerButton");

    public override void Act()
    {
        Game.Run(0.8f);
        Player.PictureOnce("thermostat");
        if (Applies) Player.Press(Screen.CanPress("ColderButton") ? "ColderButton" : "WarmerButton");
    }
}
