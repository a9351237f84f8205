using System;
using System.Collections.Generic;
using System.Linq;
using Framework;

// Who moves which part of the body when several animations play at once.
public static partial class ShowOffUtility
{
    static readonly SlotBites parts = SlotBites.FromLong(0xff), body = SlotBites.FromLong(0x7f), everything = Bits(-1);

    /// <summary>The low 32 slots.</summary>
    internal static SlotBites Bits(int value) => SlotBites.FromLong((uint)value);

    public static SlotBites RemoveFaceMask(SlotBites slots) => slots & body;

    /// <summary>Other poses and the prop take what they claim, the action over them what is left, the base pose the rest.</summary>
    public static void CountSetShowOffSeqMask(ShowOffSequence sequence)
    {
        var residents = sequence.GetResidentList();
        if (residents.Count == 0)
            return;
        var main = residents[0];
        var mainSlots = GameUtility.GetGraphNewAvatarSlot(main);
        var used = SetResidentSecMaskAndGetUsedBites(sequence, residents, mainSlots) | SetPropMask(sequence);
        var preceding = sequence.GetSequenceSkillData(SequenceSkillType.Preceding);
        var over = GetPreMask(preceding, main, mainSlots | used);
        preceding?.SetNewAvatarUseBites(over, false);
        if (over.NotZero)
            RemoveResidentSecFaceMask(sequence.GetResidentList());
        main.SetNewAvatarUseBites(parts ^ (used | over), true);
    }

    /// <summary>A pose that wants what the main one moves leaves the show-off for good.</summary>
    public static SlotBites SetResidentSecMaskAndGetUsedBites(ShowOffSequence sequence, List<ShowOffSkillData> residents, SlotBites mainSlots)
    {
        var used = SlotBites.Zero;
        foreach (var other in residents.Skip(1))
        {
            var slots = GameUtility.GetGraphNewAvatarSlot(other);
            if (slots.Conflict(mainSlots))
            {
                other.SetNewAvatarUseBites(SlotBites.Zero, false);
                sequence.RemoveSkillData(other);
                continue;
            }
            other.SetNewAvatarUseBites(slots, false);
            used |= slots;
        }
        return used;
    }

    static SlotBites SetPropMask(ShowOffSequence sequence)
    {
        if (sequence.GetSequenceSkillData(SequenceSkillType.Prop) is not { } prop)
            return SlotBites.Zero;
        prop.SetNewAvatarUseBites(GameUtility.GetGraphNewAvatarSlot(prop), false);
        return sequence.isPropMaskCheck ? prop.slotNewAvatarUseBites : SlotBites.Zero;
    }

    public static SlotBites GetPreMask(ShowOffSkillData preceding, ShowOffSkillData main, SlotBites blocked) =>
        preceding == null || IsSame(preceding, main) ? SlotBites.Zero : (parts ^ RemoveFaceMask(blocked)) & GameUtility.GetGraphNewAvatarSlot(preceding);

    public static void RemoveResidentSecFaceMask(List<ShowOffSkillData> residents)
    {
        foreach (var other in residents.Skip(1))
            other.SetNewAvatarUseBites(RemoveFaceMask(other.slotNewAvatarUseBites), false);
    }

    /// <summary>Puts the animation among those that the avatar plays. What it may move must be known before, its layer only holds after.</summary>
    public static SlotBites ProcessSkillLayerAndMask(ShowOffSkillData skill, SkillTimeline skillTimeline)
    {
        bool isTalk = skill.type is SequenceSkillType.Enter or SequenceSkillType.Voice;
        var slots = isTalk ? everything : skill.CalIsLoop() ? skill.slotNewAvatarUseBites : SlotBites.Zero;
        if (slots.IsZero)
            return slots;
        int? layer = isTalk ? 0
            : skill.type == SequenceSkillType.Prop ? skill.showOffSequence.isPropMaskCheck ? (int)AnimationLayerType.Layer2 : 0
            : skill.owner.RequireCom<CM_AvatarSkillPlayController>().isForceLayer ? OwnLayer(skill) : null;
        ChangeAvatarMask(skill.owner, skillTimeline, slots, true, layer);
        return slots;
    }

    /// <summary>The base pose lies lowest and the action next. Further poses lie above those of props and pokes.</summary>
    static int OwnLayer(ShowOffSkillData skill) =>
        skill.type == SequenceSkillType.Preceding ? (int)AnimationLayerType.Layer1
        : skill.showOffSequence.GetResidentList().IndexOf(skill) is > 0 and var place ? Math.Min((int)AnimationLayerType.Layer3 + place, (int)AnimationLayerType.Layer6)
        : 0;

    public static void ChangeAvatarMask(ET_Entity owner, SkillTimeline skillTimeline, SlotBites slots, bool nullNotPlay, int? layer)
    {
        var graph = skillTimeline.SkillGraph;
        graph.SetAvatarMaskSlots(slots, nullNotPlay);
        owner.RequireCom<CM_AvatarSkillPlayController>().AddGraph(graph);
        if (layer != null)
            graph.Layer = layer.Value;
        skillTimeline.SetSkillUnitParams<SkillUnitAvatar>(graph.AvatarMask, graph.Layer, graph.OriginFaceMask, nullNotPlay);
    }
}
