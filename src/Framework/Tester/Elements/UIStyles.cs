/*
 * Gives the overlay's elements shared names for style classes, and colours for use from code. The
 * compiler does not compare these strings with the style sheet, so a renamed class must be changed
 * in both. Some classes are not listed here: LogFoldout and ProgressBar write a few of theirs as
 * literals.
 */
namespace Tervani.Tester;

/// <summary>The overlay's colours, and the classes that the style sheet in <c>content/tester</c> defines.</summary>
public static class UIStyles
{
    public const string ConfirmButton = "confirm-button", CancelButton = "cancel-button";
    public const string OnClass = "onButton", OffClass = "offButton";
    public const string OutputPanel = "output-panel", ConsoleLine = "consoleLine", StatusText = "warning";
    public const string ValueBoxClass = "valueBox", ValueDescriptionClass = "valueDescription";
    /// <summary>
    /// ValueCopyClass styles the Clear button of LogFoldout as well as the copy button of ValueBox,
    /// so a change to it shows in both.
    /// </summary>
    public const string ValueTextClass = "valueText", ValueCopyClass = "valueCopy", DimText = "dimText";
    public const string ToggleClass = "toggleNested", DropdownFieldClass = "dropdownField";
    public const string SliderClass = "sliderValue", SliderLabelClass = "sliderLabel";
    public const string SliderValueClass = "sliderValueLabel";
    public const string RowClass = "rowClass", RoundedBox = "roundedBox";
    public const string StatusBoxInactive = "boolStatusBox", StatusBoxActive = "boolStatusBoxActive";
    public const string LogRow = "logRow", LogLabel = "logLabel", LogContent = "logContent";
    public const string ToolbarFoldout = "foldout-toolbar", SubFoldout = "sub-foldout";

    /// <summary>The smallest text that can still be read in a small window.</summary>
    public const string SmallText = "tester-small";

    /// <summary>The grey of the overlay's background.</summary>
    public const float BaseBgLuma = 0.14f;

    internal const string Button = "tester-button", Column = "tester-column", Pairs = "tester-pairs";
    /// <summary>
    /// ElementExtensions.Insert sets this on a child that enters a row without a width of its own,
    /// and takes it off when the child moves into a column.
    /// </summary>
    internal const string RowShare = "spacer";

    public static readonly Color WarningColor = new(1, 1, 0);
    public static readonly Color ErrorColor = new(1, 0.2f, 0.4f);
    /// <summary>
    /// Must stay below ErrorColor: static fields are initialised in textual order, and above it
    /// this would copy a colour not yet set.
    /// </summary>
    public static readonly Color ExceptionColor = ErrorColor;
    public static readonly Color NormalColor = Color.White;
    public static readonly Color DimColor = new(0.7f, 0.7f, 0.7f, 0.7f);
}
