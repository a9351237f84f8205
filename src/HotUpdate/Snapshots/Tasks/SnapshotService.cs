/*
 * Passes requests for pictures on to SnapshotTaskManager, which picks the task by the action's
 * name and runs it. The host comes in through two native service names that share one handler,
 * while our own features call the typed methods, which build the same kind of request. Both get a
 * result whose Value holds the answer or whose Error tells what went wrong.
 */
using System;
using System.Collections;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>Pictures for the host, and for features of our own.</summary>
public class SnapshotService : Singleton<SnapshotService>
{
    const string ServiceName = "SnapshotService", StickerServiceName = "DollStickerService";

    static SnapshotTaskManager Tasks => SnapshotTaskManager.Instance;

    public void Init()
    {
        // The actions are registered first, so that a request finds its task as soon as the
        // services are open.
        Tasks.Init();
        InitEvents();
    }

    public void InitEvents()
    {
        NativeManager.AddNativeService(ServiceName, OnSnapshotService);
        NativeManager.AddNativeService(StickerServiceName, OnSnapshotService);
    }

    public void RemoveService()
    {
        NativeManager.RemoveNativeService(ServiceName);
        NativeManager.RemoveNativeService(StickerServiceName);
    }

    IEnumerator OnSnapshotService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // The coroutine looks at the task once a frame, so the host's request stays open until the
        // run is over.
        var run = Tasks.StartSnapshotTask(request, result);
        while (!run.IsCompleted)
            yield return null;
        // The task is complete here, so this doesn't block. It rethrows what escaped the manager,
        // which puts the errors of a run into the result instead.
        run.GetAwaiter().GetResult();
    }

    /// <summary>
    /// The member names of param become the JSON keys the task reads, so renaming one changes the
    /// request. What is given as value, such as a progress delegate, travels in the result and
    /// reaches the task as OutputParam.
    /// </summary>
    static Task<ServiceBusCaller.Result> Start(string action, object param = null, object value = null) =>
        Tasks.StartSnapshotTask(new() { action = action, param = param == null ? null : JObject.FromObject(param) },
            new() { Value = value });

    /// <param name="dressUp">A <see cref="DT_DressUp"/> with the <see cref="SnapshotRequestBean"/> that names the pictures.</param>
    public Task<ServiceBusCaller.Result> StartSnapshotDressUp(object dressUp) => Start("SnapshotDressUp", value: dressUp);

    public Task<ServiceBusCaller.Result> StartSnapshotToyCard() => Start("SnapshotToyCard");

    /// <summary>
    /// The manager's own limit of 25 counted seconds holds for this run too, whatever timeOut says.
    /// </summary>
    public Task<ServiceBusCaller.Result> StartSnapshotSequenceFrames(string assetId, int frameRate, Action<float, string> onProgress,
        float timeOut) =>
        Start("SnapshotSequenceFrames", new { assetId, frameRate, timeOut }, onProgress);

    public Task<ServiceBusCaller.Result> StartSnapshotIntimacyDoubleAvatar(string otherUid, string assetId) =>
        Start("CoupleSnapshot", new { otherUid, assetId });

    /// <summary>
    /// Also true when the current task has another action, as there is nothing to cancel then.
    /// </summary>
    public bool TryCancelSnapshotTask(string action) => Tasks.TryCancelSnapshotTask(action);
    /// <summary>
    /// On false, task may still hold the current task of another action, so go by the return value.
    /// </summary>
    public bool TryGetSnapshotTaskOnRunning(string action, out SnapshotTaskBase task) =>
        Tasks.TryGetSnapshotTaskOnRunning(action, out task);
    public bool TryGetSnapshotTaskOnRunning(Type type, out SnapshotTaskBase task) => Tasks.TryGetSnapshotTaskOnRunning(type, out task);
    public bool TryGetSnapshotTaskOnRunning<T>(out T task) where T : SnapshotTaskBase => Tasks.TryGetSnapshotTaskOnRunning(out task);
}
