namespace Sunmerra.Progress;

/// <summary>The employers. Saves hold the numbers, and the settings of older builds the names.</summary>
public enum AirlineCompanies
{
    NortheasternAirlines = 0,
    DCAirlines = 1,
    CalifornianAirways = 2,
    SouthernAirways = 3,
    WesternAirlines = 4,
    EasternAirline = 5,
    NorthAmerican = 6,
    GulfAirlines = 7,
    SudAmericana = 8,
    ParadiseAirlines = 9,
    Europa = 10,
    Continental = 11,
    AlArabia = 12,
    PanAfrican = 13,
    Asiatic = 14,
    Global = 15,
}
