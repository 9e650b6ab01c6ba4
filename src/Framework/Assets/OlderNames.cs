using System.Diagnostics.CodeAnalysis;

namespace Tervani;

[Obsolete("AssetsModule is obsolete. Use AssetsService instead.")]
[SuppressMessage("Naming", "CA1715", Justification = "Older code knows it by this name.")]
public interface AssetsModule;

[Obsolete("This type for Assets Config Node is obsolete. Use AssetsConfigNode instead.")]
[FormerlyKnownAs("Tervani.Assets.AssetsConfig")]
public sealed class AssetsConfig : AssetsConfigNode;
