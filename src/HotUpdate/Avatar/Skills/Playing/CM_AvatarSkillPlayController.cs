using Framework;

/// <summary>
/// Makes an avatar act. It loads animations when they are first asked for, joins them to the body and head, plays their nodes
/// one after the other, and keeps the graphs that play at the same time on layers of their own.
/// </summary>
public partial class CM_AvatarSkillPlayController : CM_Component
{
    bool _isMuted, m_isMirror;

    public DT_SkillAnim data { get; private set; } = new();

    /// <summary>What it does while it sits in a boat.</summary>
    public string UpperBodyAsset { get; set; }

    bool IsGone => owner.data.isDestroy;

    bool IsDressed
    {
        get
        {
            if (owner.GetCom<CM_DressUp>() is { CanMove: true })
                return true;
            YLog.Error("duress not complete,use GetCom<CM_DressUp>().onDressUpComplete callback");
            return false;
        }
    }

    public override void DoInit() => data.com = this;

    public override void Check() => CheckAddSkillGroupCompleteCallBacks();

    public override void DoRelease()
    {
        data.Release();
        addSkillGroupCompleteCallBacks.Clear();
    }

    /// <summary>Plays a node of an animation that is there already.</summary>
    /// <returns>Null when it can't.</returns>
    public SkillTimeline PlaySkillTimeline(string nodeId, bool reset = false, int loopCount = -1, float blendTime = 0, float offsetTime = -1, bool checkDressComplete = true, float speed = 1, bool isMirror = false, bool isMainData = false)
    {
        if (IsGone || checkDressComplete && !IsDressed || string.IsNullOrEmpty(nodeId))
            return null;
        if (FindSkillTimeByEqumented(nodeId) is not { } node)
        {
            YLog.Error("Warnning!!!,can't find node id:" + nodeId);
            return null;
        }
        StopOtherSkillTimeline(node, reset);
        PlaySkill(node, reset, loopCount, blendTime, offsetTime, speed, isMirror, isMainData);
        return node;
    }

    /// <summary>Loads the animation first if need be.</summary>
    /// <param name="nodeId">"0" for the first node.</param>
    public void PlaySkillTimeline(string assetId, string nodeId, bool reset = false, int loopCount = -1, float blendTime = 0, float offsetTime = -1, float speed = 1)
    {
        if (IsGone || !IsDressed || string.IsNullOrEmpty(nodeId) || string.IsNullOrEmpty(assetId))
            return;
        if (nodeId == "0")
            nodeId = GetFirstNodeId(assetId);
        if (data.GetDTSkillAnimGroup(assetId) is { IsLoading: false })
            Play();
        else
            AddSkillGroup(assetId, model =>
            {
                if (model != null)
                    Play();
            });

        void Play() => PlaySkillTimeline(nodeId, reset, loopCount, blendTime, offsetTime, true, speed);
    }

    public void PlaySkill(SkillTimeline skillTimeline, bool reset = false, int loopCount = -1, float blendTime = .5f, float offsetTime = -1, float speed = 1, bool isMirror = false, bool isMainData = false)
    {
        if (skillTimeline?.skill == null)
            return;
        m_isMirror = isMirror;
        AddGraph(skillTimeline.SkillGraph);
        skillTimeline.SetOwner(owner);
        skillTimeline.Play(reset, loopCount, blendTime, offsetTime, speed, _isMuted, true, isMirror, isMainData);
        skillTimeline._OnInnerComplete.Add(SkillTimeline_OnComplete);
    }

    void SkillTimeline_OnComplete(SkillTimeline obj)
    {
        obj._OnInnerComplete.Remove(SkillTimeline_OnComplete);
        if (!string.IsNullOrWhiteSpace(obj.nextId))
        {
            // Whatever happens to the outfit meanwhile, the body is there.
            PlaySkillTimeline(obj.nextId.Trim(), offsetTime: 0, checkDressComplete: false, isMirror: m_isMirror);
            return;
        }
        LeaveLayer(obj.SkillGraph);
        obj.SkillGraph.OnCompleted?.Invoke(obj.SkillGraph);
    }

    /// <summary>Takes a node so many seconds further, from its beginning if it doesn't stand paused, and holds the pose.</summary>
    public void StepUpdateSkillTimeline(string nodeId, float deltaTime, bool reset = false, int loopCount = -1, bool isMirror = false)
    {
        if (Find(nodeId) is not { } node)
            return;
        // Without the first small step, so that the same time always gives the same pose.
        PlaySkill(node, reset, loopCount, 0, 0, 1, isMirror, isMainData: true);
        // It stands still for a picture, perhaps for one after the other: nobody hears that.
        node.skill.isMuted = true;
        node.UpdateSkill(deltaTime, true);
        node.Pause();
    }

    SkillTimeline Find(string nodeId) => IsGone || string.IsNullOrEmpty(nodeId) ? null : FindSkillTimeByEqumented(nodeId);

    public void PauseSkillTimeline(string nodeId) => Find(nodeId)?.Pause();

    /// <summary>Only for the avatar's own animations, not for those of things it sits on.</summary>
    public void ResumeSkillTimeline(string nodeId)
    {
        if (!IsGone)
            data.GetSkillTimeLine(nodeId)?.Resume();
    }

    public void ChangeSpeed(string nodeId, float speed) => Find(nodeId)?.skill.ChangeSpeed(speed);

    public void StopSkillTimeline(string nodeId, bool resetTree = true, bool showStatic = false, bool resetMask = true)
    {
        if (FindSkillTimeByEqumented(nodeId) is not { } node)
            return;
        node.Stop(resetTree, true, resetMask);
        LeaveLayer(node.SkillGraph);
        ShowStatics(node, showStatic);
    }

    public void StopOtherSkillTimeline(SkillTimeline skillTimeline, bool resetTree = true)
    {
        foreach (var node in skillTimeline.SkillGraph.skillTimelines.Values)
            if (node.nodeId != skillTimeline.nodeId)
                node.Stop(resetTree);
    }

    /// <summary>Things in a room go on moving, whatever <paramref name="includeFurniture"/> says.</summary>
    public void StopAllSkillTimeline(bool resetTree = true, string except = "", bool includeFurniture = true, bool show = false)
    {
        RefreshGraphs();
        foreach (var graph in skillGraphs)
            foreach (var node in graph.skillTimelines.Values)
                if (!node.isFurnitureAnim && (string.IsNullOrEmpty(except) || node.nodeId != except))
                    node.Stop(resetTree);
        ShowAllSkillTimelineStatics(show);
    }

    public void StopAllSkillTimeline(string assetId, bool resetTree = true, bool showStatic = false)
    {
        foreach (string nodeId in NodesOf(assetId))
            StopSkillTimeline(nodeId, resetTree, showStatic);
    }

    static void ShowStatics(SkillTimeline node, bool show)
    {
        node.ShowStaticsObj(show);
        node.ShowHandlesObj(show);
    }

    public void ShowSkillTimelineStatic(string nodeId, bool showStatic = true)
    {
        if (FindSkillTimeByEqumented(nodeId) is { } node)
            ShowStatics(node, showStatic);
    }

    public void ShowAllSkillTimelineStatics(bool flag)
    {
        RefreshGraphs();
        foreach (var graph in skillGraphs)
            foreach (var node in graph.skillTimelines.Values)
                ShowStatics(node, flag);
    }

    public void SetMuted(bool muted)
    {
        _isMuted = muted;
        RefreshGraphs();
        foreach (var graph in skillGraphs)
            graph.SetMuted(muted);
    }
}
