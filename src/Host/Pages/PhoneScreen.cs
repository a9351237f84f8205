using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>What a person sees of the phone app: pages, and above them native views, covers, dialogs, toasts and the status bar.</summary>
public sealed partial class PhoneScreen : IPhoneUi
{
    /// <summary>How soon a note has to come to belong to a refusal, in seconds.</summary>
    const float News = 0.5f;

    readonly View pages = new() { Name = "Pages" };
    readonly SceneSpots spots = new();
    readonly View widgets = new() { Name = "Widgets" };
    readonly View covers = new() { Name = "Covers" };
    readonly View popups = new() { Name = "Popups" };
    readonly List<Page> stack = [];
    readonly TypingTray tray;
    readonly Toasts toasts;
    float refused = float.NegativeInfinity;
    bool askingBack;
    bool isSliding, isReady;
    Action still;
    View veil;

    public PhoneScreen(PhoneOptions options)
    {
        Options = options;
        Fonts.Load(options.FontFolder);
        tray = new TypingTray(this);
        toasts = new Toasts();
        Status = new StatusBar(this);
        Display.Under.Root.Add(new Backdrop());
        Display.Over.Root.Add(pages, Status.Haze, spots, widgets, covers, popups, tray, toasts, Status);
        Containers.Failed = id => Display.Post(() => SceneFailed(id));
        Display.FocusChanged += tray.Follow;
        Display.Resized = () =>
        {
            Status.Fit(Display.Points.Height);
            stack.ForEach(page => page.Resized());
            if (inputBar != null) TellInputHeight();
        };
        Display.KeysWalk += () => spots.Find(SceneVisible && Top.Container != null && Top is not HomePage { IsWide: false } ? ScenePlaces?.Invoke() : null, ScenePressed);
        Routes = new RouteTable(this);
        Push(new HomePage());
        Display.Layout();
    }

    public PhoneOptions Options { get; }
    public Display Display { get; } = new();
    public float PixelsPerPoint => Display.PixelsPerPoint;
    public Containers Containers { get; } = new();
    public RouteTable Routes { get; }
    public IGuest Guest { get; private set; }
    public StatusBar Status { get; }

    /// <summary>Who is signed in, as the phone's own pages show it.</summary>
    public Person Me { get; private set; } = new("", "");

    public Page Top => stack[^1];

    public IReadOnlyList<Page> Stack => stack;

    /// <summary>False while the phone's own pages hide the 3D picture: it needn't be drawn then.</summary>
    public bool SceneVisible { get; private set; }

    /// <summary>The 3D part is starting, or its page in front has nothing to show yet.</summary>
    public bool AwaitsScene => Guest == null || !SceneVisible && Containers.IsOpen(Top.Container);

    /// <summary>The 3D picture stays as it is while a page slides over it.</summary>
    public bool HoldsScene { get; internal set; }

    /// <summary>Where the 3D part has something to press now, in window pixels; the keyboard reaches it too.</summary>
    public Func<IEnumerable<SKRect>> ScenePlaces;

    /// <summary>Tells soon, on any thread, how light the 3D picture is in a part of the window, given in shares of it: from 0 to 1, or below 0 where there is nothing of it.</summary>
    public Action<SKRect, Action<float>> SceneLight;

    /// <summary>The keyboard presses a place of the 3D part, in window pixels.</summary>
    public Action<SKPoint> ScenePressed;

    /// <summary>Whether the 3D part shows something to press there, in pixels of the window.</summary>
    public Func<SKPoint, bool> SceneTakes = _ => false;

    /// <summary>The 3D part begins a frame: what it is told now counts in its next picture.</summary>
    public event Action SceneMoving;

    internal void SceneMoves() => SceneMoving?.Invoke();

    public event Action<Person> MeChanged;

    /// <summary>The program is to end and start anew.</summary>
    public event Action RestartAsked;

    /// <summary>Whom things can be shared with.</summary>
    public IReadOnlyList<Friend> Friends = [];

    internal void SettleAfterCurtain()
    {
        if (!Display.Motion.Runs(Top.View, "page")) SettlePages();
        else UpdateScene();
    }

    public void ShowPerson(Person me)
    {
        Me = me;
        MeChanged?.Invoke(me);
    }

    /// <summary>The 3D part listens from now on.</summary>
    public void Connect(IGuest guest)
    {
        Guest = guest;
        Containers.Ready(guest);
        (Top as HomePage)?.Open();
    }

