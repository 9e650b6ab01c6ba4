namespace Tervani;

/// <summary>The buttons beside each item of a list.</summary>
public enum ListButtons { Swap, Remove, Both, None }

/// <summary>Marks a class that an editor tells of changes to a list.</summary>
public interface IListModificationHandler;

/// <summary>How an editor draws a list.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ListDrawerConfigurationAttribute : Attribute
{
    public bool IncludeElementsCount { get; set; } = true;
    public bool IncludeSearchBar { get; set; } = true;
    public int ItemsPerPage { get; set; } = 5;
    public bool DrawAddButton { get; set; } = true;
    public ListButtons FunctionalButtons { get; set; } = ListButtons.Both;
    public bool EnableFoldout { get; set; } = true;

    /// <summary>An <see cref="IListModificationHandler"/>.</summary>
    public Type? ModificationHandlerType { get; set; }
}
