using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>The first-aid kit on its shelf.</summary>
public sealed class FirstAidKitObject() : EmergencyStock(ItemType.FirstAidKit);

/// <summary>That shelf.</summary>
public sealed class MedkitRelease : ReleaseAreaGrid;