    /// <param name="atOnce">Without a motion.</param>
    public Page Push(Page page, bool atOnce = false)
    {
        var below = stack.Count > 0 ? stack[^1] : null;
        if (below != null) below.Focus = Display.ShowsFocus ? Display.Focus : null;
        Display.SetFocus(null);
        below?.Hidden();
        // Nobody means the old page any more, even while it is still sliding out of sight.
        if (below != null) below.View.Enabled = false;
        page.Screen = this;
        stack.Add(page);
        if (page.Scene != null)
        {
            page.Container = Containers.Open(page.Scene, page.SceneData);
            if (!page.Opaque) Veil();
        }
        else if (page.Opaque) Containers.Pause();
        pages.Add(page.View);
        page.Shown();
        if (below != null && !atOnce) SlideIn(page, below);
        else SettlePages();
        return page;
    }

    public void Close(Page page, JToken result = null)
    {
        var index = stack.IndexOf(page);
        if (index < 1)
        {
            page.Ended.TrySetResult(result);
            return;
        }
        var wasTop = index == stack.Count - 1;
        if (wasTop) Display.SetFocus(null);
        stack.RemoveAt(index);
        var top = stack[^1];
        if (page.Container != null) Containers.Close(page.Container, wasTop && top.Container != null);
        if (wasTop && top.Container != null) Containers.Resume(top.Container);
        if (wasTop && top.Container != null && page.Container != null && !top.Opaque) Veil();
        page.Ended.TrySetResult(result);
        page.Hidden();
        if (wasTop)
        {
            top.View.Enabled = true;
            top.Shown();
            if (top.Focus is { Display: not null } focus && Display.ShowsFocus) Display.SetFocus(focus);
            SlideOut(page, top);
        }
        else pages.Remove(page.View);
    }

    /// <summary>Says everything in another language from now on.</summary>
    public void Speak(string language)
    {
        if (!Say.Speak(language)) return;
        for (var i = 0; i < stack.Count; i++)
        {
            var (old, page) = (stack[i], stack[i].Anew());
            if (page == null) continue;
            (page.Screen, page.Container, stack[i]) = (this, old.Container, page);
            (page.View.Visible, page.View.Enabled) = (old.View.Visible, old.View.Enabled);
            pages.Insert(Place(old.View), page.View);
            old.Hidden();
            pages.Remove(old.View);
            page.Shown();
        }
        UpdateScene();
    }

    /// <summary>Closes everything above the home page.</summary>
    public void GoHome() => GoBack(_ => true);

    /// <summary>Closes the page in front, and those behind it that are meant.</summary>
    internal void GoBack(Predicate<Page> isMeant)
    {
        var last = stack.Count - 1;
        while (last > 1 && isMeant(stack[last - 1])) last--;
        // The 3D part closes its pages from the front only.
        for (var i = stack.Count - 1; i >= last && i > 0; i--)
            if (stack[i].Container is { } container) Containers.Close(container, reveal: false);
        for (var i = stack.Count - 2; i >= last && i > 0; i--) Close(stack[i]);
        if (stack.Count > 1) Close(Top);
    }

    /// <summary>The 3D page in front leaves by itself; what the phone shows over it stays.</summary>
    public Task Pop()
    {
        if (stack.FindLastIndex(page => page.Container != null) is > 0 and var index) Close(stack[index]);
        return Task.CompletedTask;
    }

    /// <summary>Hides the 3D picture while it still shows another page than the one in front.</summary>
    void Veil()
    {
        veil?.RemoveSelf();
        isReady = false;
        veil = Cloth();
        pages.Insert(stack[^1].View.Parent == pages ? Place(stack[^1].View) : pages.Children.Count, veil);
        Display.Motion.After(veil, "wait", 6, Unveil);
    }

    static View Cloth() => new() { Name = "Veil", Fill = Theme.Mix(Theme.Blush, Theme.Paper, 0.5f), FillBelow = Theme.Blush };

    int Place(View view)
    {
        for (var i = 0; i < pages.Children.Count; i++)
            if (pages.Children[i] == view) return i;
        return 0;
    }

    /// <summary>The page's 3D picture can be seen.</summary>
    public void Reveal(Page page)
    {
        if (page == Top) Unveil();
    }

    /// <summary>At once, or when the page has slid into its place.</summary>
    internal void WhenStill(Action then)
    {
        if (isSliding) still += then;
        else then();
    }

    void Stand()
    {
        isSliding = false;
        if (isReady) Unveil();
        var waiting = still;
        still = null;
        waiting?.Invoke();
    }

    void Unveil()
    {
        if (veil is not { } before) return;
        isReady = true;
        if (isSliding) return;
        veil = null;
        Display.Motion.Ease(before, "fade", 1, o => before.Opacity = o, 0, 0.25f, before.RemoveSelf);
    }

