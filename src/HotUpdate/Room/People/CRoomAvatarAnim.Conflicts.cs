/*
 * Finds which of an avatar's running animations clash with a set of body slots. The single checks
 * fetch one component each and compare the slots of its TruAnimGraph through SkillGraphUtility;
 * for held items the ids come from the avatar's record. ProcessConflict chooses the checks by the
 * type of the new animation and gathers what clashes for its caller.
 */
using System.Collections.Generic;
using KivoroFramework.RoomECS;

// What plays now and needs the same parts of the body. Nothing is stopped here.
public partial class CRoomAvatarAnim
{
    /// <summary>
    /// Without a graph nothing clashes; missing slots are compared as SlotBites.Zero.
    /// </summary>
    static bool Clashes(SkillGraph graph, SlotBites? slots) => graph != null
        && SkillGraphUtility.CheckConflict(graph.AvatarSlotBites, slots ?? SlotBites.Zero);

    /// <summary>
    /// The out value is null exactly when the answer is false.
    /// </summary>
    static bool Check<T>(T playing, SlotBites? slots, out T clashing) where T : CAbsRoomAnim =>
        (clashing = Clashes(playing?.TruAnimGraph, slots) ? playing : null) != null;

    public bool CheckConflictSit(SlotBites? slots, out CSitAnim clashing) =>
        Check(World.GetCSitAnim(BussinessId, SpaceId), slots, out clashing);
    public bool CheckConflictState(SlotBites? slots, out CStateAnim clashing) =>
        Check(World.GetCStateAnim(BussinessId, SpaceId), slots, out clashing);
    public bool CheckConflictPoseAnim(SlotBites? slots, out CPoseAnim clashing) =>
        Check(World.GetCPoseAnim(BussinessId, SpaceId), slots, out clashing);

    /// <summary>
    /// Missing slots give false without a comparison, by passing null as the playing component.
    /// </summary>
    public bool CheckConflictPersistentAnim(SlotBites? slots, out CPersistentAnim clashing) =>
        Check(slots == null ? null : World.GetCPersistentAnim(BussinessId, SpaceId), slots, out clashing);

    /// <summary>The first one only.</summary>
    public bool CheckConflictHeldItem(SlotBites? slots, out List<CHeldAnim> clashing)
    {
        clashing = [];
        if (slots == null)
            return false;
        // A held thing without a component or a graph is passed over.
        foreach (string id in World.GetCRoomAvatarData(BussinessId, SpaceId)?.GetHeldFurnitureIds() ?? [])
            if (World.GetCHeldAnim(id, SpaceId) is { } held && Clashes(held.TruAnimGraph, slots))
            {
                clashing.Add(held);
                return true;
            }
        return false;
    }

    /// <summary>
    /// SitItem and State are checked against held things, HeldItem against sitting and state, and
    /// all three against expressions and poses. Other types give an empty list and false. A new
    /// held item that clashes with a seat and a pose gives the seat first, then the pose.
    /// </summary>
    public bool ProcessConflict(AnimType newType, ulong s1, ulong s2, out List<ComponentBase> clashing)
    {
        clashing = [];
        var slots = new SlotBites(s1, s2);
        // The "or" belongs to the type pattern, so held things are looked up only for these two
        // types.
        if (newType is AnimType.SitItem or AnimType.State && CheckConflictHeldItem(slots, out var held))
            clashing.AddRange(held);
        if (newType == AnimType.HeldItem)
        {
            if (CheckConflictSit(slots, out var sitting))
                clashing.Add(sitting);
            if (CheckConflictState(slots, out var state))
                clashing.Add(state);
        }
        if (newType is AnimType.SitItem or AnimType.State or AnimType.HeldItem)
        {
            if (CheckConflictPersistentAnim(slots, out var persistent))
                clashing.Add(persistent);
            if (CheckConflictPoseAnim(slots, out var pose))
                clashing.Add(pose);
        }
        return clashing.Count > 0;
    }
}
