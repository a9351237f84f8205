using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Host;
using Host.Bridge;
using SkiaSharp;

namespace Desktop;

/// <summary>The window with the phone app and the 3D part in it, and the loop that moves both.</summary>
sealed class PhoneWindow : IDisposable
{
    /// <summary>The phone's own views move so often a second, the scene at its own rate.</summary>
    const int PhoneRate = 60;

    readonly Options options;
    readonly Window window;
    readonly PhoneApp phone;
    readonly InputRouter input;
    readonly LayerPicture under = new(), over = new();
    readonly Report report;
    readonly Walk walk;
    readonly SoundRecord heard;
    readonly DataFolder data;
    readonly PosixSignalRegistration[] signals;

    /// <summary>What the phone app has painted since the window showed it.</summary>
    Engine.Rect changed;
    bool exposed = true, writing, phoneWrites, toldFull;
    int unseen;
    readonly bool isUnseen;
    readonly SettableClock clock = new();
    volatile bool closing;

    // Asked for with every picture.
    readonly Func<SKSurface, SKRectI> paintUnder, paintOver;

    public PhoneWindow(Options options, DataFolder data, string content, ProgramLog log)
    {
        this.options = options;
        report = new(keepsTimes: options.Report != null);
        this.data = data;
        // First of all: who is asked to end while starting ends well, too.
        signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, Close))];
        Runtime.HasWorkshop = options.HasWorkshop;
        Runtime.KeepsQuality = options.Walk != null || options.Report != null;
        Runtime.Begin(Path.Combine(content, "packaged"), Path.Combine(options.Data, "scene"), Temporary(options.Data));
        // The scene begins with them, and the window takes a while.
        _ = Task.Run(static () => Preferences.Has(""));
        // Names this build: other content than the last time makes the start fetch it, newer or older.
        var versions = new[] { "packaged", "server" }.SelectMany(from => Directory.GetFiles(Path.Combine(content, from, "packages"), "*.version").Order());
        Runtime.Version = string.Join('.', versions.Select(File.ReadAllText));
        FontFiles.AddFolder(Path.Combine(content, "fonts"));
        if (options.At is { } at)
            clock.Advance((at - DateTimeOffset.UtcNow).TotalSeconds);
        Time.Clock = clock;
        phone = new PhoneApp(new PhoneOptions
        {
            DataFolder = options.Data,
            ContentFolder = content,
            WorldFolder = Path.Combine(content, "worlds"),
            Clock = clock,
            Microphone = new Microphone(),
            HasWorkshop = options.HasWorkshop,
            AsksWho = options.New || !options.Hidden && options.Walk == null,
        });
        phone.Prepare();
        var modules = Task.Run(LoadModules);
        window = new Window("Kivoro", options.Width, options.Height, options.Hidden);
        Drawing.Begin(window);
        // What is measured must be drawn as for a person.
        isUnseen = options.Hidden && options.Report == null;
        if (isUnseen)
            Drawing.FramesPerPicture = 1000;
        report.Event("window");
        if (options.Sounds != null)
            heard = new(options.Sounds);

        (paintUnder, paintOver) = (phone.PaintUnder, phone.PaintOver);
        input = new InputRouter(phone);
        phone.Resize(window.Width, window.Height);
        phone.Start(HostEndpoint.Deliver, new PhoneSound(content), options.Record);
        if (options.Record != null)
            input.Touched = (x, y) => phone.Core.Note(phone.Covers(x, y) ? phone.Screen.Top.GetType().Name + phone.Screen.Display.NameAt(x, y)
                : phone.Screen.Top.Scene + SceneElements.NameAt(new(x, window.Height - y)));
        EventSystem.Answered += () => phone.Screen.Display.Sounds?.Invoke("tap");
        phone.Screen.Display.Copied = static text => Window.Clipboard = text;
        phone.Screen.Display.Pasting = static () => Window.Clipboard;
        phone.Screen.ScenePlaces = () => SceneElements.Pressable().Select(place => SKRect.Create(place.X, window.Height - place.Y - place.Height, place.Width, place.Height));
        phone.Screen.SceneLight = (place, found) => Drawing.MeasureLight(place.Left, 1 - place.MidY, place.Width, found);
        phone.Screen.SceneTakes = place => SceneElements.IsPressable(new(place.X, window.Height - place.Y));
        phone.Screen.ScenePressed = place =>
        {
            Input.FeedMouse(new(place.X, window.Height - place.Y), true);
            Input.FeedMouse(new(place.X, window.Height - place.Y), false);
        };
        phone.Screen.RestartAsked += Restart;
        phone.Core.GuestEvent += (name, _) => report.Event(name);
        phone.Core.Logged += (line, _) => log.Phone(line);
        phone.Core.GotReady += SpareMemory.Ask;
        HostEndpoint.Receiver = phone.Receive;
        HostEndpoint.Store = new HostStore(phone.Core.Preferences);
        walk = options.Walk == null ? null : new Walk(options.Walk, phone, this);

        Present();
        Listen();
        if (!closing)
            BeginScene(modules.GetAwaiter().GetResult());
    }

    /// <summary>What can be made again goes after a week, as a phone does it.</summary>
    static string Temporary(string data)
    {
        var folder = Directory.CreateDirectory(Path.Combine(data, "temporary"));
        foreach (var file in folder.EnumerateFiles("*", SearchOption.AllDirectories))
            if (file.LastWriteTimeUtc < DateTime.UtcNow.AddDays(-7))
                file.Delete();
        return folder.FullName;
    }

    /// <summary>The 3D part's code is found by name, so it must be loaded before its first scene.</summary>
    internal static Assembly[] LoadModules()
    {
        Assembly[] modules = [typeof(Loop).Assembly, typeof(AppBoot.AppBoot).Assembly, Assembly.Load("HotUpdate")];
        foreach (var module in modules)
            TypeNames.Add(module);
        return modules;
    }

    void BeginScene(Assembly[] modules)
    {
        Loop.Add(FramePhase.Messages, phone.Exchange);
        Runtime.RunHooks(StartPhase.Registration, modules);
        Runtime.RunHooks(StartPhase.ModulesLoaded, modules);
        Runtime.RunHooks(StartPhase.BeforeSplash, modules);
        Runtime.RunHooks(StartPhase.BeforeScene, modules);
        AppBoot.BootScene.Create();
        Runtime.RunHooks(StartPhase.AfterScene, modules);
        report.Event("scene");
    }

    public int Run()
    {
        long last = Stopwatch.GetTimestamp();
        double untilScene = 0, sinceScene = 0;
        while (!closing && !Runtime.QuitAsked)
        {
            long now = Stopwatch.GetTimestamp();
            double passed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            // Else turns and songs on the server would run ahead of the 3D part on a busy computer.
            if (walk != null)
                clock.BeginFrame(Loop.LongestDelta);
            Listen();
            if (walk != null && !walk.Update(passed))
                break;

            // After a halt its motions and waits go on where they were: what the 3D part owes it is still to come.
            long begun = Stopwatch.GetTimestamp();
            phone.Update(Math.Min(passed, 0.1));
            var phoneTime = Stopwatch.GetElapsedTime(begun);
            sinceScene += passed;
            untilScene -= passed;
            if (untilScene <= 0)
            {
                // What loads goes on from frame to frame, and nobody sees these.
                double rate = 1.0 / Math.Clamp(phone.Screen.AwaitsScene ? PhoneRate : Runtime.TargetFrameRate, 5, 240);
                untilScene = Math.Max(untilScene + rate, 0);
                Drawing.ShowsScreen = phone.Screen.SceneVisible;
                Drawing.HoldsScreen = phone.Screen.HoldsScene;
                report.Measure(sinceScene);
                sinceScene = 0;
            }
            begun = Stopwatch.GetTimestamp();
            unseen++;
            if (!window.IsMinimised && (!isUnseen || unseen % PhoneRate == 0))
                Present();
            report.MeasurePhone(phoneTime + Stopwatch.GetElapsedTime(begun));
            FollowWriting();
            WatchDisk();
            WatchPower();
            SpareMemory.Update(phone.Screen.AwaitsScene);

            double spent = Stopwatch.GetElapsedTime(now).TotalSeconds;
            double rest = Math.Min(untilScene, 1.0 / PhoneRate) - spent;
            if (rest > 0)
                Thread.Sleep(Math.Max((int)(rest * 1000), 1));
        }
        int code = walk?.Finish() ?? 0;
        if (options.Report != null)
            report.Write(options.Report);
        return code;
    }

    /// <summary>The program is to start anew, with its content packed afresh: a file of it may be damaged.</summary>
    public bool RestartAsked { get; private set; }

    void Restart()
    {
        // A walk would lose the program that it drives.
        if (walk == null)
            RestartAsked = closing = true;
    }

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        closing = true;
    }

    /// <summary>Tells the person once that what they do can't be kept any more.</summary>
    void WatchDisk()
    {
        if (Time.Frame % 150 != 0 || data.IsFull == toldFull)
            return;
        toldFull = !toldFull;
        if (toldFull)
            phone.TellDiskFull();
    }

    void WatchPower()
    {
        if (Time.Frame % 300 != 0)
            return;
        phone.Core.Battery.Percent = (int)(Power.Battery * 100);
        phone.Core.Battery.IsSaved = Power.IsSaved;
    }

    /// <summary>Paints what has changed in the phone app's views, and brings it into the window unless that can wait.</summary>
    void Present(bool shows = true)
    {
        under.Fit(window.Width, window.Height);
        over.Fit(window.Width, window.Height);
        changed = changed.With(under.Paint(paintUnder)).With(over.Paint(paintOver));
        if (!shows)
            return;
        window.SetGround(under.Corner ?? (uint)Host.Shell.Theme.Paper & 0xffffff);
        if (exposed || changed.Width > 0 || Drawing.IsFresh)
            Drawing.Present(under.Texture, over.Texture, exposed ? null : changed);
        (exposed, changed) = (false, default);
    }

    /// <summary>Moves the time of the phone, its server and the 3D part on.</summary>
    public void Pass(double seconds)
    {
        clock.Advance(seconds);
        Time.Skip(seconds);
    }

    /// <summary>Phone, server, people and 3D part all run this much quicker.</summary>
    public double Speed
    {
        set
        {
            clock.Speed = value;
            Time.Scale = (float)value;
        }
    }

    public int Width => window.Width;
    public int Height => window.Height;

    /// <summary>As somebody does who drags its corner.</summary>
    public void Resize(int width, int height) => window.SetSize(width, height);

    public string PictureFolder => options.Pictures;

    /// <summary>Beside what is heard.</summary>
    public void Note(string what) => heard?.Note(what);

    /// <summary>The report's times begin now.</summary>
    public void MeasureFromHere() => report.Restart();

    /// <summary>The window as a person sees it.</summary>
    public byte[] TakePicture(bool inFullLight = true)
    {
        // Nobody's turn passes meanwhile: on a busy computer it takes seconds.
        double speed = clock.Speed;
        clock.Speed = 0;
        try
        {
            Present(shows: false);
            return Drawing.TakePicture(under.Texture, over.Texture, inFullLight).EncodePng();
        }
        finally
        {
            clock.Speed = speed;
            report.Skip();
        }
    }

    void Listen()
    {
        foreach (var e in window.Poll())
            Take(e);
    }

    public void Take(WindowEvent e)
    {
        switch (e.Kind)
        {
            case WindowEventKind.Resized:
                phone.Resize(window.Width, window.Height);
                break;
            case WindowEventKind.Exposed:
                exposed = true;
                break;
            case WindowEventKind.Minimised:
                phone.WindowHidden();
                Runtime.TellPause(true);
                break;
            case WindowEventKind.Restored:
                Runtime.TellPause(false);
                phone.WindowActive(true);
                break;
            case WindowEventKind.Focused:
                phone.WindowActive(true);
                Runtime.TellFocus(true);
                break;
            case WindowEventKind.Unfocused:
                Input.ReleaseAll();
                phone.WindowActive(false);
                Runtime.TellFocus(false);
                break;
            case WindowEventKind.LowMemory:
                Runtime.TellLowMemory();
                break;
            case WindowEventKind.CloseAsked:
                closing = true;
                break;
            case WindowEventKind.PointerMove:
                Input.Watch(e);
                break;
            default:
                if (e.Kind == WindowEventKind.FingerUp)
                    Note("finger");
                SpareMemory.Disturb();
                input.Take(e);
                break;
        }
    }

    void FollowWriting()
    {
        bool isPhones = phone.Writing(out var caret);
        if (isPhones || Input.TakesText || Input.HearsText)
        {
            // What an input method shows belongs beside the phone app's field, also when the scene has listened before.
            if (!writing || isPhones && !phoneWrites)
                window.StartTextInput(new Rect(caret.Left, caret.Top, caret.Width, caret.Height));
            writing = true;
        }
        else if (writing)
        {
            window.StopTextInput();
            writing = false;
        }
        phoneWrites = isPhones;
    }

    public void Dispose()
    {
        heard?.Dispose();
        Runtime.End();
        phone.Dispose();
        Drawing.End();
        under.Dispose();
        over.Dispose();
        window.Dispose();
        foreach (var signal in signals)
            signal.Dispose();
    }
}
