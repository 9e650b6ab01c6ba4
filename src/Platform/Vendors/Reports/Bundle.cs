/*
 * Each Put method stores its value through the indexer, so a repeated key overwrites the earlier
 * value but keeps its place in the order; the type put in is the type found in Values.
 */
using Platform.Device;

namespace Platform.Vendors;

/// <summary>The phone's map of named values, in which an event's parameters travel.</summary>
[NativeClass("android.os.Bundle")]
public sealed class Bundle : INativeClass
{
    public OrderedDictionary<string, object?> Values { get; } = [];

    public void PutString(string key, string? value) => Values[key] = value;

    public void PutBoolean(string key, bool value) => Values[key] = value;

    public void PutInt(string key, int value) => Values[key] = value;

    public void PutLong(string key, long value) => Values[key] = value;

    public void PutFloat(string key, float value) => Values[key] = value;

    public void PutDouble(string key, double value) => Values[key] = value;
}
