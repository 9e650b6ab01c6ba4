/*
 * Covers the mailbox from storage to screen: what survives a restart, how broken data and
 * templates are handled, and how letters are opened and deleted. The tests put letters in through
 * the manager and then read either its list or the labels on the tablet. The list runs newest
 * first, whereas the screen moves unread letters ahead of read ones, which the order of presses
 * relies on.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Hub;

public sealed class MailTests
{
    /// <summary>
    /// Looked up at each use, because one test runs two hosts in turn.
    /// </summary>
    static MailManager Mailbox => MailManager.Instance;

    [Fact]
    public void ReadMarksAndDeletionsSurviveARestartAndTheWelcomeComesOnce()
    {
        using var saves = new TemporaryFolder();
        using (GameHost.WithSaves(saves))
        {
            // Subjects may have 25 characters. The one with 26 keeps its first 22 and gets three
            // dots, which makes 25 again.
            foreach (var subject in (string[])["Older", new('x', 25), new('y', 26)])
                Mailbox.SendEmail("Mia", "Office", subject, "Hello");
            // Index 0 is the letter sent last, the one with the shortened subject.
            Mailbox.MarkAsRead(Mailbox.GetAllMails()[0].Id);
            Mailbox.DeleteMail("welcome_mail");
        }

        // The deleted welcome letter must not be sent again by the second start.
        using (GameHost.WithSaves(saves))
            Assert.Equal(
                [(new('x', 25), false), ("Older", false), (new string('y', 22) + "...", true)],
                Mailbox.GetAllMails().Select(mail => (mail.Subject, mail.IsRead)));
    }

    [Fact]
    public void AnUnreadableInboxIsReportedAndStartsEmpty()
    {
        // The JSON breaks off in the middle of a key. The welcome counts as sent, so an empty
        // inbox is not hidden by a new letter.
        using var game = new GameHost("Code", record => (record.MailDataJson, record.WelcomeMailSent) = ("{ \"ma", 1))
            .WaitFor(ESceneType.CodeScene);

        Assert.Empty(Mailbox.GetAllMails());
        game.ExpectError("Failed to load mail data: ");
    }

    [Fact]
    public void TagsWithoutAValueStayAndANameIsNeverExpanded()
    {
        // The player's name is itself a tag here and must stay as typed, while the real role tag
        // becomes Purser. The bonus is empty, so its tag stays, as does the unknown b tag.
        var template = new MailTemplateSO { BodyTemplate = "<Player Name>, <bonus>, <b><companyname>, <Role>" };

        Assert.Equal("<Role>, <bonus>, <b>Air, Purser", template.GetFormattedBody("<Role>", "Purser", "Air", ""));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void TheBadgeWaitsUntilMailIsUnlocked(int flights, bool isShown)
    {
        using var game = Tablet.InHubAfter(flights);

        Assert.Equal(isShown, game.PickUpTablet().IsShown("MailNotificationBadge"));
    }

    [Fact]
    public void ADoubleClickOpensOneLetter()
    {
        using var game = Tablet.InHubAfter(2);
        Mailbox.SendEmail("Mia", "Office", "First", "One");
        Mailbox.SendEmail("Mia", "Office", "Second", "Two");
        var screen = game.PickUpTablet();
        game.Choose("MailButton");

        screen.Press("MailRow");
        // Once the newer letter is read, the unread one takes the top row. This immediate second
        // press would open it, but must be ignored; after half a second the same press works.
        screen.Press("MailRow");
        game.Run(0.5f);
        Assert.Equal(("Two", "1 unread"), (screen.Read("BodyText"), screen.Read("UnreadText")));

        screen.Press("MailRow");
        Assert.Equal("One", screen.Read("BodyText"));
    }

    [Fact]
    public void LettersAreReadAndThrownAwayByKeyboard()
    {
        using var game = Tablet.InHubAfter(2);
        game.Data.SetPlayerName("Tomas");
        Mailbox.SendEmail("Mia", "Bluefinch Air", "First", "One");
        Mailbox.SendEmail("Mia", "Nobody", "Second", "Two");
        var screen = game.PickUpTablet();
        game.ChooseByKeys("MailButton");
        Assert.Equal(("Cabin Crew Office", "2 unread"), (screen.Read("SenderText"), screen.Read("UnreadText")));
        Assert.Equal("Dear Tomas,", screen.Read("RecipientText"));

        game.ChooseByKeys("MailRow");
        // A letter keeps the name it was sent with, although the player has since been renamed.
        Assert.Equal(("Dear Mia,", "Two"), (screen.Read("RecipientText"), screen.Read("BodyText")));
        // The unread letter now leads the list, so Up and Enter reach it.
        Assert.Equal("First", screen.Read("SubjectText"));
        game.Tap(Key.Up);
        game.Tap(Key.Enter);
        Assert.Equal("airlines/bluefinch", screen.Find<Image>("SenderLogoImage").Sprite?.Name);

        game.ChooseByKeys("DeleteButton");
        Assert.Equal(["Second", "Welcome Aboard!"], Mailbox.GetAllMails().Select(mail => mail.Subject));
        // Deleting the open letter leaves none open; no neighbour takes its place.
        Assert.False(screen.IsShown("Letter"));
        game.Tap(Key.Escape);
        game.Run(0.5f);
        Assert.False(screen.IsShown("MailNotificationBadge"));
    }
}
