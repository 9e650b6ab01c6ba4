using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>A call that goes on until the player asks for it to end.</summary>
public sealed class PhonePresentation : Presentation
{
    bool isLeft;

    /// <summary>True until the phone is put away.</summary>
    public bool IsOnPhoneTask { get; private set; }

    /// <summary>Holds the phone to the ear on the aisle's side; not on the way out.</summary>
    public void StartPhoneAnim()
    {
        if (Owner.IsLeavingPlane) return;
        Halt();
        Object.Require<PassengerSeating>().StopSeatedIdle();
        (isLeft, IsOnPhoneTask) = (Owner.IsLeftSideOfAisle, true);
        Owner.Anim.PlayPhoneStart(isLeft);
        Props.Show(Prop.Phone, mirrored: !isLeft);
    }

    /// <summary>Hangs up and pockets the phone.</summary>
    public void EndPhoneAnim()
    {
        Owner.Anim.PlayPhoneEnd(isLeft);
        if (IsActive) Play(HangUp(PassengerStates.PhoneEnd.For(isLeft)));
        else Cancel();
    }

    protected override void CleanUp()
    {
        IsOnPhoneTask = false;
        Props.Hide(Prop.Phone);
    }

    IEnumerator<Wait> HangUp(StateId state)
    {
        yield return Wait.For(Leave(state));
        CleanUp();
        if (Owner.IsAwaitingFixSeat) ReturnToRest();
    }
}
