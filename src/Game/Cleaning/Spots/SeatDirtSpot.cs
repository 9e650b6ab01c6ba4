namespace Sunmerra.Cleaning;

/// <summary>A stain and some litter on a seat.</summary>
public sealed class SeatDirtSpot : DirtSpot;
