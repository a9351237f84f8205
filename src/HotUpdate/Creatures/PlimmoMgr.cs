using System;
using System.Collections;

/// <summary>Lets a room's creatures move to other places with every hour, at the same moment for everybody who looks.</summary>
public partial class PlimmoMgr : Singleton<PlimmoMgr>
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
        if (Store is not { } store || store.GetPlimmoInfoCount() == 0)
            return;
        // The room's first question is still on its way, or has had no answer.
        if (store._plimmoSeedMsg is not { } seed)
        {
            if (m_waitMsgBack == double.MinValue)
                m_waitMsgBack = Time.UnscaledNow;
        }
        else
        {
            // By the clock: the program may have slept.
            var now = Time.Clock.GetUtcNow();
            if (counted != seed)
                (counted, until, m_waitMsgBack) = (seed, now.AddMilliseconds(seed.expire), double.MinValue);
            seed.expire = (int)(until - now).TotalMilliseconds;
            if (seed.expire > 0)
                return;
        }
        // An answer that never comes doesn't end it all.
        if (Time.UnscaledNow - m_waitMsgBack < LongestRequest)
            return;
        m_waitMsgBack = Time.UnscaledNow;
        NetManager.Instance.RoomNet.GetPlimmoSeed(store.SpaceId, RefreshPlimmoSeed);
    }

    /// <summary>All go, and come back a moment later where somebody sees them who enters now.</summary>
    public void RefreshPlimmoSeed(PlimmoSeedMsg seed)
    {
        m_waitMsgBack = double.MinValue;
        if (Store is not { RoomInfo: RoomInfoNew { PlimmoInfos: { } creatures } } store)
            return;
        foreach (var creature in creatures)
            DeletePlimmoEntityView(creature.object_id);
        m_PlimmoSeedRoutine?.Stop();
        m_PlimmoSeedRoutine = CoroutineUtility.StartCoroutine(DelayedReappearPlimmos(store.SpaceId));
    }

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

    IEnumerator DelayedReappearPlimmos(string spaceId)
    {
        yield return new WaitSeconds(SecondsAway);
        // The room may have been left.
        if (Store.SpaceId == spaceId)
            RoomMgr.Instance.ECSRoomWorld.GetCRoomLoadPlimmo(spaceId)?.Reset();
    }
}
