using Engine.Interface;
using Engine.Picture;
using Engine.Sound;
using Platform.Device;
using Platform.Publisher;

namespace Platform.Pages;

/// <summary>A promoted game's page in the store, where a click on a house ad leads.</summary>
public sealed class StorePage : Page
{
    [Child] ClipScreen clip = null!;
    [Child] Image icon = null!;
    [Child] Label title = null!;
    [Child] Label genre = null!;
    [Child] Label description = null!;
    [Child] Label review = null!;
    [Child] SceneObject installed = null!;

    public void Show(PromotedGame game)
    {
        // The spot that led here may end underneath, and let go of the game's sound.
        WhileAlive.Add(Mixer.Hold());
        (title.Text, description.Text, review.Text) = (game.Title, game.Description, game.Review);
        genre.Text = string.Format(genre.Text, game.Genre);
        icon.Sprite = new Sprite(Texture.Read(game.Id, game.PathOf("icon.png")));
        installed.SetActive(DeviceProfile.Current.InstalledApps.Contains(game.PackageId));
        clip.Play(game.PathOf("clip.gif"));
    }
}
