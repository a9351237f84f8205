/*
 * Covers a 3D scene with a curtain until the scene has something to show. Build hangs the curtain,
 * Shown starts the longest wait, Progress moves the bar, and SceneShown takes the curtain away.
 * The curtain field is the shared state: it is null before Build and after SceneShown, and
 * Progress and SceneShown do nothing then.
 */
using System;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A page of the 3D part. A curtain hangs before it until there is something to see.</summary>
public class ScenePage : Page
{
    const float LongestWait = 12;
    readonly Label words = new("", Theme.Body, Theme.Quiet, Align.Centre, 2);
    readonly View bar = new() { Height = 6, Corner = 3, Fill = Theme.Coral, Across = Align.Start, Width = 0 };
    View curtain;

    /// <summary>The scene's own way out is no button.</summary>
    protected bool keepsBack;

    public ScenePage(string title, string scene, JToken data = null)
    {
        Title = title.Length > 0 ? title : Titles.Of(scene);
        Scene = scene;
        SceneData = data ?? new JObject();
    }

    public string Title { get; }

    /// <summary>The scene has a way out of its own.</summary>
    public bool ClosesItself { get; init; }

    public override bool Opaque => curtain != null;

    protected override View Build()
    {
        words.Text = Title.Length > 0 ? Title : Say.Of("phone_one_moment");
        curtain = new View { Name = "Curtain", Solid = true, Springy = false, Fill = Theme.Mix(Theme.Blush, Theme.Paper, 0.5f), FillBelow = Theme.Blush }.Add(
            new Stack { Gap = 6, Across = Align.Centre, Down = Align.Centre }.Add(
                new Spinner(46), words,
                new View { Name = "Progress", Width = 140, Height = 6, Corner = 3, Fill = SKColors.White, Across = Align.Centre, Margin = (0, 10), Visible = false }.Add(bar)));
        var page = new View { Name = Scene }.Add(curtain);
        if (ClosesItself) (keepsBack ? page : curtain).Add(Header.Corner(() => Screen.Back()));
        return page;
    }

    public override void Shown()
    {
        if (curtain != null) Screen.Display.Motion.After(curtain, "wait", LongestWait, SceneShown);
    }

    /// <summary>
    /// Takes percent from 0 to 100 and clamps it, so 50 gives a width of 70 on the track of 140 and
    /// 130 still gives 140. Empty text leaves the earlier words.
    /// </summary>
    public void Progress(float percent, string text)
    {
        if (curtain == null) return;
        bar.Parent.Visible = true;
        bar.Width = 140 * Math.Clamp(percent / 100, 0, 1);
        if (text.Length > 0) words.Text = text;
        bar.Relayout();
    }

    /// <summary>
    /// Clearing the field first makes this run once, whichever comes first, the scene or the timer
    /// from Shown. Opaque turns false at once, while the old curtain is still to fade.
    /// </summary>
    public override void SceneShown()
    {
        if (curtain is not { } before) return;
        curtain = null;
        before.Enabled = false;
        Screen.WhenStill(() => Screen.Display.Motion.Ease(before, "fade", 1, o => before.Opacity = o, 0, 0.3f, before.RemoveSelf, 0.05f));
        Screen.SettleAfterCurtain();
    }
}
