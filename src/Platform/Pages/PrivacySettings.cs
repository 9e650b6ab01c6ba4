/*
 * Lets the player switch each service of the consent catalogue on or off, and hands the decision
 * to the caller of Show. Show spawns one row per service and keeps the switches in a dictionary
 * that the button handlers share, so they see the state at the moment of the press. Save passes on
 * that state, while cancel and escape pass on null. Both ways run through Finish, which closes the
 * page before it calls back.
 */
using Engine.Interface;
using Platform.Device;
using Platform.Vendors;

namespace Platform.Pages;

/// <summary>What is noted and where, beside one switch for each service.</summary>
public sealed class PrivacySettings : Page
{
    [Authored] Template row = null!;

    [Child] SceneObject services = null!;
    [Child] SceneObject protection = null!;
    [Child] Label journalPlace = null!;
    [Child] Button allOff = null!;
    [Child] Button allOn = null!;
    [Child] Button save = null!;
    [Child] Button cancel = null!;
    [Child(".")] Modal modal = null!;

    /// <param name="answers">How the switches stand at first.</param>
    /// <param name="mayChoose">False for a child, for whom everything stays off.</param>
    /// <param name="closed">Gets the decision for every service, or null if the player left without saving.</param>
    public void Show(Dictionary<string, bool> answers, bool mayChoose, Action<Dictionary<string, bool>?> closed)
    {
        var switches = ConsentCatalogue.Current.Services.ToDictionary(service => service.Id, AddRow);
        // Answers needs an entry for every service in the catalogue, since a missing id throws
        // here; entries for other ids are ignored.
        foreach (var (id, toggle) in switches) (toggle.IsOn, toggle.Interactable) = (answers[id], mayChoose);
        // Cancel stays usable, so that a child can still leave the page.
        allOff.Interactable = allOn.Interactable = save.Interactable = mayChoose;
        protection.SetActive(!mayChoose);
        journalPlace.Text = $"{Journal.FileName}, beside your saved game";

        allOff.Clicked.Add(() => SetAll(false));
        allOn.Clicked.Add(() => SetAll(true));
        save.Clicked.Add(() => Finish(switches.ToDictionary(entry => entry.Key, entry => entry.Value.IsOn)));
        cancel.Clicked.Add(() => Finish(null));
        modal.Escaped.Add(() => Finish(null));

        void SetAll(bool isOn)
        {
            foreach (var toggle in switches.Values) toggle.IsOn = isOn;
        }

        void Finish(Dictionary<string, bool>? chosen)
        {
            Close();
            closed(chosen);
        }
    }

    Switch AddRow(DataService service)
    {
        var made = row.Spawn(services);
        made.Name = service.Id;
        var icon = Part<Image>("Icon");
        icon.Sprite = Sprite.Named(service.Icon);
        icon.SetClass(service.Tile);
        (Part<Label>("Title").Text, Part<Label>("Purpose").Text) = (service.Title, service.Purpose);
        return Part<Switch>("Switch");

        // Searches only inside the row just spawned, so equal part names in other rows do not
        // clash.
        T Part<T>(string name) where T : Component => made.FindDeep(name)!.Require<T>();
    }
}
