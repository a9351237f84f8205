/*
 * Holds the state of the status page and switches its scene on and off. One StatusPostMdu is
 * reused: Init gives it a new model, net and controller for each visit and opens the panel. Pause
 * and Resume flip MduRunning together with the scene root, and Dispose drops the visit's objects
 * but keeps the instance.
 */
using System;

/// <summary>What the status page knows until it closes.</summary>
public class StatusPostModel
{
    public EnterStatusPostParams EnterStatusPostParams { get; private set; }
    /// <summary>
    /// StatusPostItem reads both and takes taps only when both are true.
    /// </summary>
    public bool TheAvatarIsCreated, GetTheMenuDataDone;

    public void Init(EnterStatusPostParams parameters) => EnterStatusPostParams = parameters;
}

/// <summary>The status page. One serves all visits.</summary>
public class StatusPostMdu
{
    static StatusPostMdu instance;

    public StatusPostMainCtrl StatusPostMainCtrl { get; private set; }
    public StatusPostNet StatusPostNet { get; private set; }
    public StatusPostModel Model { get; private set; }
    public Transform Quad { get; private set; }
    public Camera Camera { get; private set; }

    /// <summary>Neither covered nor left.</summary>
    public bool MduRunning { get; private set; }

    public SceneObject StatusPostRoot => Game.StatusPostWorld.StatusPostRoot is { } root && root != null ? root.SceneObject : null;

    static StatusPostMdu() => TestReset.Register(() => instance = null);

    public static StatusPostMdu GetInstance() => instance ??= new();

    public void Init(EnterStatusPostParams parameters)
    {
        (Model, StatusPostNet, StatusPostMainCtrl) = (new(), new(), new(this));
        Camera = StatusPostRoot.Alive()?.GetInChildren<Camera>(true);
        Quad = StatusPostRoot.Alive()?.Transform.FindDeep("Quad");
        Model.Init(parameters);
        MduRunning = true;
        // Shown last, since the panel is handed this object and may use its model and controller
        // at once.
        UIManager.Instance.ShowUI(UIType.StatusPostPanel, this);
    }

    public void Pause()
    {
        if (!MduRunning || Model == null)
            return;
        MduRunning = false;
        StatusPostRoot.Alive()?.SetActive(false);
    }

    public void Resume()
    {
        // Model is null after Dispose, so a late Resume can't set a closed page running again.
        if (MduRunning || Model == null)
            return;
        MduRunning = true;
        StatusPostRoot.Alive()?.SetActive(true);
    }

    public void Dispose()
    {
        MduRunning = false;
        (StatusPostMainCtrl, StatusPostNet, Model, Camera, Quad) = (null, null, null, null, null);
    }
}
