using Engine.Interface;
using Engine.Picture;
using Engine.Sound;
using Tervani;

namespace Platform.Pages;

/// <summary>The publisher's games side by side. Those that the player has are marked.</summary>
public sealed class MoreGamesPage : Page
{
    [Authored] Template tile = null!;

    [Child] Label heading = null!;
    [Child] SceneObject games = null!;

    Action? whenClosed;

    public void Show(Source source, Action<string> clicked, Action closed)
    {
        WhileAlive.Add(Mixer.Hold());
        (heading.Text, whenClosed) = (source.Title, closed);
        foreach (var game in source.Games)
        {
            var view = tile.Spawn(games);
            view.Name = game.Title;
            view.FindDeep("Title")!.Require<Label>().Text = game.Title;
            view.FindDeep("Slogan")!.Require<Label>().Text = game.Slogan;
            view.FindDeep("Installed")!.SetActive(source.Installed.Split(", ").Contains(game.Id));
            view.Require<Button>().Clicked.Add(() => clicked(game.Id));

            var icon = view.FindDeep("Icon")!.Require<Image>();
            Core.Assets?.LoadTemporaryTexture(game.Icon, version: 1, request => Put(request.LoadedTexture, icon));
        }
    }

    /// <summary>Closes the page as the player does.</summary>
    public void Dismiss()
    {
        Close();
        whenClosed?.Invoke();
    }

    static void Put(Texture? picture, Image icon)
    {
        if (picture is not null && icon.IsAlive()) icon.Sprite = new Sprite(picture);
    }

    /// <summary>What the downloaded page says; <c>Installed</c> holds the ids that the app has filled in.</summary>
    public sealed record Source(string Title, string Installed, List<Listing> Games);

    public sealed record Listing(string Id, string Title, string Slogan, string Icon);
}
