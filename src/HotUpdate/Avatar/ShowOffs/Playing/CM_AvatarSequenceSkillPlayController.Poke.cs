using System;
using System.Numerics;
using AssetCfg;
using Framework;
using Vector3 = System.Numerics.Vector3;

// Somebody pokes an avatar while it shows off.
public partial class CM_AvatarSequenceSkillPlayController
{
    public enum EmPokeType { enNone, enCommon, enRoot, enNode }

    public static readonly string m_s_resRootPokePath = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_show_off/prefab/root_poke.prefab";

    const string CommonAsset = "000_hd_contact_chuoyichuo", CommonNode = "6030080110", m_s_pokeAnimName = "root_poke";
    const AnimationLayerType PokeLayer = AnimationLayerType.Layer3;
    const float Blend = 0.2f;

    readonly InvokeTimeData shakeInvokeTimeData = new();
    Animator aniPoke;
    bool runRootPoke;
    float m_fPokeTime = 1.5f, m_fPokeTimeCount;
    Vector3 _v3Scale, _v3Pos, _v3EulerAngles;

    /// <summary>An answer plays or is being loaded.</summary>
    bool isPoked;
    SkillTimeline reaction;
    Action brokenPokes;

    public bool PlayPokeEnable() =>
        First(SequenceSkillType.Enter) is not { isActive: true } && First(SequenceSkillType.Voice) is not { isActive: true };

    /// <summary>What the avatar answers with; nothing when it can't now.</summary>
    public (string assetId, string nodeId) PlayHandShake()
    {
        if (!PlayPokeEnable() || skillDataList == null || First(SequenceSkillType.Resident) == null)
            return default;
        ShowOffSkillData chosen = null;
        var type = EmPokeType.enNone;
        foreach (var resident in showOffSequence.GetResidentList())
            if (GetPokeType(resident) is var its && its > type)
                (chosen, type) = (resident, its);
        switch (type)
        {
            case EmPokeType.enRoot:
                OnPokeStartCallback?.Invoke();
                PlayRootPoke();
                return (chosen.assetId, chosen.nodeId);
            case EmPokeType.enNode:
                SkillGraphUtility.AnimDressupSlots.TryGetStateNodeData(chosen.nodeId, out var state);
                return _PlayChuoYiChuo(chosen.assetId, state.PokeNodeId, type);
            default:
                return _PlayChuoYiChuo(CommonAsset, CommonNode, type);
        }
    }

    public static EmPokeType GetPokeType(ShowOffSkillData skill)
    {
        if (AssetConfig<AssetConfArtItem>.Get(skill.assetId) == null)
        {
            YLog.Error($"Warning!!!,assetConfArtItem:{skill.assetId} is null in GetPokeType");
            return EmPokeType.enCommon;
        }
        return (SkillGraphUtility.AnimDressupSlots.TryGetStateNodeData(skill.nodeId, out var state) ? state.PokeNodeId : "") switch
        {
            null or "" => EmPokeType.enCommon,
            "1" or "2" => EmPokeType.enRoot,
            _ => EmPokeType.enNode,
        };
    }

    (string, string) _PlayChuoYiChuo(string assetId, string nodeId, EmPokeType curEn)
    {
        if (GameUtility.GetGraphData(assetId, nodeId) == null)
            return default;
        int mine = run;
        isPoked = true;
        Skills.AddSkillGroup(assetId, model =>
        {
            // Another post has begun, and the poke was not for it.
            if (mine != run || owner.data.isDestroy)
                return;
            if (skillDataList == null || model == null || Skills.GetSkillTimeline(nodeId) is not { } node)
            {
                EndReaction(null);
                return;
            }
            UnBindResidentAction();
            if (!Tell(OnPokeStartCallback))
                return;
            if (curEn == EmPokeType.enNode)
                PlayStateChuoYiChuo(node);
            else
                PlayCommonChuoYiChuo(assetId, node);
        });
        return (assetId, nodeId);
    }

    /// <summary>A post that begins doesn't wait for the answer to a poke. Whoever does is told with the next update.</summary>
    void BreakPoke()
    {
        if (!isPoked && !runRootPoke)
            return;
        shakeInvokeTimeData.Reset();
        TakeOff(reaction);
        if (runRootPoke && m_fPokeTimeCount >= 0)
            RevertRootPoke();
        runRootPoke = false;
        brokenPokes += OnPokeFinishCallback;
    }

    void TellBrokenPokes()
    {
        var told = brokenPokes;
        brokenPokes = null;
        told?.Invoke();
    }

    /// <summary>A reaction of the pose's own.</summary>
    void PlayStateChuoYiChuo(SkillTimeline node)
    {
        Pause(First(SequenceSkillType.Preceding), First(SequenceSkillType.Resident), First(SequenceSkillType.Prop));
        React(node, ShowOffUtility.Bits(-1), true, Blend);
        node.OnComplete = _ =>
        {
            if (EndReaction(node))
                Play(showOffSequence);
        };
    }

