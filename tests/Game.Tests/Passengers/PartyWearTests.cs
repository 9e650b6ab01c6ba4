/*
 * Dresses one guest for a travel party and checks that party wear is left off where the hair or
 * headscarf of that body would hide it.
 */
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class PartyWearTests
{
    [Theory]
    [InlineData("greta", "WeddingParty", true)]
    [InlineData("lena", "WeddingParty", false)]
    [InlineData("lena", "FootballTeam", true)]
    [InlineData("samira", "FootballTeam", false)]
    public void WhatHairOrAHeadscarfWouldHideIsNotWorn(string body, string party, bool isWorn)
    {
        using var host = new TestHost(("Guest.scene.json", $$"""
            { "Guest": { "Animator": { "table": "Sitter" }, "Figure": { "body": "people/{{body}}" }, "PartyWear": {} } }
            """));
        host.Load("Guest");
        var wear = World.First<PartyWear>()!;

        wear.Join(Content.Asset<TravelParty>(party), isOnTheRight: false);
        wear.PutOn();

        // Color stays null when nothing was put on, so it tells whether the piece is worn.
        Assert.Equal(isWorn, wear.Color is not null);
    }
}
