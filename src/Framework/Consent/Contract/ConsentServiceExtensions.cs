namespace Tervani.Consent;

public static class ConsentServiceExtensions
{
    /// <summary>The first decision of a type; without any, one that is undecided.</summary>
    public static Consent FirstOf(this IConsentService consents, ConsentType type) =>
        consents.GetConsents(type).FirstOrDefault();
}
