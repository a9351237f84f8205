/*
 * Makes one picture of a catalogue item for the SnapshotModule queue. OnStart loads a small scene,
 * waits for the item, fits the camera to it and saves the image; IsDone then lets the module call
 * OnFinish, which reports to the callback. Each object is good for one picture, since IsDone is
 * never set back.
 */
using System;
using System.Threading.Tasks;

namespace CreatePoiSpace;

/// <summary>Photographs a thing of the catalogue in a corner of its own.</summary>
public class SnapshotPoiSpaceCreateTask(string itemAssetId, Action<(bool Success, string Path)> callback) : ISnapshotTask
{
    public const string ResName = "Assets/GameRes/Prefab/Scene/sc_snapshot_PoiSpaceCreate.prefab";

    /// <summary>Seconds for the thing to arrive, so that those behind it get their turn.</summary>
    const float Patience = 15;

    bool _resultSuccess;
    string _imageSavePath;

    public bool IsDone { get; private set; }

    /// <summary>
    /// Nobody awaits this, so errors have to end here. IsDone is set in the finally block because
    /// the queue would stand still without it.
    /// </summary>
    public async void OnStart()
    {
        SkinGamePrefab scene = null;
        try
        {
            scene = await SnapshotUtility.LoadEnvironment<SkinGamePrefab>(ResName);
            await Take(scene.Transform);
        }
        catch (Exception e)
        {
            YLog.Error("SnapshotPoiSpaceCreateTask => " + e);
        }
        finally
        {
            // The scene goes before IsDone is set, since the module may start the next task in the
            // same frame in which it sees that.
            SnapshotUtility.UnLoadEnvironment(scene, null);
            IsDone = true;
        }
    }

    async Task Take(Transform scene)
    {
        var camera = scene.FindDeep("POISpaceCamera").Get<Camera>();
        camera.Environment = SkinAPoseSnapshot.Surroundings;
        var item = AssetUtility.InstantiateUniByAssetId(itemAssetId);
        var timeOut = Time.UnscaledNow + Patience;
        while (!item.IsCompleted && Time.UnscaledNow < timeOut)
            await Loop.NextFrame();
        if (!item.IsCompleted)
        {
            // An item that comes too late has no owner any more, so it is destroyed on arrival.
            // The continuation doesn't run for a load that failed.
            _ = item.ContinueWith(static late => EngineObject.Destroy(late.Result),
                TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously);
            throw new TimeoutException($"{itemAssetId} didn't arrive");
        }
        var thing = await item;
        if (thing == null)
            throw new ArgumentException("there is no " + itemAssetId);
        thing.Transform.PutBelow(scene.FindDeep("POISpaceItemRoot"));
        Utility.SetLayer(thing, "Snapshot", true);
        await Loop.NextFrame();
        Frame(camera, thing);
        var request = new ImageRequest { Width = 1024, Height = 1024, SaveImgName = $"POISpaceCreate_{TimeUtility.GetTimeStamp()}",
            IsTransparent = true, JpgQuality = 100, isNeedCutting = false };
        // Reached last, so any earlier error leaves false and a null path for the callback. The
        // path is read before the picture is disposed at the end of the method.
        using var picture = await SnapshotUtility.SnapshotInTime(camera, request);
        (_resultSuccess, _imageSavePath) = (true, picture.SavePath);
    }

    /// <summary>A lamp fills the picture as a sofa does.</summary>
    static void Frame(Camera camera, SceneObject thing)
    {
        GameUtility.RecalculateBounds(thing, out var box);
        // An item with next to no extent leaves the camera as the scene has it, rather than
        // zooming in to nothing.
        if (box.Size.Length() < .01f)
            return;
        var middle = thing.Transform.Position + box.Center;
        // Half the box's diagonal: a box of 3 by 4 by 12 has a diagonal of 13 and gives a size of
        // 6.5. The camera then stands 10 units back from the middle along its own view.
        camera.OrthographicSize = box.Size.Length() / 2;
        camera.Transform.Position = middle - camera.Transform.Forward * 10;
    }

    public void OnFinish() => callback?.Invoke((_resultSuccess, _imageSavePath));

    /// <summary>It always comes to its end.</summary>
    public bool TryCancel() => false;
}
