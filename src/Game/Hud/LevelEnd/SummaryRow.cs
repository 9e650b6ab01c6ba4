using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>A row of the level-end screen: an icon, a name and a value that counts up when the row appears.</summary>
public abstract class SummaryRow : LevelEndPart
{
    /// <summary>What the row adds or takes.</summary>
    public int Value { get; protected set; }

    /// <summary>The row's rectangle.</summary>
    [Child(".")] public Element Element { get; private set; } = null!;

    /// <summary>The picture at its left.</summary>
    [Child] protected Image Icon { get; private set; } = null!;

    /// <summary>What it is for.</summary>
    [Child] protected Label Title { get; private set; } = null!;

    /// <summary>The value, as far as it has counted.</summary>
    [Child] protected Label Amount { get; private set; } = null!;

    /// <summary>Hides the row until its turn.</summary>
    public virtual void Hide() => Object.SetActive(false);

    /// <summary>Shows the row and counts its value up.</summary>
    public virtual void Appear(float revealSeconds, float countSeconds)
    {
        Object.SetActive(true);
        Amount.Text = Format(0);
        UIValueTween.AnimateInt(Amount, 0, Value, countSeconds, Format);
    }

    /// <summary>A value as the row writes it.</summary>
    protected abstract string Format(int value);
}

/// <summary>A row of experience; a loss is struck through, and a word says that it was missed, not cancelled.</summary>
public sealed class SatisfactionSummaryItemUI : SummaryRow
{
    [Child] SceneObject divider = null!;
    [Child] SceneObject missed = null!;

    /// <summary>Points with their sign: "+5 XP", "-3 XP".</summary>
    public static string FormatSatisfactionScoreContribution(int value) => $"{value:+0;-0} XP";

    /// <summary>Fills the row in.</summary>
    public void Set(string title, Sprite? icon, int value, bool isLast)
    {
        Value = value;
        divider.SetActive(!isLast);
        missed.SetActive(value < 0);
        (Title.Text, Icon.Sprite) = (Styled(title), icon);
        Icon.SetClass("loss-tile", value < 0);
        Title.SetClass("loss", value < 0);
        Amount.SetClass("loss", value < 0);
    }

    protected override string Format(int value) => Styled(FormatSatisfactionScoreContribution(value));

    string Styled(string text) => Value < 0 ? $"<s>{text}</s>" : text;
}

/// <summary>A row of money; it unfolds as it appears.</summary>
public sealed class EarningSummaryItemUI : SummaryRow
{
    [Child] Image picture = null!;

    /// <summary>Fills the row in; the style classes are those of its background and of its icon's tile.</summary>
    public void Set(string title, Sprite? icon, int value, string rowClass, string tileClass)
    {
        (Title.Text, Icon.Sprite, Value) = (title, icon, value);
        Element.SetClass(rowClass);
        Icon.SetClass(tileClass);
    }

    /// <summary>Shows what was sold; the icon makes room for it.</summary>
    public void ShowGoods(Sprite goods)
    {
        picture.Sprite = goods;
        Icon.SetClass("beside-goods");
    }

    /// <summary>It keeps its room, so that the tip below it stays where it is.</summary>
    public override void Hide() => Unfold(0);

    public override void Appear(float revealSeconds, float countSeconds)
    {
        base.Appear(revealSeconds, countSeconds);
        Count(0, 1, revealSeconds, Unfold);
    }

    /// <summary>Once counted, it is written like the tip below it.</summary>
    protected override string Format(int value) => value == Value ? $"{value:+$0;-$0}" : $"{value:+0;-0}";

    void Unfold(float share) => (Object.LocalScale, Object.Require<Group>().Alpha) = (new Vector3(1, share, 1), share);
}
