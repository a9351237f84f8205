using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>The panels' root with its real template, and the host's pages.</summary>
public abstract class PageTest : FeatureTest
{
    protected UIManager Panels { get; private set; }

    /// <summary>Starts with further templates by their path, that of panels below the panels' folder.</summary>
    protected void Begin(params (string Path, string Template)[] templates)
    {
        MainThread.Adopt();
        TypeNames.Add(typeof(UIManager).Assembly);
        TypeNames.Add(GetType().Assembly);
        Screen.Resize(540, 1170);
        TestPackage.Open(Folder, templates.ToDictionary(t => t.Path, t => t.Template));
        Panels = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab").Get<UIManager>();
        new SceneObject("[Game loop]").Add<GameLoop>();
        GameNAMgr.InitByReflection();
        GameNAMgr.UnityEngineReady = true;
    }

    /// <summary>Pages become real.</summary>
    protected void HoldComplete()
    {
        Host.Event("EventUnityHoldMsgComplete", null);
        Frame();
    }

    /// <summary>A page call; answers the frames until its reply, one for a reply within the call.</summary>
    protected int Page(string action, string id, string scene = null, string previous = null, string parameters = null)
    {
        string call = Host.Call("UnitySceneStackService", action, new { SceneName = scene, ContainerId = id, PreviousContainerId = previous, Params = parameters });
        for (int frames = 1; ; frames++)
        {
            Frame();
            if (Host.Replies.ContainsKey(call))
                return frames;
            Assert.True(frames < 20, action + " was not answered");
        }
    }

    /// <summary>What the host was told of the pages' steps, shortened to "Entry.Step".</summary>
    protected List<string> Steps() =>
    [
        .. Host.Arrived.Select(a => (string)a["body"]).Where(b => b.Contains("[ModuleEntry LifeCycle]"))
            .Select(b => (string)JObject.Parse(b)["params"]["params"]["info"])
            .Select(i => i.Split("]-[")[1].Split("]:") is [var step, var entry] ? $"{entry.Split(' ')[0].Replace("ModuleEntry", "")}.{step}" : i),
    ];

    sealed class GameLoop : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
    }
}
