using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>Where the box of meals goes.</summary>
public sealed class FoodHoldableRelease : ReleaseAreaGrid;

/// <summary>Where the box of napkins goes.</summary>
public sealed class NapkinRelease : ReleaseAreaGrid;

/// <summary>Where the box of water goes.</summary>
public sealed class WaterBoxRelease : ReleaseAreaGrid;

/// <summary>Where the supplies are put down and unpacked.</summary>
public sealed class DeliveryBoxRelease : ReleaseAreaGrid;
