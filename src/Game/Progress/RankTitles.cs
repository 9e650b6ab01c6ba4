namespace Sunmerra.Progress;

/// <summary>The ranks of a cabin career, lowest first.</summary>
public enum RankTitles
{
    Trainee = 0,
    Rookie = 1,
    Junior = 2,
    Regular = 3,
    Senior = 4,
    AssistantChiC = 5,
    SecondChiC = 6,
    ChiefInCharge = 7,
    Purser = 8,
    SeniorPurser = 9,
    CabinServiceDirector = 10,
    InflightManager = 11,
}
