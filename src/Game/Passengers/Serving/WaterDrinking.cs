using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>A passenger takes the water from the tray and sips it until the service ends.</summary>
sealed class WaterDrinking(Consumption consumption)
{
    SceneObject? bottle;
    bool isInHand;

    public void Begin(SceneObject served)
    {
        (bottle, isInHand) = (served, false);
        consumption.Owner.ShowGoodEmoji();
        Drink();
        consumption.Say(ENpcSoundType.Water);
    }

    public void Drink()
    {
        consumption.Begin();
        consumption.Anim.PlayDrink(withGrab: true);
        consumption.GrabAtTheLatest(Take);
        consumption.GoOnWith(PassengerStates.Drink);
    }

    public void Take()
    {
        if (!bottle.IsAlive() || isInHand) return;
        isInHand = true;
        bottle.SetActive(false);
        consumption.Props.ShowSelectedWaterHandProp();
    }

    /// <summary>Leaves the bottle where it was served.</summary>
    public void PutDown()
    {
        bottle.IfAlive()?.SetActive(true);
        (bottle, isInHand) = (null, false);
        consumption.Props.HideAllWaterHandProps();
    }
}
