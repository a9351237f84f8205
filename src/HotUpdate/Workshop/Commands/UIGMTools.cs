/*
 * Makes one command window on demand and keeps it across scene loads. Listen sets up an object
 * that watches the key; Toggle creates the window if there is none and turns its visibility round.
 * CreateRouter fills it with a row of buttons and a Router over five pages. While it shows, the
 * lifetime in shown holds its answer to Back, and hiding ends that.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

/// <summary>The window of commands, over every page. With the workshop, F4 shows and hides it.</summary>
public class UIGMTools : Behaviour
{
    const Key Switch = Key.F4;

    public static UIGMTools instance;

    static UIGMTools() => TestReset.Register(static () => instance = null);

    Router _router;
    bool isShow;
    Lifetime shown;

    /// <summary>Waits for its key. The window itself is made when it is first asked for.</summary>
    public static void Listen()
    {
        if (!Runtime.HasWorkshop)
            return;
        // An object of its own, because the window's is inactive while hidden and may not exist
        // yet.
        var key = new SceneObject(nameof(UIGMTools) + " key");
        key.KeepAcrossLoads();
        key.Add<Listener>();
    }

    static void Toggle()
    {
        if (instance == null)
            Create();
        instance.Show(!instance.isShow);
    }

    /// <summary>Hidden at first.</summary>
    public static void Create()
    {
        var window = ToolFrame.Create(null, null, null);
        window.SceneObject.Name = nameof(UIGMTools);
        window.SceneObject.KeepAcrossLoads();
        // Set before the router exists, since a page may read instance while it is built, as
        // LeversPage does.
        instance = window.SceneObject.Add<UIGMTools>();
        instance.CreateRouter(window);
        // Agrees with isShow, which starts false, so the first Show(true) takes effect.
        window.SceneObject.SetActive(false);
    }

    public bool IsShow() => isShow;

    public void Show(bool shows)
    {
        if (isShow == shows)
            return;
        isShow = shows;
        SceneObject.SetActive(shows);
        // Ended before a new one begins, so no earlier Back handler is left over.
        shown?.End();
        if (shows)
            this.Life.Instead(ref shown).Back(Close, isFirst: true);
    }

    bool Close()
    {
        Show(false);
        return true;
    }

    void CreateRouter(ToolFrame window)
    {
        List<RoutePage> pages =
        [
            new() { Name = "Run", Component = new CommandsPage() },
            new() { Name = "Options", Component = new OptionsPage() },
            new() { Name = "Levers", Component = new LeversPage() },
            new() { Name = "Tuning", Component = new TuningPage() },
            new() { Name = "State", Component = new StatePage() },
        ];
        // The buttons read _router when pressed, so they may be made before it is assigned.
        window.Panel.Buttons([("Back", () => _ = _router.Back()), .. pages.Select(p => (p.Name, (Action)(() => _ = Go(p.Name)))), ("Close", () => Show(false))]);
        // Needed before the next line, as the Router looks for a RouterView when constructed.
        window.Divide(100).SceneObject.Add<RouterView>();
        _router = new Router(window.Transform, pages);
        _ = Go(pages[0].Name);
    }

    /// <summary>
    /// Push would log an error for the page that already shows.
    /// </summary>
    Task Go(string name) => _router.Current == name ? Task.CompletedTask : _router.Push(name);

    sealed class Listener : Behaviour
    {
        void Update()
        {
            if (Input.IsPressed(Switch))
                Toggle();
        }
    }
}
