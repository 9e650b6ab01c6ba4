using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Makes the button beside it lead to the shop.</summary>
public sealed class ShopButton : Component
{
    /// <summary>One of <see cref="Consts.StoreSources"/>.</summary>
    [Authored] string source = Consts.StoreSources.Unknown;

    [Child(".")] Button button = null!;

    protected override void OnCreate() => button.Clicked.Add(() => IShop.Current?.Open(source));
}
