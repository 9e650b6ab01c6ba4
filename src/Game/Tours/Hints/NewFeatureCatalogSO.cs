using Engine.Interface;
using Sunmerra.Flow;

namespace Sunmerra.Tours;

/// <summary>What is announced at the start of the flight that first brings it.</summary>
public sealed class NewFeatureCatalogSO : Asset
{
    /// <summary>Of several that are due, the first is shown.</summary>
    [Authored] public List<NewFeatureEntry> Features { get; init; } = [];

    /// <summary>One announcement.</summary>
    [Authored]
    public sealed class NewFeatureEntry
    {
        /// <summary>The task that brings it; its minimum level is the flight from which it is due.</summary>
        public BaseTaskSo Task { get; init; } = null!;

        /// <summary>Stored as it is shown; made from the task's name unless given.</summary>
        public string SaveKey
        {
            get => string.IsNullOrWhiteSpace(field) ? $"NewFeature_{Task?.Name}" : field.Trim();
            init;
        } = "";

        /// <summary>Its picture.</summary>
        public Sprite ItemIcon { get; init; } = null!;

        /// <summary>Its name.</summary>
        public string Header { get; init; } = "";

        /// <summary>Stands before the name, or in its place.</summary>
        public Sprite? HeaderSprite { get; init; }

        /// <summary>A line for each new thing of that flight.</summary>
        public string InfoText { get; init; } = "";
    }
}
