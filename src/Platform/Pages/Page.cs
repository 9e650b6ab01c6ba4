namespace Platform.Pages;

/// <summary>A screen of somebody outside the game. It lies above every scene and outlives them all.</summary>
public abstract class Page : Component
{
    /// <summary>Shows the template that is called like the class.</summary>
    /// <param name="pausesGame">Whether all else stands still until the page is closed.</param>
    public static T Open<T>(bool pausesGame) where T : Page
    {
        var page = Content.Template(typeof(T).Name).Spawn<T>();
        page.Object.KeepAcrossScenes();
        if (pausesGame) page.WhileEnabled.Add(World.Current.Suspend(except: page.Object));
        return page;
    }

    /// <summary>Takes the page away at once, so that nothing on it can be pressed a second time.</summary>
    public void Close()
    {
        Object.SetActive(false);
        Object.Destroy();
    }
}
