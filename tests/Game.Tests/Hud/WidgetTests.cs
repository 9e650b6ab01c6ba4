/*
 * Tests the panel animator, the toasts and the counting label on a small probe scene without the
 * rest of the game. The constructor loads the scene, picks out its two panels and stops game time,
 * so panel and toast animations have to run on real time to pass. Tests then step the host by
 * known amounts and compare the state midway and at the end.
 */
using Engine.Interface;
using Sunmerra.Core;

namespace Tests.Hud;

public sealed class WidgetTests : IDisposable
{
    /// <summary>
    /// Popup is stored with a height of 0 and a width of 2; the jelly opening must restore a height
    /// of 1 and keep the width.
    /// </summary>
    readonly TestHost host = new(("Probe.scene.json", """
        {
          "Toasts": { "template": "Toasts" },
          "Fading": { "active": false, "Canvas": {}, "Modal": {}, "PanelOpenCloseAnimator": { "closeButton": "Close" },
            "children": { "Close": { "Button": { "text": "0" } } } },
          "Springing": { "active": false, "Canvas": {},
            "PanelOpenCloseAnimator": { "jelly": true, "popupRoot": "Popup", "closeDuration": 0.1 },
            "children": { "Popup": { "scale": [2, 0, 1], "Element": {} } } }
        }
        """));

    readonly PanelOpenCloseAnimator fading, springing;

    public WidgetTests()
    {
        host.Load("Probe");
        // The panels are inactive at first, so they must be asked for explicitly; the order is
        // that of the scene, Fading before Springing.
        var panels = World.All<PanelOpenCloseAnimator>(includeInactive: true);
        (fading, springing) = (panels[0], panels[1]);
        Clock.Scale = 0;
    }

    IEnumerable<string> Texts => new ScreenDriver(host).Texts;

    public void Dispose() => host.Dispose();

    [Fact]
    public void APanelTakesInputOnlyOnceItIsOpenAndEscapeClosesIt()
    {
        var closings = 0;
        fading.Closed += () => closings++;
        fading.Open();
        host.Run(0.1f);
        // Half the alpha after 0.1 seconds means the panel is midway, so the press on Close below
        // must be ignored.
        Assert.Equal(0.5f, fading.Object.Require<Group>().Alpha, 0.01f);
        new ScreenDriver(host).Press("Close");
        host.Run(0.1f);
        Assert.True(fading.IsOpen);

        host.Tap(Key.Escape);
        Assert.False(fading.IsOpen);
        host.Run(0.2f);
        // A second Close on a closed panel may not raise Closed again, which is why one closing is
        // expected.
        fading.Close();
        host.Run(0.3f);
        Assert.Equal((1, false, Controls.None), (closings, fading.Object.IsActive, InputLocks.Locked));
    }

    [Fact]
    public void AJellySpringsFromAStripPastItsHeightAndCanTurnBackMidway()
    {
        var popup = springing.Object.Find("Popup")!;
        springing.Open();
        // The opening starts as a wide strip: 2 × 1.28 = 2.56 across and 0.04 high.
        Assert.Equal(new Vector3(2 * 1.28f, 0.04f, 1), popup.LocalScale);
        var (frames, tallest) = (0, 0f);
        for (; !springing.IsOpen; frames++, host.Step()) tallest = Math.Max(tallest, popup.LocalScale.Y);
        Assert.Equal((30, new Vector3(2, 1, 1)), (frames, popup.LocalScale));
        Assert.InRange(tallest, 1.15f, 1.2f);

        springing.Close();
        host.Run(0.15f);
        var midway = popup.LocalScale;
        // Reopening has to continue from the present scale; starting again from the strip would
        // make the popup jump.
        springing.Open();
        Assert.Equal(midway, popup.LocalScale);
        Assert.InRange(midway.Y, 0.3f, 0.6f);
    }

    [Fact]
    public void ClosingAllSparesOne()
    {
        fading.Open();
        springing.Open();
        springing.PanelIsClosed.Add(() => Assert.Fail("Only an animated closing raises this."));
        PanelOpenCloseAnimator.CloseAllOpenImmediate(fading);
        host.Run(1);
        Assert.Equal((true, false), (fading.IsOpen, springing.Object.IsActive));
    }

    [Fact]
    public void ToastsComeOneAtATimeWithoutRepeatsEvenAfterOneWasKilled()
    {
        // Ten equal requests give one toast, so Second is already up after 2.6 seconds.
        for (var clicks = 0; clicks < 10; clicks++) ToastManager.Show(ToastManager.ToastPreset.NotEnoughMoney);
        ToastManager.Show("Second", duration: 1);
        ToastManager.Show("Third", duration: 1);
        host.Run(2.4f);
        Assert.Equal(["Not enough money"], Texts);
        host.Run(0.2f);
        Assert.Equal(["Second"], Texts);
        // Destroying the toast skips its normal end, and the queue must still move on to Third.
        World.First<ToastUI>()!.Object.Destroy();
        host.Step(2);
        Assert.Equal(["Third"], Texts);
        host.Run(1.1f);
        Assert.Empty(Texts);
    }

    [Fact]
    public void AToastKeepsBelowTheGuestsUnlessAPanelHidesThem()
    {
        Assert.True(ShownAt() > Screens.Size.Y * 0.8f);
        fading.Open();
        host.Run(0.5f);
        Assert.True(ShownAt() < Screens.Size.Y / 4);
        fading.CloseImmediate();
        host.Step();
        // Here the panel opens while the toast is already up, so the toast has to move rather than
        // just start in the other place.
        Assert.True(ShownAt(fading.Open) < Screens.Size.Y / 4);

        float ShownAt(Action? meanwhile = null)
        {
            ToastManager.Show("Look at whoever asked for it", duration: 0.4f);
            host.Step(2);
            meanwhile?.Invoke();
            host.Step(2);
            var height = World.First<ToastUI>()!.Object.Require<Element>().ScreenCenter.Y;
            host.Run(0.5f);
            return height;
        }
    }

    [Fact]
    public void ACountStopsWhereItIsWhenItsObjectIsDisabled()
    {
        // The constructor stopped the clock; this count is run at normal speed.
        Clock.Scale = 1;
        fading.Open();
        var label = fading.Object.GetInChildren<Label>()!;
        UIValueTween.AnimateInt(label, 0, 100, 1, value => $"${value}", fading.Object, Ease.Linear);
        host.Run(0.5f);
        fading.CloseImmediate();
        host.Run(1);
        // Half of a linear one-second count to 100 is 50, and the further second must add nothing.
        Assert.Equal("$50", label.Text);
    }
}
