/*
 * Shows or hides a hidden menu when a single press passes through a set series of screen corners.
 * OnCreate keeps the first instance across scenes and turns the authored text into corners. Step
 * clears the tracking when a press begins and, while it is held, feeds the pointer's position to
 * Track, which compares the latest visits with the series. Showing the menu takes the pointer lock
 * and hiding it gives the lock back.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tervani.Remote;

/// <summary>Two hidden buttons for uploading the stored patch. One press that visits some corners shows them.</summary>
public sealed class SecretTestMenu : Component
{
    const float CornerSize = 0.2f;

    /// <summary>The corners to visit: TL, TR, BL and BR, or with U and D for top and bottom.</summary>
    [Authored] string sequence = "BR;BR;BR;BR;BR";

    [Child] SceneObject buttons = null!;
    [Child] Button upload = null!;
    [Child] Button exit = null!;

    readonly List<ScreenCorner> inputSequence = [];
    ScreenCorner[] sequenceArray = [];
    ScreenCorner lastCorner = ScreenCorner.None;

    public void ShowSecretMenu()
    {
        buttons.SetActive(true);
        InputLocks.Take(this, Controls.Pointer);
    }

    public void HideSecretMenu()
    {
        buttons.SetActive(false);
        InputLocks.Release(this);
    }

    protected override void OnCreate()
    {
        if (World.First<SecretTestMenu>(includeInactive: true) is { } first && first != this)
        {
            Object.Destroy();
            return;
        }
        Object.KeepAcrossScenes();
        upload.Clicked.Add(UploadConfigDiffService.UploadIfRunning);
        exit.Clicked.Add(HideSecretMenu);
        sequenceArray = Read(sequence);
    }

    /// <summary>
    /// Gives back the pointer lock too, which a disabled menu would otherwise keep.
    /// </summary>
    protected override void OnDisable() => HideSecretMenu();

    protected override void Step()
    {
        if (Input.Pointer.Phase == PointerPhase.Began) ResetTracking();
        if (Input.Pointer.IsDown && !Input.IsCaptured) Track(Input.Pointer.Position / World.Current.ScreenSize);
    }

    static ScreenCorner[] Read(string text)
    {
        // A closing semicolon is trimmed first, or the split would yield an empty code, which
        // becomes None and spoils the whole sequence.
        var corners = Array.ConvertAll(text.ToUpperInvariant().TrimEnd(';').Split(';'), code => code switch
        {
            "TL" or "UL" => ScreenCorner.TopLeft,
            "TR" or "UR" => ScreenCorner.TopRight,
            "BL" or "DL" => ScreenCorner.BottomLeft,
            "BR" or "DR" => ScreenCorner.BottomRight,
            _ => ScreenCorner.None,
        });
        if (!corners.Contains(ScreenCorner.None)) return corners;

        Log.Error(corners.All(corner => corner == ScreenCorner.None)
            ? "Sequence is empty! You must enter a sequence!"
            : "Sequence is invalid. Not possible to unlock screen with this sequence.");
        return [];
    }

    void Track(Vector2 point)
    {
        var corner = CornerGesture.CornerAt(point, CornerSize);
        if (corner == lastCorner) return;
        // None is remembered as well, so that leaving a corner and returning counts as a second
        // visit.
        lastCorner = corner;
        // An empty sequence must stop here: it would equal the empty tail taken below and toggle
        // the menu at any corner.
        if (corner == ScreenCorner.None || sequenceArray.Length == 0) return;

        inputSequence.Add(corner);
        // Only the tail counts: for TL;TR, the visits BL, TL, TR match.
        if (!inputSequence.TakeLast(sequenceArray.Length).SequenceEqual(sequenceArray)) return;
        if (buttons.IsActiveSelf) HideSecretMenu();
        else ShowSecretMenu();

        // The corner stays the last one, or the press that still rests in it would count as a new visit.
        inputSequence.Clear();
    }

    void ResetTracking()
    {
        inputSequence.Clear();
        lastCorner = ScreenCorner.None;
    }
}
