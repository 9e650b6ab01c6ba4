using System.Globalization;
using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.DutyFree;

/// <summary>The keys on which the player types a price, in cents. It accepts nothing but the listed one.</summary>
public sealed class PosNumpad : Component
{
    const string PrewarmCharset = "0123456789.,$+- \nABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    const int MostDigits = 6, Flashes = 3;
    const float FlashSeconds = 0.1f;

    static readonly Color Right = Color.Hex(0x00FF00), Wrong = Color.Hex(0xFF0000);

    /// <summary>Labels for a least and a most price. Only the listed one counts, so they are put away.</summary>
    [Authored] Label? minText, maxText;

    [Child] Label displayText = null!;
    [Child] Label basePriceText = null!;
    [Child] Label productText = null!;
    [Child] Image productIconImage = null!;
    [Child] Button keyEnter = null!;

    string currentInput = "";
    float displayBasePrice;
    Color originalTextColor;
    Tween? flashing;
    bool fontsPrewarmed;

    /// <summary>Raised with the amount when the right one is entered.</summary>
    public event Action<float>? OnAccepted;

    /// <summary>Raised after each key, with a digit, "clear", "cancel" or "enter".</summary>
    public event Action<string>? KeyPressed;

    /// <summary>What the display shows.</summary>
    public string Entry => currentInput.Length == 0 ? "0$" : $"{FormattedInput}$";

    string FormattedInput => currentInput.PadLeft(3, '0').Insert(Math.Max(1, currentInput.Length - 2), ".");

    float Amount => float.Parse(FormattedInput, CultureInfo.InvariantCulture);

    IEnumerable<Label> Limits => new[] { minText, maxText }.OfType<Label>();

    /// <summary>Has the letters of its prices rasterised, once, so that no key waits for its digit.</summary>
    public void PrewarmFonts()
    {
        if (fontsPrewarmed) return;
        fontsPrewarmed = true;
        foreach (var label in Limits.Append(displayText).Append(basePriceText)) label.Prewarm(PrewarmCharset);
    }

    /// <summary>Shows what is being sold, with an empty display.</summary>
    public void Setup(float basePrice, string? productName, Sprite? productIcon)
    {
        displayBasePrice = basePrice;
        foreach (var limit in Limits)
        {
            limit.Text = "";
            limit.Object.SetActive(false);
        }

        productText.Text = string.IsNullOrWhiteSpace(productName) ? "Item" : productName.Trim();
        basePriceText.Text = $"{basePrice:F2}";
        productIconImage.Sprite = productIcon;
        productIconImage.Object.SetActive(productIcon is not null);
        ResetNumpad();
    }

    public void ResetNumpad()
    {
        currentInput = "";
        Show(originalTextColor);
    }

    public bool IsExactListedPrice(float value) =>
        Maths.RoundToInt(value * 100) == Maths.RoundToInt(displayBasePrice * 100);

    /// <summary>Appends a digit; any other key, such as the decimal point, changes nothing.</summary>
    public void OnNumberPress(string digit)
    {
        if (digit is [>= '0' and <= '9'] && currentInput.Length < MostDigits) Edit(currentInput + digit);
        Click(digit);
    }

    /// <summary>Takes the last digit back.</summary>
    public void OnClearPress()
    {
        if (currentInput.Length > 0) Edit(currentInput[..^1]);
        Click("clear");
    }

    /// <summary>Takes all digits back.</summary>
    public void OnCancelPress()
    {
        Edit("");
        Click("cancel");
    }

    public void OnEnterPress()
    {
        Click("enter");
        if (currentInput.Length == 0) return;
        if (!IsExactListedPrice(Amount))
        {
            Flash();
            return;
        }
        OnAccepted?.Invoke(Amount);
        Object.SetActive(false);
    }

    protected override void OnCreate() => originalTextColor = displayText.Color;

    protected override void OnEnable() => ResetNumpad();

    protected override void Step()
    {
        foreach (char typed in Input.Typed)
            if (char.IsAsciiDigit(typed))
                OnNumberPress($"{typed}");
        if (Input.WasPressed(Key.Backspace)) OnClearPress();

        // Enter presses what has the focus, and a click on a key has taken that away.
        if (Screens.Focused is null) Screens.Focus(keyEnter);
    }

    void Edit(string digits)
    {
        currentInput = digits;
        Show(IsExactListedPrice(Amount) ? Right : Wrong);
    }

    void Show(Color color)
    {
        flashing?.Kill();
        (displayText.Text, displayText.Color) = (Entry, color);
    }

    void Click(string key)
    {
        ESoundType.DigitalClick3.Play();
        KeyPressed?.Invoke(key);
    }

    void Flash()
    {
        Show(Wrong);
        flashing = Tween.Value(this, Wrong, originalTextColor, FlashSeconds, color => displayText.Color = color)
            .Eased(Ease.OutQuad).Looped(2 * Flashes, Looping.BackAndForth);
    }
}
