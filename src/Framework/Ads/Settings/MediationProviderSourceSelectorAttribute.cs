namespace Tervani.Ads;

/// <summary>Tells an editor that a text names one of the mediation sources.</summary>
public sealed class MediationProviderSourceSelectorAttribute : TypeSelectorAttribute
{
    public MediationProviderSourceSelectorAttribute() =>
        (BaseType, ShortenTypeNames, AllowEmpty) = (typeof(IMediationProviderSource), true, true);
}
