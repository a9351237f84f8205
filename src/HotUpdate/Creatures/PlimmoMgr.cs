using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

/// <summary>Lets some of a room's creatures move to other places from time to time, at the same moment for everybody who looks.</summary>
public class PlimmoMgr : Singleton<PlimmoMgr>
{
    const float SecondsAway = 1;
    const double LongestRequest = 30;

    double m_waitMsgBack = double.MinValue;
    PlimmoSeedMsg counted;
    DateTimeOffset until;
    Routine m_PlimmoSeedRoutine;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>Once a frame, while one looks around in a room.</summary>
    public void UpdatePlimmoSeed()
    {
        if (Store is not { _plimmoSeedMsg: { } seed } store)
            return;
        // By the clock: the program may have slept.
        var now = Time.Clock.GetUtcNow();
        if (counted != seed)
            (counted, until) = (seed, now.AddMilliseconds(seed.expire));
        seed.expire = (int)(until - now).TotalMilliseconds;
        // An answer that never comes doesn't end it all.
        if (seed.expire > 0 || store.GetPlimmoInfoCount() == 0 || Time.UnscaledNow - m_waitMsgBack < LongestRequest)
            return;
        m_waitMsgBack = Time.UnscaledNow;
        NetManager.Instance.RoomNet.GetPlimmoSeed(store.SpaceId, RefreshPlimmoSeed);
    }

    /// <summary>The draws still come from the seed before, for everybody.</summary>
    public void RefreshPlimmoSeed(PlimmoSeedMsg seed)
    {
        m_waitMsgBack = double.MinValue;
        if (Store is not { RoomInfo: RoomInfoNew { PlimmoInfos: { } creatures } } store)
            return;
        var last = creatures.FindAll(c => c.isRandomPos);
        RoomUtil.PickNeedRandomPlimmo(creatures);
        var moving = CurAndLastPlimmo(creatures.FindAll(c => c.isRandomPos), last);
        foreach (var creature in moving)
            DeletePlimmoEntityView(creature.object_id);
        m_PlimmoSeedRoutine?.Stop();
        m_PlimmoSeedRoutine = CoroutineUtility.StartCoroutine(DelayedReappearPlimmos(moving, store.SpaceId));
    }

    static List<PlimmoInfo> CurAndLastPlimmo(List<PlimmoInfo> now, List<PlimmoInfo> last) => [.. now, .. last.Except(now)];

    /// <summary>The creature is gone at once; what one sees vanish is a copy.</summary>
    public void DeletePlimmoEntityView(string id)
    {
        if (RoomMgr.Instance.ECSRoomWorld?.GetCPlimmoView(id, Store.SpaceId)?.Go is not { } shown || shown.Transform.ChildCount == 0)
            return;
        var copy = new SceneObject("leaving creature", shown.Transform.Parent);
        copy.Transform.Place(shown.Transform.Position, shown.Transform.Rotation);
        var body = EngineObject.Instantiate(shown.Transform.GetChild(0).SceneObject, copy.Transform);
        body.GetOrAdd<BeanAnimationController>().InitWithCallback(BeanManager.AniState.Disappear, () => EngineObject.Destroy(copy));
        Timers.After(SecondsAway, () => EngineObject.Destroy(copy));
        RoomUtil.DestroyPlimmoByObjectId(id, false);
    }

    IEnumerator DelayedReappearPlimmos(List<PlimmoInfo> creatures, string spaceId)
    {
        yield return new WaitSeconds(SecondsAway);
        // The room may have been left, or built anew.
        if (Store.SpaceId != spaceId)
            yield break;
        foreach (var creature in creatures)
        {
            if (Store.GetPlimmoInfo(creature.object_id) != creature)
                continue;
            RoomUtil.NewRandomPlacePlimmo(creature, spaceId, false);
            if (RoomMgr.Instance.ECSRoomWorld.GetCPlimmoData(creature.object_id, spaceId) is { } data)
                data.isPlayAudio = true;
        }
    }
}
