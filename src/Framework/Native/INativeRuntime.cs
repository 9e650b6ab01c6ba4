namespace Tervani.Native;

/// <summary>What a platform supplies behind <see cref="Phone"/>.</summary>
public interface INativeRuntime
{
    IDeviceFacts Facts { get; }

    /// <inheritdoc cref="Phone.Class"/>
    INativeObject Open(string className);

    /// <inheritdoc cref="Phone.New"/>
    INativeObject Create(string className, object?[] arguments);
}
