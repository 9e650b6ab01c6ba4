namespace Tervani;

// Texts that name something of one of the facade's optional services; an editor offers that service's names.

public sealed class DataContainerSelectorAttribute : SelectorAttribute;

public sealed class DataContainerUniqueDataIdentifierSelectorAttribute : SelectorAttribute;

public sealed class PropertySelectorAttribute : SelectorAttribute;

public sealed class LanguageSelectorAttribute : SelectorAttribute;

public sealed class LocaleSelectorAttribute : SelectorAttribute;

public sealed class LocalizedStringIdentifierSelectorAttribute : SelectorAttribute;

public sealed class StateSelectorAttribute : SelectorAttribute;

public sealed class SubStateSelectorAttribute : SelectorAttribute;

public sealed class BannerSelectorAttribute : SelectorAttribute;

public sealed class InterstitialSelectorAttribute : SelectorAttribute;

public sealed class VideoSelectorAttribute : SelectorAttribute;
