namespace Sunmerra.Requests;

/// <summary>A fainted pilot got no first aid.</summary>
public readonly record struct PilotFirstAidTaskFailed(PilotNpc? Pilot);
