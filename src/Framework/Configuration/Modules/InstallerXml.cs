namespace Tervani;

/// <summary>The shape of the file in which the module installer notes what it has installed.</summary>
public static class InstallerXml
{
    public sealed class InstalledModules
    {
        public Modules? moduleRoot;
    }

    public sealed class Modules
    {
        public Module[] modules = [];
    }

    public sealed class Module
    {
        public string? Id, version, subscriptionStream;
    }
}
