/*
 * Holds one boat page together: its model, network, controllers, screen nodes, boats and camera.
 * The object is shared and outlives the page, while Init builds the page's own parts anew and
 * Dispose lets them go. In between, Update drives controllers and nodes each frame for as long as
 * MduRunning is set, and Pause and Resume switch that flag along with the scene and the open
 * panels. The world must be open before Init, which looks for the camera below its root.
 */
using System.Collections.Generic;
using HotUpdate.Application.Module.Floating.MVC.Model;

/// <summary>Strangers who meet on boats: one page from its opening to its end.</summary>
public class FloatingMdu
{
    const string CameraPath = "FloatingSceneRoot/Camera";

    static FloatingMdu _instance;

    Lifetime life = new();

    /// <summary>Panels that another page hides until this one is back.</summary>
    List<UIBasePanel> covered = [];

    static FloatingMdu() => TestReset.Register(static () => _instance = null);

    public FloatingCtrlGroup FloatingCtrlGroup { get; internal set; }
    public FloatingNet FloatingNet { get; private set; }
    public FloatingBusinessNodeManager BusinessNodeManager { get; private set; }
    public FloatingBoatMgr FloatingBoatMgr { get; internal set; }

    /// <summary>Null when the page is closed.</summary>
    public FloatingModel Model { get; private set; }
    public Camera Camera { get; internal set; }
    public bool MduRunning { get; private set; }

    /// <summary>The talk that is on; null while there is none.</summary>
    public FloatingChatRoomSubNode ChatRoom => (BusinessNodeManager?.GetCurrentNode() as FloatingRoomNode)?.SubBusinessNodeManager?.GetCurrentNode() as FloatingChatRoomSubNode;

    public SceneObject FloatingRoot => Game.FloatingWorld.FloatingRoot;

    public static FloatingMdu GetInstance() => _instance ??= new();

    public void Init()
    {
        // Dispose has ended the former one, and the instance may be opened again.
        life = new();
        (Model, FloatingNet) = (new(), new(this));
        // Assigned before the controllers' Init, where they already look for one another.
        FloatingCtrlGroup = new(this);
        BusinessNodeManager = new(this) { OnStackPopToEmpty = static () => NAModuleMgr.Instance.PopModule(null) };
        FloatingBoatMgr = FloatingBoatMgr.GetInstance();
        Camera = FloatingRoot.Transform.Find(CameraPath)?.Get<Camera>();
        // Has to precede the controllers' Init: FloatingInputCtrl asks there for the boats'
        // parents and keeps them.
        FloatingBoatMgr.Init(new() { World = Game.FloatingWorld });
        FloatingCtrlGroup.Init();
        life.EachFrame(Update);
        life.Back(() => MduRunning && UIManager.Instance.BackGesture());
        BusinessNodeManager.Start();
        MduRunning = true;
    }

    void Update()
    {
        if (!MduRunning)
            return;
        FloatingCtrlGroup.OnUpdate();
        BusinessNodeManager.OnUpdate();
    }

    public void Pause()
    {
        if (!MduRunning)
            return;
        // Also guards the list below: a second Pause would find the panels already hidden and
        // replace the list with an empty one, and Resume would bring none back.
        MduRunning = false;
        FloatingCtrlGroup?.OnPause();
        FloatingRoot.Alive()?.SetActive(false);
        // Panels that were hidden before stay out of the list, so Resume doesn't open them.
        covered = UIManager.Instance.UIStack.FindAll(static panel => panel is IModulePanel && panel != null && panel.SceneObject.ActiveSelf);
        covered.ForEach(static panel => panel.SceneObject.SetActive(false));
    }

    public void Resume()
    {
        if (MduRunning)
            return;
        FloatingCtrlGroup?.OnResume();
        MduRunning = true;
        FloatingRoot.Alive()?.SetActive(true);
        // A panel may have been destroyed while the page was covered; Alive lets such a one be
        // skipped.
        covered.ForEach(static panel => panel.Alive()?.SceneObject.SetActive(true));
        covered = [];
    }

    /// <summary>The screens end while all that they use is still there.</summary>
    public void Dispose()
    {
        MduRunning = false;
        life.End();
        // Nodes go first, then controllers, then the network, so that a closing screen can still
        // call the other two. The fields are emptied after that.
        BusinessNodeManager?.Clear();
        FloatingCtrlGroup?.OnDispose();
        FloatingNet?.OnDispose();
        (FloatingCtrlGroup, FloatingNet, Model) = (null, null, null);
    }
}
