/*
 * Queues requested sights and plays them in turn. EnterScenery adds to _cache and starts the loop
 * in QueueWaitingForPlayback unless an entry is playing; Play loads the entry's sights, sends the
 * boats on a straight run for as long as the longest lasts, and waits. ExitScenery ends an entry
 * from inside or outside by clearing IsPlaying, which that wait watches. The loop and its waits
 * run on life, which Destroy ends.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Cfg;
using Log = MyDebug<FloatingBoatMgrLogConfig>;

public struct EnterSceneryData
{
    public bool IsSingle;
    public List<FloatingAssetItem> AssetItems;

    /// <summary>What waits for another stage is forgotten.</summary>
    public int CurrentStageID;
}

/// <summary>Sights along the way, one after the other; the boats go straight past them.</summary>
public class SceneryMgr(FloatingBoatMgr boatMgr, Transform parent)
{
    const string EmptyScenery = "empty_scenery";

    readonly Lifetime life = new();
    readonly List<Scenery> _sceneries = [];
    readonly List<EnterSceneryData> _cache = [];

    public FloatingBoatMgr BoatMgr => boatMgr;
    public bool IsPlaying { get; private set; }

    public void EnterScenery(EnterSceneryData data)
    {
        _cache.RemoveAll(waiting => waiting.CurrentStageID != data.CurrentStageID);
        _cache.Add(data);
        if (IsPlaying)
            return;
        if (data.AssetItems is not { Count: > 0 })
            Log.LogError("[EnterScenery]data is null or AssetItems is empty.");
        else
            life.Play(QueueWaitingForPlayback);
    }

    async Task QueueWaitingForPlayback()
    {
        while (_cache.Count > 0)
        {
            var data = _cache[0];
            // Set anew each round, since the end of the last entry cleared it.
            IsPlaying = true;
            await Play(data);
            // Removed by value, not by position: EnterScenery may have dropped this entry for
            // another stage meanwhile, and the first place would then belong to one that waits.
            _cache.Remove(data);
        }
    }

    async Task Play(EnterSceneryData data)
    {
        // Entries queued during play are not checked, so the list can be null here; the duration
        // is then 0 and the wait ends at once.
        foreach (var item in data.AssetItems ?? [])
            await InstantiateSingleScenery(item.asset_id);
        Messenger.Broadcast(MsgType.FloatingEnterScenery, data);
        int duration = GetSceneryDuration();
        float speed = FloatingConf.GetFloatingBoatSpeedScenary();
        boatMgr.SetDollyCartSpeed(speed);
        // Speed 2 and 8000 ms make a run of 16, just what the boats cover in that time.
        boatMgr.MoveForward(speed * duration / 1000);
        // What covers the page holds the sights, too.
        float timer = 0;
        await life.Until(() => !IsPlaying || (timer += boatMgr.IsLive ? Time.Delta : 0) >= duration / 1000f, int.MaxValue);
        // Unless they have come to the shore meanwhile, where they lie still.
        if (boatMgr.dollyCart.Speed == speed)
            boatMgr.SetDollyCartSpeed(FloatingConf.GetFloatingBoatSpeed());
        // After an exit from outside, a second call would broadcast FloatingExitScenery again.
        if (IsPlaying)
            ExitScenery();
    }

    async Task InstantiateSingleScenery(string id)
    {
        if (string.IsNullOrEmpty(id))
        {
            Log.LogError("[InstantiateAllSceneries]assetId is null.");
            return;
        }
        var row = GetSceneryData(id);
        if (row == null)
        {
            Log.LogError("[InstantiateAllSceneries]data is null. assetId:" + id);
            return;
        }
        // Nothing joins _sceneries here, so such a row adds no duration either.
        if (row.Addition == EmptyScenery)
        {
            Log.Log("[InstantiateAllSceneries]EmptyScenery. assetId:" + id);
            return;
        }
        SceneObject made = null;
        bool isAnswered = false;
        FloatingBoatMgr.InstantiateByAssetId(id, parent, E_ResLoadType.Async, sight => (made, isAnswered) = (sight, true));
        // Waits for the answer, not for the object: an answer of null leaves out this sight, and
        // the next one is loaded.
        await life.Until(() => isAnswered, int.MaxValue);
        if (made == null)
            return;
        var scenery = made.Add<Scenery>();
        scenery.Init(this, row);
        _sceneries.Add(scenery);
    }

    public void ExitScenery()
    {
        Messenger.Broadcast(MsgType.FloatingExitScenery);
        if (!IsPlaying)
            return;
        // A sight whose own time ran out is gone but still listed.
        foreach (var sight in _sceneries.Where(s => s != null))
            sight.Destroy();
        _sceneries.Clear();
        IsPlaying = false;
    }

    public FloatingScenaryData GetSceneryData(string assetId) => FloatingConf.GetFloatingSceneryData(assetId);

    /// <summary>Milliseconds.</summary>
    public int GetSceneryDuration() => _sceneries.Select(s => s.Data.PlayDuration).DefaultIfEmpty().Max();

    public void Destroy() => life.End();
}
