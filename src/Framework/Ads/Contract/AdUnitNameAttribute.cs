namespace Tervani.Ads;

/// <summary>Gives a result interface the name under which its format is shown and configured.</summary>
[AttributeUsage(AttributeTargets.Interface)]
public sealed class AdUnitNameAttribute(string adUnitName) : Attribute
{
    public string AdUnitName => adUnitName;
}
