using System.Globalization;

namespace Tervani.Revenue;

/// <summary>Reads remote values, which are all text, and may not have come at all.</summary>
static class RemoteText
{
    extension(IReadOnlyDictionary<string, string>? values)
    {
        public bool Has(string key) => values?.ContainsKey(key) == true;

        /// <summary>Whether a key holds this word, in any case.</summary>
        public bool Says(string key, string word) =>
            word.Equals(values?.GetValueOrDefault(key), StringComparison.OrdinalIgnoreCase);

        /// <summary>The pieces between the commas.</summary>
        public string[] ListAt(string key) => values?.GetValueOrDefault(key)
            ?.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [];
    }

    /// <summary>Null for what is no finite number.</summary>
    public static double? ToNumber(string? text) =>
        double.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number
            : null;
}
