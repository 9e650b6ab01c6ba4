namespace Platform.Device;

/// <summary>Lets the bridge find a class that carries a <see cref="NativeClassAttribute"/>.</summary>
public interface INativeClass;
