using Engine.Interface;
using Sunmerra.Cabin;

namespace Sunmerra.Viewers;

/// <summary>For whoever makes things that are carried: puts one after the other into the real player's hands.</summary>
public sealed class HeldThingsViewer : Component
{
    /// <summary>What is taken up like any other thing.</summary>
    [Authored] List<Template> things = [];

    /// <summary>What the player has with her: by name, the parts of the player that are shown together.</summary>
    [Authored] Dictionary<string, List<string>> tools = [];

    [Child] Label caption = null!;

    Scope? shown;
    int index = -1;

    /// <summary>The name of what is held.</summary>
    public string Held => caption.Text;

    static SceneObject Player => ObjectManager.Instance.FirstPersonController!.Object;

    protected override void Step()
    {
        int step = (Input.WasPressed(Key.F3) ? 1 : 0) - (Input.WasPressed(Key.F2) ? 1 : 0);
        if (step == 0) return;

        shown?.Dispose();
        shown = new Scope();
        int count = things.Count + tools.Count;
        index = (index + step + count) % count;
        if (index < things.Count) Take(things[index]);
        else Show(tools.ElementAt(index - things.Count));
    }

    void Take(Template template)
    {
        caption.Text = template.Name;
        var thing = template.Spawn(Player.Position + Player.Forward, Quaternion.Identity).Require<HoldableObject>();
        thing.InitObject();
        Interactor.Instance.TryHoldDirectly(thing);
        shown!.Add(() =>
        {
            Interactor.Instance.ForceClear(thing, triggerRelease: false);
            thing.Object.Destroy();
        });
    }

    void Show(KeyValuePair<string, List<string>> tool)
    {
        caption.Text = tool.Key;
        foreach (var part in tool.Value.Select(path => Player.Find(path)!))
        {
            part.SetActive(true);
            shown!.Add(() => part.SetActive(false));
        }
    }
}
