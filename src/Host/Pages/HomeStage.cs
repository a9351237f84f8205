using System;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>
/// The user's living avatar on the home page: the 3D part draws it, between the phone's landscape and the phone's buttons.
/// Until it stands there, and while other pages come and go, a picture takes its place.
/// </summary>
sealed class HomeStage(HomePage page, Scenery scenery, Picture figure, View still)
{
    const string Service = "IntimateHomePageService", SpaceEvent = "XEventHomePageSpace";

    /// <summary>From the avatar's first frame on it is certain to be drawn.</summary>
    const float FirstPicture = 0.25f;

    /// <summary>As long as the page that comes is still sliding.</summary>
    const float SlideSeconds = 0.6f;

    /// <summary>How far hair rises above the head, and the feet stand above the picture's edge, as parts of its height.</summary>
    const float AboveHead = 0.03f, BelowFeet = 0.01f;

    /// <summary>As a part of the picture's height, from above, and of the window's width.</summary>
    const float Face = 0.25f, FaceWidth = 0.03f;

    /// <summary>Nobody may stand in the middle.</summary>
    const float LongestPicture = 1.5f;

    readonly Scenery vista = new() { Name = "Vista", Down = Align.Start };
    readonly View mist = new() { Name = "Mist" };
    View behind;
    bool isWaiting;

    /// <summary>What the window shows where the avatar's face will be; below 0 nobody yet. Comes from the thread that draws.</summary>
    volatile float light;

    PhoneScreen Screen => page.Screen;
    Motion Motion => Screen.Display.Motion;

    public bool IsLiving { get; private set; }

    /// <summary>The avatar has the whole window.</summary>
    public bool IsWide { get; private set; }

    public Action<bool> WideChanged;

    /// <summary>The avatar stands there.</summary>
    public Action Lives;

    /// <summary>Its scene begins as soon as it is known whose.</summary>
    public void Open()
    {
        if (Places.HomeScene is not { } home || Screen.Guest == null || Screen.MyId == "" || Screen.Top != page || Screen.Containers.IsOpen(page.Container)) return;
        var data = home.Data?.DeepClone() as JObject ?? [];
        data["Space"] = Space();
        page.Begin(home.Scene, data);
    }

    /// <summary>Where the picture stands, for the avatar to stand there too, also while the page still slides in.</summary>
    JObject Space()
    {
        Screen.Display.Layout();
        // The picture itself may not have been taken yet.
        var (box, window) = (figure.Margin.Inside(figure.Parent.OnScreen(figure.Parent.Bounds)), Screen.Display.Points);
        if (window.Height < 1) return null;
        return new JObject
        {
            ["top"] = (box.Top + box.Height * AboveHead) / window.Height, ["ground"] = (box.Bottom - box.Height * BelowFeet) / window.Height, ["middle"] = (box.MidX - page.View.X) / window.Width,
        };
    }

    /// <summary>A page out of sight has no measures.</summary>
    public void Fit()
    {
        if (page.View.Visible && Screen.Containers.IsOpen(page.Container)) Screen.Tell(SpaceEvent, Space());
    }

    /// <summary>The 3D part has something to show as soon as somebody stands there.</summary>
    public async void Ready()
    {
        if (isWaiting || IsLiving) return;
        Fit();
        isWaiting = true;
        await Screen.Guest.Call(Service, "BirthAnimatorAction", new JObject());
        isWaiting = false;
        Screen.Display.Post(() => Motion.After(this, "live", FirstPicture, Live));
    }

    void Live()
    {
        if (IsLiving || Screen.Top != page) return;
        IsLiving = true;
        if (behind == null)
            Screen.Display.Under.Root.Add(behind = new View { Name = "Behind", Fill = Theme.Paper }.Add(vista, mist));
        behind.Visible = true;
        Follow();
        Screen.Reveal(page);
        Screen.SettleAfterCurtain();
        Lives?.Invoke();
        Uncover();
    }

    /// <summary>The picture goes when the avatar is seen: at a start its first frame takes a while, and nobody would stand there.</summary>
    void Uncover()
    {
        var (box, window) = (figure.Margin.Inside(figure.Parent.OnScreen(figure.Parent.Bounds)), Screen.Display.Points);
        var face = SKRect.Create(box.MidX / window.Width - FaceWidth / 2, (box.Top + box.Height * Face) / window.Height, FaceWidth, 0);
        var waited = 0f;
        light = -1;
        Motion.Each(still, "fade", passed =>
        {
            waited += passed;
            if (Screen.SceneLight != null && light < 0 && waited < LongestPicture)
            {
                Screen.SceneLight(face, found => light = found);
                return true;
            }
            Motion.Ease(still, "fade", still.Opacity, o => still.Opacity = figure.Opacity = o, 0, 0.3f, () => still.Visible = false);
            return false;
        });
    }

    /// <summary>The landscape behind is the page's own, and goes on below it.</summary>
    public void Follow()
    {
        if (behind == null) return;
        (vista.Hour, vista.Horizon, vista.Height) = (scenery.Hour, scenery.Height, Screen.Display.Points.Height);
        mist.Padding = default;
        mist.Clear();
        mist.Add(new Stack().Add(
            new View { Height = scenery.Height * Scenery.ClearPart },
            new View { Height = scenery.Height * (1 - Scenery.ClearPart), Fill = Theme.Paper.WithAlpha(1), FillBelow = Theme.Paper },
            new View { Grow = 1, Fill = Theme.Paper, Margin = (0, -1, 0, 0) }));
        vista.Repaint();
        behind.Relayout();
    }

    /// <summary>The page is covered: the 3D part rests.</summary>
    public void Leave()
    {
        Motion.Stop(this, "live");
        if (!IsLiving) return;
        Screen.HoldsScene = true;
        Motion.After(this, "leave", SlideSeconds, Rest);
    }

    void Rest()
    {
        Screen.HoldsScene = IsLiving = false;
        behind.Visible = false;
        Motion.Stop(still, "fade");
        still.Visible = true;
        still.Opacity = figure.Opacity = 1;
        Widen(false);
    }

    public void Return()
    {
        if (!Motion.Runs(this, "leave")) return;
        Motion.Stop(this, "leave");
        Screen.HoldsScene = false;
        Widen(false);
    }

    /// <summary>A tap gives the avatar all of the window. Before it stands there, the 3D part only tries again what has failed.</summary>
    public async void Ask()
    {
        if (Screen.Guest == null || !Screen.Containers.IsOpen(page.Container)) return;
        var isThere = IsLiving;
        var reply = await Screen.Guest.Call(Service, "Half2FullScreenAction", new JObject { ["EnterModel"] = isThere ? 1 : 0 });
        if (isThere && reply?["result"] is { Type: JTokenType.Boolean } agreed && (bool)agreed) Screen.Display.Post(() => Widen(IsLiving && Screen.Top == page));
    }

    public void Widen(bool isWide)
    {
        if (IsWide == isWide) return;
        IsWide = isWide;
        Motion.Ease(mist, "fade", mist.Opacity, o => mist.Opacity = o, isWide ? 0 : 1, 0.4f);
        WideChanged?.Invoke(isWide);
    }

    public void Close() => behind?.RemoveSelf();
}
