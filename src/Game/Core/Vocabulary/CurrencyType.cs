namespace Sunmerra.Core;

/// <summary>Whether a currency is earned freely or sparingly.</summary>
public enum CurrencyType
{
    Soft = 0,
    Hard = 1,
}