    void SlideIn(Page page, Page below)
    {
        Display.Layout();
        var width = Display.Points.Width;
        below.View.Visible = true;
        var cloth = page.Container != null ? veil : null;
        Display.Motion.Spring(page.View, "page", width, Move, 0, 0.38f, done: SettlePages);
        Move(width);
        UpdateScene();

        void Move(float x)
        {
            page.View.X = x;
            if (cloth != null) cloth.X = x;
            below.View.X = below.Opaque ? (x - width) * 0.25f : 0;
            isSliding = x > 3;
            if (isSliding) return;
            Stand();
            // It would stand on the new page's picture.
            if (page is { Container: not null, Opaque: false }) below.View.Visible = false;
        }
    }

    void SlideOut(Page page, Page top)
    {
        Display.Layout();
        var width = Display.Points.Width;
        top.View.Visible = true;
        top.View.X = 0;
        page.View.Enabled = false;
        if (page.Opaque || top.Opaque)
        {
            var cloth = page.Opaque ? null : Cloth();
            if (cloth != null) pages.Insert(Place(page.View), cloth);
            Display.Motion.Spring(page.View, "page", page.View.X, x =>
            {
                page.View.X = x;
                if (cloth != null) cloth.X = x;
                top.View.X = top.Opaque ? Math.Min(0, (x - width) * 0.25f) : 0;
            }, width, 0.34f, done: () =>
            {
                cloth?.RemoveSelf();
                pages.Remove(page.View);
                SettlePages();
            });
        }
        else
        {
            pages.Remove(page.View);
            SettlePages();
        }
        UpdateScene();
    }

    void SettlePages()
    {
        Stand();
        var hidden = false;
        for (var i = stack.Count - 1; i >= 0; i--)
        {
            stack[i].View.Visible = !hidden;
            stack[i].View.X = 0;
            hidden |= stack[i].Opaque || stack[i].Container != null;
        }
        UpdateScene();
    }

    void UpdateScene()
    {
        SceneVisible = false;
        foreach (var view in pages.Children)
            if (view.Visible && stack.Find(p => p.View == view) is { Opaque: false }) SceneVisible = true;
        if (Display.Motion.Runs(Top.View, "page") && stack.Count > 1 && !stack[^2].Opaque) SceneVisible = true;
        Display.Under.Root.Visible = SceneVisible;
        widgets.Visible = !Top.Opaque || Top.Container != null;
        Status.Follow(Top);
    }

    void SceneFailed(string container)
    {
        if (stack.Find(p => p.Container == container) is not { } page) return;
        Toast(Say.Of("phone_page_failed"));
        Close(page);
    }

    /// <summary>The 3D part hasn't said yet whether it uses the back key itself.</summary>
    public bool IsAskingBack => askingBack;

    /// <summary>The back key: closes what is on top, after the 3D part had its chance to use the key.</summary>
    public void Back()
    {
        using var here = Display.Here();
        if (CloseTopPopup() || askingBack) return;
        if (Display.Focus is TextField)
        {
            Display.SetFocus(null);
            return;
        }
        var page = Top;
        if (page.BackFirst()) return;
        if (page.Container == null)
        {
            if (!page.Back() && stack.Count > 1) Close(page);
            return;
        }
        askingBack = true;
        Display.Motion.After(this, "back", 1, () => Answered(false));
        Ask();

        async void Ask() => Answered(await Containers.Back());

        void Answered(bool used)
        {
            if (!askingBack) return;
            askingBack = false;
            Display.Motion.Stop(this, "back");
            if (!used && Top == page && !page.Back()) Close(page);
        }
    }

    public Task<IMessage> Message(string service, string action, ByteString data) => stack.FindLast(page => page.Container != null)?.Message(service, action, data);

    public Task<JToken> OpenPage(string route, JObject parameters) => Routes.Open(route, parameters ?? []);

    public void Toast(string text)
    {
        if (Display.Time - refused < News) Display.Sounds?.Invoke("wrong");
        refused = float.NegativeInfinity;
        toasts.Show(text);
    }

    /// <summary>The server has refused what the person wanted: a note that comes right after it is bad news.</summary>
    public void Refuse() => refused = Display.Time;

    /// <summary>Tells the 3D part something; before it listens there is nobody to tell.</summary>
    internal void Tell(string name, JObject body = null) => Guest?.PostEvent(name, body);

    internal int ToPixels(float points) => (int)MathF.Round(points * Display.PixelsPerPoint);
}
