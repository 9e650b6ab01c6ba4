using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>The shop, for the many places that send a player there who is short of gems or coins.</summary>
public interface IShop
{
    /// <summary>The shop of the loaded scenes, open or not.</summary>
    static IShop? Current => World.First<IShop>(includeInactive: true);

    /// <summary>Says why it opens by itself, for long enough to be read over it.</summary>
    static void ExplainMissingGems(string wish, int missing)
    {
        const float seconds = 4;
        ToastManager.Show($"{wish}: {missing} more gem{(missing == 1 ? "" : "s")} needed", Sprite.Named("gem"), seconds);
    }

    /// <summary>Opens it from one of <see cref="Consts.StoreSources"/>.</summary>
    void Open(string source);
}
