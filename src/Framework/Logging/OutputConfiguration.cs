/*
 * Prepares a configuration's category rules once, so that a lookup is one walk over a sorted
 * array. The constructor skips rules without a category, puts names with more dots first and keeps
 * one rule for each name.
 */
namespace Tervani.FilteredLogger;

/// <summary>A configuration in the logger's list, with its output and its rules, the most specific first.</summary>
sealed class OutputConfiguration
{
    readonly CategoryConfig[] sortedCategories;

    public OutputConfiguration(ILoggerOutputConfig config, ILoggerOutput? output)
    {
        (Config, Output) = (config, output);
        // The sort is stable and groups keep their order, so the earlier of two rules with the
        // same name wins. "A.B.C", with two dots, comes before "A.B" with one.
        var byName = (config.Categories ?? []).Where(rule => rule?.category is not null)
            .OrderByDescending(rule => rule.category.Count('.')).GroupBy(rule => rule.category).ToList();
        sortedCategories = [.. byName.Select(rules => rules.First())];
        DuplicateCategories = [.. byName.Where(rules => rules.Count() > 1).Select(rules => rules.Key)];
    }

    public ILoggerOutputConfig Config { get; }

    public ILoggerOutput? Output { get; }

    public IReadOnlyList<string> DuplicateCategories { get; }

    public bool HasRules => sortedCategories.Length > 0;

    public CategoryConfig? RuleFor(string[] categories) =>
        Array.Find(sortedCategories, rule => categories.Contains(rule.category));

    public string DescribeDuplicates() =>
        $"Output config '{Config.GetType()}' contains duplicate categories:\n{string.Join('\n', DuplicateCategories)}\n"
        + "First found category will be used and duplicates will be removed. Remove duplicates from config to get "
        + "rid of this warning.";
}
