using Tervani;

namespace Tests;

/// <summary>Changes which types the framework finds in this world. Use it before the boot.</summary>
static class Discovery
{
    static TypeCatalog Catalog
    {
        get => Surroundings.Current.Types;
        set => Surroundings.Current.Types = value;
    }

    extension(ReflectionUtility)
    {
        public static void Discover(params Type[] types) =>
            Catalog = Catalog.Discovering([.. Catalog.Discovered, .. types]);

        public static void Ignore(Func<Type, bool> isIgnored) =>
            Catalog = Catalog.Discovering(Catalog.Discovered.Where(type => !isIgnored(type)));
    }
}
