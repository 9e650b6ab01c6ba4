using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>
/// Lets the key that acts in the cabin press the only button of a card as well. While the card is still unread, such a
/// press was meant for something else.
/// </summary>
public sealed class PressedByTakeKey : Component
{
    const float UnreadSeconds = 1;

    [Child(".")] Button button = null!;

    float readFrom;

    protected override void Step()
    {
        var isOnTop = button.IsUsable && Screens.TopModal == Object.GetInParents<Modal>();
        if (!isOnTop) readFrom = Clock.UnscaledTime + UnreadSeconds;
        else if (Clock.UnscaledTime >= readFrom && Input.Take(GameKeys.Take)) button.Click();
    }
}
