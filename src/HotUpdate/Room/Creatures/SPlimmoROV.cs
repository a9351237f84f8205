/*
 * Hands the creatures that walk outside to a crowd simulation and steps it with each update. First
 * the crowd learns the room's cubes if they have changed, then Visit gathers the agents not yet
 * taken in. Once their models are there, or the wait has run out, TakeAll adds them in the order
 * of the room's records. That order matters because places are drawn at random and depend on those
 * before. An agent joins alone, in a moving group or in a standing group, and keeps the crowd's
 * number for its removal.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Leads the creatures around the house.</summary>
public class SPlimmoROV : RoomSystemBase
{
    const float LongestWait = 5, LongestPause = .5f;

    readonly BeanRVOManager crowd = new();
    /// <summary>
    /// Holds one update's newcomers only; whoever isn't taken in is gathered again in the next one.
    /// </summary>
    readonly List<(CPlimmoAgent Agent, CPlimmoView View, CPlimmoData Data)> coming = [];
    Action<string, CPlimmoAgent, CPlimmoView, CPlimmoData> visit;
    float waited;

    public SPlimmoROV(WorldBase world) : base(world) => crowd.Init([new(4, 4), new(0, 4), new(0, 0), new(4, 0)]);

    public BeanRVOManager Crowd => crowd;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoAgent), nameof(CPlimmoView), nameof(CPlimmoData)];

    public override void Destroy()
    {
        base.Destroy();
        crowd.Destroy();
    }

    public override void OnUpdate(ComponentGroup group)
    {
        // Comes before TakeAll, so that creatures taken in now meet the present cubes and not the
        // former ones.
        GetSpaceInfo();
        ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, visit ??= Visit);
        if (coming.Count > 0 && BeanManager.Instance.IsReady && AllAreThere())
            TakeAll();
        coming.Clear();
        crowd.Update();
    }

    void Visit(string uid, CPlimmoAgent agent, CPlimmoView view, CPlimmoData data)
    {
        // A model that failed to load is left out, or it would hold up the others for the full
        // wait.
        if (!agent.IsComplete() && !view.HasFailed)
            coming.Add((agent, view, data));
    }

    // Each one's place depends on those before it: whoever loads fastest mustn't come first.
    bool AllAreThere()
    {
        // waited is also the answer: zero means go. Time is added only while a model is missing;
        // once the sum passes 5 seconds it falls back to zero, and those that are ready go without
        // the rest.
        if (coming.TrueForAll(static c => c.View.IsComplete()) || (waited += Time.Delta) > LongestWait)
            waited = 0;
        return waited == 0;
    }

    void TakeAll()
    {
        var order = DataManager.Instance.RoomDataModule.GetAllPlimmoInfos();
        // A record missing from the list has index -1 and comes first. Agents whose view isn't
        // complete keep their state, so Visit gathers them again later.
        foreach (var (agent, view, data) in coming.OrderBy(c => order.IndexOf(c.Agent.plimmoInfo)).ToArray())
            if (view.IsComplete())
                RoomUtil.RandomGenerator.DrawFor(agent.plimmoInfo, () => Take(agent, view, data));
    }

    void Take(CPlimmoAgent agent, CPlimmoView view, CPlimmoData data)
    {
        AddAgent(agent, view, data);
        agent.CurComState = COMPONENTSTATE.Done;
        view.IsSetPositon = true;
        if (view.Go is { } shown && shown.GetInChildren<BeanAnimationController>() is { } body)
            body.UID = view.UID;
        crowd.ClearTempList();
    }

    void GetSpaceInfo()
    {
        string spaceId = DataManager.Instance.CurRoomSpaceId;
        // The flag makes this run once per layout; SRoomLoadPlimmo clears it when it places the
        // creatures anew.
        if (string.IsNullOrEmpty(spaceId) || World.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { isInitPlimmoSpaceInfo: false } store)
            return;
        // Record positions are divided by 4 for the crowd, so 8 becomes 2. Without room info the
        // list is empty.
        var corners = (store.RoomInfo?.GetSpaceInfos() ?? []).ConvertAll(s => new Vector3(s.Position.x / 4, s.Position.y / 4, s.Position.z / 4));
        crowd.UpdateSpaceInfo(corners);
        crowd.UpdateObstacles(corners);
        store.isInitPlimmoSpaceInfo = true;
    }

    void AddAgent(CPlimmoAgent agent, CPlimmoView view, CPlimmoData data)
    {
        if (view.Go is not { } shown)
            return;
        // Reads sid when it is called, not now: the number is assigned only after the crowd has
        // added the creature.
        agent.actionDelete = () => crowd.RemoveAgent(agent.sid);
        shown.Transform.KillTweens();
        if (shown.Transform.ChildCount > 0)
            shown.Transform.GetChild(0).SceneObject.GetOrAdd<BeanAnimationController>().isPlayAudio = data.isPlayAudio;
        // The group is looked at only when the agent's own type isn't 0. The group's type then
        // tells moving groups from standing ones.
        if (agent.groupType == 0)
            AddSingleAutoAgent(agent, shown);
        else if (agent.plimmoOutHomeGroup.groupType != 0)
            AddGroupMoveAgent(agent, shown);
        else
            AddGroupIdleAgent(agent, shown);
    }

    /// <summary>
    /// Copies the number from the BeanSingle on the model to the agent, so it must follow the
    /// crowd's add call. Returns null, and leaves sid alone, when the model has none.
    /// </summary>
    static BeanSingle Number(CPlimmoAgent agent, SceneObject shown)
    {
        var bean = shown.Get<BeanSingle>();
        if (bean != null)
            agent.sid = bean.sid;
        return bean;
    }

    void AddSingleAutoAgent(CPlimmoAgent agent, SceneObject shown)
    {
        // The path and its blocks come from one draw and belong together: the points go to the
        // crowd, the blocks to the bean.
        var (points, blocks) = crowd.GetRandomPath();
        crowd.AddSingleAgent(shown, BeanSingleType.auto, points);
        if (Number(agent, shown) is { } bean)
            bean.listBlock = blocks;
    }

    void AddGroupMoveAgent(CPlimmoAgent agent, SceneObject shown)
    {
        crowd.AddGroupAgentMove(shown, agent.plimmoOutHomeGroup.groupIndex);
        Number(agent, shown);
    }

    /// <summary>From three on they turn to each other, whenever one more comes.</summary>
    void AddGroupIdleAgent(CPlimmoAgent agent, SceneObject shown)
    {
        var friends = agent.plimmoOutHomeGroup;
        crowd.AddGroupAgentIdle(shown, friends.groupIndex);
        if (Number(agent, shown) is not { } bean)
            return;
        // Below three, only the newcomer is set to Idle. The third arrival restarts all members
        // whose beans are there, and so does a fourth.
        if (friends.AllPlimmoInfos.Count < 3)
        {
            bean.Body.Reborn(BeanManager.AniState.Idle);
            return;
        }
        foreach (var member in friends.AllPlimmoInfos.Select(c => World.GetCPlimmoView(c.object_id, agent.SpaceId)?.Go?.Get<BeanSingle>()))
            if (member != null && member.Body != null)
            {
                // A random pause below half a second keeps the members from moving in step. The
                // bean may be gone when it ends, hence the second test.
                Timers.After(LongestPause * Random.Shared.NextSingle(), () =>
                {
                    if (member != null && member.Body != null)
                        member.Body.Reborn(BeanManager.AniState.Together);
                });
                member.agent.isLookAt = true;
                // LookAt is given the direction from the member to the common point, not the point
                // itself.
                member.agent.LookAt(member.agent.lookAtPos - member.Transform.Position);
            }
    }
}
