using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>The sick bags in their pocket on the wall.</summary>
public sealed class VomitBagObject() : EmergencyStock(ItemType.VomitBags);
