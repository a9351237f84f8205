/*
 * Works out which skill of a show-off carries the base pose and which body slots a skill's graph
 * asks for. ShowOffSequence.ProcessShowOffMask calls CalShowOffMaskType and stores its results,
 * while the mask code in ShowOffUtility divides the body by the slots from GetGraphNewAvatarSlot.
 */
using System.Collections.Generic;

public static partial class GameUtility
{
    /// <summary>Who is the base pose of a show-off, the resident animation or a prop in its place, and how it shares the body.</summary>
    public static ShowOffSkillData CalShowOffMaskType(List<ShowOffSkillData> sequenceSkillDataList, ref ShowOffMaskType maskType, ref bool isPropMaskCheck)
    {
        ShowOffSkillData First(SequenceSkillType type) => ShowOffUtility.GetSequenceSkillData(sequenceSkillDataList, type);
        var (preceding, resident, prop) = (First(SequenceSkillType.Preceding), First(SequenceSkillType.Resident), First(SequenceSkillType.Prop));
        // Without a prop the caller's isPropMaskCheck is left as it was.
        if (prop != null)
            isPropMaskCheck = resident != null && CheckShowOffPropMask(resident.assetId, resident.nodeId, prop.assetId, prop.nodeId);
        // A prop that can't share the body with the resident takes its place as the base.
        var main = prop != null && !isPropMaskCheck ? prop : resident;
        // Mask part 0 gives Nothing and -1 gives Everything; another part, or missing graph data,
        // keeps the caller's value.
        if (preceding == null || ShowOffUtility.IsSame(preceding, resident))
            maskType = ShowOffMaskType.Nothing;
        else
            maskType = GetGraphData(main.assetId, main.nodeId)?.AvatarShowOffMaskPart switch
            {
                0 => ShowOffMaskType.Nothing,
                -1 or WholeBody => ShowOffMaskType.Everything,
                _ => maskType,
            };
        return main;
    }

    /// <summary>The parts of the body that an animation wants.</summary>
    public static SlotBites GetGraphNewAvatarSlot(ShowOffSkillData skillResOneData)
    {
        if (skillResOneData == null)
            return SlotBites.Zero;
        if (GetGraphData(skillResOneData.assetId, skillResOneData.nodeId) is { } graph)
            return ShowOffUtility.Bits(graph.NewAvatarMaskPart);
        YLog.Error($"Error!!!,GetGraphSlot is null：{skillResOneData.assetId}，nodeid：{skillResOneData.nodeId}");
        return SlotBites.Zero;
    }
}
