namespace Engine;

/// <summary>
/// A kind of file that content refers to by name: a model, an image, a sound. Each is read once in the process, on any
/// thread, and shared by all worlds, so it must neither change nor touch a world.
/// </summary>
public interface IContentFile<TSelf> where TSelf : class, IContentFile<TSelf>
{
    /// <summary>Its folder under content/, such as "models".</summary>
    static abstract string Folder { get; }

    /// <summary>Its file ending with the dot, such as ".glb".</summary>
    static abstract string Extension { get; }

    static abstract TSelf Read(string name, string path);
}
