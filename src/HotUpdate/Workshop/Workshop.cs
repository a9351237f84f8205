using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using System.Reflection;

/// <summary>A list of all benches, and the one that is open.</summary>
public class Workshop : Behaviour
{
    const float Farthest = -50;

    static Workshop open;

    static Workshop() => TestReset.Register(static () => open = null);

    Action leave;
    ToolFrame list, frame;

    /// <summary>Null while the list shows.</summary>
    public Bench Bench { get; private set; }

    /// <summary>Somebody came for one bench: the way back leads out, not to the list.</summary>
    bool isDirect;

    /// <summary>Every class that derives from <see cref="global::Bench"/>, by name.</summary>
    public static IEnumerable<Type> Benches() =>
        typeof(Bench).Assembly.GetTypes().Where(static t => t.IsSubclassOf(typeof(Bench)) && !t.IsAbstract).OrderBy(static t => t.Name, StringComparer.OrdinalIgnoreCase);

    /// <summary>From anywhere: in the workshop that is open, else on a page of its own.</summary>
    public static void Show(string name)
    {
        if (open != null)
            open.Start(name);
        else
            NAModuleMgr.Instance.PushModule("[Workshop]", new { scene = name });
    }

    public static Workshop Open(Action leave)
    {
        var workshop = new SceneObject("[Workshop]").Add<Workshop>();
        // Behind benches that show nothing but a canvas.
        var behind = new SceneObject("Behind", workshop.Transform).Add<Camera>();
        (behind.Depth, behind.CullingMask, behind.Background, behind.PostProcessing, behind.Shadows) = (Farthest, 0, BenchStage.Backdrop, false, false);
        workshop.leave = leave;
        return open = workshop;
    }

    /// <summary>Opens the bench of that name in place of what was there.</summary>
    public void Start(string name)
    {
        if (Benches().FirstOrDefault(t => t.Name == name) is { } type)
            Start(type);
        else
            YLog.Error("There is no bench " + name);
        isDirect = Bench != null && list == null;
    }

    void Start(Type type)
    {
        End();
        if (list != null)
            list.SceneObject.SetActive(false);
        frame = ToolFrame.Create(type.Name, Transform, () => Back());
        Bench = (Bench)new SceneObject(type.Name, Transform).Add(type);
        Bench.Begin(frame);
    }

    void End()
    {
        if (Bench != null)
            EngineObject.Destroy(Bench.SceneObject);
        if (frame != null)
            EngineObject.Destroy(frame.SceneObject);
        (Bench, frame) = (null, null);
    }

    /// <summary>From a bench to the list; false when there is nothing left to close.</summary>
    public bool Back()
    {
        if (Bench == null || isDirect)
        {
            leave();
            return true;
        }
        End();
        list.SceneObject.SetActive(true);
        return true;
    }

    void Start()
    {
        if (Bench == null)
            ShowList();
    }

    void ShowList()
    {
        list = ToolFrame.Create("Workshop", Transform, leave);
        list.FillsWindow = true;
        foreach (var type in Benches())
            list.Panel.Button(type.Name, () => Start(type), type.GetCustomAttribute<DescriptionAttribute>()?.Description ?? "");
    }
}