    /// <summary>The reaction that all share.</summary>
    void PlayCommonChuoYiChuo(string assetId, SkillTimeline node)
    {
        var main = residentMaskSkillData;
        if (GameUtility.GetGraphData(main.assetId, main.nodeId) is not { } graph)
        {
            YLog.Error($"Warnning!!!,graphData is null with assetId:{main.assetId} nodeId:{main.nodeId}");
            EndReaction(null);
            return;
        }
        bool isAlone = showOffMaskType == ShowOffMaskType.Nothing, hasProp = showOffProp.entity != null;
        var preceding = First(SequenceSkillType.Preceding);
        if (!hasProp || isAlone)
            Pause(preceding, main, First(SequenceSkillType.Prop));
        var slots = isAlone || !hasProp && preceding == null ? ShowOffUtility.Bits(-1) : ShowOffUtility.Bits(graph.AvatarShowOffMaskPart);
        React(node, slots, isAlone, 0);
        shakeInvokeTimeData.Start(GameUtility.GetAssetConfArtDuration(assetId, node.nodeId), () =>
        {
            if (!EndReaction(node))
                return;
            if (isAlone && hasProp)
                End(true, true, false);
            if (isAlone || !hasProp)
                Play(showOffSequence);
        });
    }

    /// <summary>Until the show-off begins again. A phase that ended meanwhile would take the body back.</summary>
    void Pause(params ReadOnlySpan<ShowOffSkillData> skills)
    {
        foreach (var skill in skills)
            if (skill != null)
                StopNode(skill);
        foreach (var skill in skillDataList)
            skill.End();
    }

    void React(SkillTimeline node, SlotBites slots, bool reset, float blend)
    {
        reaction = node;
        ShowOffUtility.ChangeAvatarMask(owner, node, slots, false, (int)PokeLayer);
        Skills.PlaySkillTimeline(node.nodeId, reset, 1, blend, 0, checkDressComplete: false);
    }

    /// <returns>Whether the show-off is still there to go on.</returns>
    bool EndReaction(SkillTimeline node)
    {
        TakeOff(node);
        return Tell(OnPokeFinishCallback) && skillDataList != null;
    }

    void TakeOff(SkillTimeline node)
    {
        isPoked = false;
        reaction = null;
        if (node == null)
            return;
        node.OnComplete = null;
        ShowOffUtility.RemoveSkinAnimationTreeLayer(owner, PokeLayer, true);
        Skills.RemoveGraph(node.SkillGraph, true, false);
    }

    /// <summary>The whole model follows a shaking object.</summary>
    public void PlayRootPoke()
    {
        if (runRootPoke)
            return;
        runRootPoke = true;
        // Below 0: not there yet.
        m_fPokeTimeCount = -1;
        if (aniPoke != null)
        {
            PlayRootPokeReal();
            return;
        }
        ResourcesMgr.Instantiate(m_s_resRootPokePath, made =>
        {
            if (made != null && (Model == null || aniPoke != null))
                EngineObject.Destroy(made);
            else if (made != null)
                aniPoke = made.Get<Animator>();
            if (runRootPoke && m_fPokeTimeCount < 0)
                PlayRootPokeReal();
        });
    }

    void PlayRootPokeReal()
    {
        if (aniPoke == null || Model is not { } model)
        {
            runRootPoke = false;
            OnPokeFinishCallback?.Invoke();
            return;
        }
        (_v3Scale, _v3Pos, _v3EulerAngles) = (model.LocalScale, model.LocalPosition, model.LocalEuler);
        aniPoke.Transform.SetParent(model.Parent, false);
        aniPoke.Rebind();
        aniPoke.Play(m_s_pokeAnimName);
        if (aniPoke.ClipLength(m_s_pokeAnimName) is var seconds and > 0)
            m_fPokeTime = seconds;
        m_fPokeTimeCount = 0;
    }

    void UpdateRootPoke()
    {
        if (!runRootPoke || m_fPokeTimeCount < 0 || Model is not { } model)
            return;
        m_fPokeTimeCount += Time.Delta;
        // It goes with what the avatar sits on.
        if (m_fPokeTimeCount <= m_fPokeTime && aniPoke != null)
        {
            var shake = aniPoke.Transform;
            Place(model, shake.LocalScale, _v3Pos + shake.LocalPosition, _v3EulerAngles + shake.LocalEuler);
            return;
        }
        RevertRootPoke();
        runRootPoke = false;
        OnPokeFinishCallback?.Invoke();
    }

    void RevertRootPoke()
    {
        if (Model is { } model)
            Place(model, _v3Scale, _v3Pos, _v3EulerAngles);
    }

    static void Place(Transform model, Vector3 scale, Vector3 position, Vector3 euler) =>
        (model.LocalScale, model.LocalPosition, model.LocalEuler) = (scale, position, euler);
}
