/*
 * Leaves the drawing to SnapshotModule and waits for its answer. OnPrepare queues the request and
 * returns at once; the callback fills _imageSavePath, and OnTake waits for that before it hands
 * out the path.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using CreatePoiSpace;

/// <summary>A picture of a single thing, for a place that is being made.</summary>
public class CreatePoiSpaceSnapshotTask : SnapshotTaskBase
{
    const long Priority = 100;

    /// <summary>
    /// Null while the answer is awaited, empty when the picture failed, otherwise its path.
    /// </summary>
    string _imageSavePath;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "CreatePoiSpace";

    public override Task OnPrepare()
    {
        _imageSavePath = null;
        var life = Life;
        // A picture that comes late belongs to a request that is over.
        var mine = new SnapshotPoiSpaceCreateTask((string)InputParam?["assetId"],
            life.Guard<(bool Success, string Path)>(taken => _imageSavePath = taken.Success ? taken.Path : ""));
        // Registered before the request is queued, so that a run that ends early also takes its
        // request back.
        life.OnEnd(() => SnapshotModule.Instance.CancelTask(mine));
        SnapshotModule.Instance.AppendTask(mine, Priority);
        return Task.CompletedTask;
    }

    public override async Task OnTake()
    {
        var output = OutputParam;
        await SnapshotUtility.Until(() => _imageSavePath != null, CancellationTokenSource.Token);
        if (_imageSavePath == "")
            throw new InvalidOperationException("there is no picture of " + (string)InputParam?["assetId"]);
        output.Value = new Dictionary<string, object> { ["space_image"] = _imageSavePath };
    }
}
