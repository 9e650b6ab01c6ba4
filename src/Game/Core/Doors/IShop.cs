namespace Sunmerra.Core;

/// <summary>The shop, for the many places that send a player there who is short of gems or coins.</summary>
public interface IShop
{
    /// <summary>The shop of the loaded scenes, open or not.</summary>
    static IShop? Current => World.First<IShop>(includeInactive: true);

    /// <summary>Opens it from one of <see cref="Consts.StoreSources"/>.</summary>
    void Open(string source);
}
