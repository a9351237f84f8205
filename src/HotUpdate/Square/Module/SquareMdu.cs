/*
 * Owns one square's life. Init builds the node manager, model, display, net and controller groups,
 * then starts them; Dispose takes them down and drops the references. In between, OnPause and
 * OnResume switch the parts off and on, and MduRunning is the gate: while it is false, Update and
 * OnForeground do nothing. Init has to run first, since the groups are null until then.
 */
using HotUpdate.Application.NAModuleManage;

/// <summary>One square, with all that belongs to it. Several may exist at the same time.</summary>
public class SquareMdu(string uniqueId, SquareMduType mduType)
{
    const string CameraPath = "MapSquare/Camera";

    SkinGamePrefab _root;

    public string UniqueId { get; } = uniqueId;
    public SquareMduType MduType { get; } = mduType;

    public SquareBaseBusinessNodeManager BusinessNodeManager;
    public SquareControllerGroup ControllerGroup;

    public SquareModel Model { get; private set; }
    public SquareDisplayGroup SquareDisplayGroup { get; private set; }
    public SquareNetGroup SquareNetGroup { get; private set; }

    /// <summary>Between resume and pause.</summary>
    public bool MduRunning { get; set; }

    /// <summary>
    /// Asked from the cluster manager by id at the first read and then kept; a lookup that gave
    /// null is tried again at the next read.
    /// </summary>
    public SkinGamePrefab Root => _root == null ? _root = SquareClusterMgr.Instance.GetSquareRootById(UniqueId) : _root;

    public Camera Camera => Root.Transform.Find(CameraPath)?.Get<Camera>();
    public Transform ItemRootRootTrans => Root.Transform.FindDeep(SquareConstant.SquareItemRootObjectName);
    public Transform WeatherEnvRootRootTrans => Root.Transform.FindDeep(SquareConstant.SquareWeatherEnvRootObjectName);

    /// <summary>
    /// All groups are constructed before the first one is initialised, so a group's Init can
    /// already reach the others through this object.
    /// </summary>
    public void Init(MapSquareDataModel data)
    {
        BusinessNodeManager = SquareBaseBusinessNodeManager.Of(this);
        Model = new(this, data);
        SquareDisplayGroup = new(this);
        SquareNetGroup = new(this);
        ControllerGroup = new(this);
        BusinessNodeManager.OnStackPopToEmpty += LeavePage;
        Model.Init();
        SquareDisplayGroup.Init();
        SquareNetGroup.Init();
        ControllerGroup.Init();
        // Registered early, but Update returns at once until MduRunning is set in the last step,
        // so no frame reaches a half-started square.
        life.EachFrame(Update);
        BusinessNodeManager.Start();
        Root.Show();
        // Resumes the groups only. The current node has just been started, so it needs no OnResume
        // of its own here.
        Resume();
        MduRunning = true;
    }

    static void LeavePage() => NAModuleMgr.Instance.PopModule(null);

    void Resume()
    {
        Model?.OnResume();
        SquareDisplayGroup?.OnResume();
        SquareNetGroup?.OnResume();
        ControllerGroup?.OnResume();
    }

    public void OnPause()
    {
        if (!MduRunning)
            return;
        // Cleared before the parts are paused, so a second OnPause that comes meanwhile ends at
        // the check above. OnResume sets it last instead, so its parts still see false while they
        // resume.
        MduRunning = false;
        BusinessNodeManager?.GetCurrentNode()?.OnPause();
        Model?.OnPause();
        SquareDisplayGroup?.OnPause();
        SquareNetGroup?.OnPause();
        ControllerGroup?.OnPause();
        Root.Alive()?.Hide();
    }

    public void OnResume()
    {
        if (MduRunning)
            return;
        Root.Alive()?.Show();
        Resume();
        // A controller may have led to another screen by now, which runs already.
        if (BusinessNodeManager?.GetCurrentNode() is { } node && node.GetCurrentState() != BusinessNodeState.Running)
            node.OnResume();
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
        MduRunning = true;
    }

    /// <summary>The whole program came back to the front.</summary>
    public void OnForeground()
    {
        if (!MduRunning)
            return;
        BusinessNodeManager?.GetCurrentNode()?.OnForeground();
        ControllerGroup?.SquareGroundCtrl?.OnForeground();
    }

    public void Update()
    {
        if (!MduRunning)
            return;
        BusinessNodeManager?.OnUpdate();
        ControllerGroup?.OnUpdate();
        SquareDisplayGroup?.OnUpdate();
    }

    readonly Lifetime life = new();

    public void Dispose()
    {
        life.End();
        BusinessNodeManager?.Clear();
        Model?.Dispose();
        SquareDisplayGroup?.Dispose();
        SquareNetGroup?.OnDispose();
        ControllerGroup?.OnDispose();
        (BusinessNodeManager, ControllerGroup, Model, SquareDisplayGroup, SquareNetGroup) = (null, null, null, null, null);
    }
}
