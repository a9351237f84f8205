/*
 * Turns catalogue rows into SkillGraph objects with their timelines, and works out body masks and
 * hidden clothes. Part masks are loaded on demand and joined into combinations, which graphs
 * request when BuildSkillGraph sets their parts. RefreshAvatarClothSlotBites takes the player's
 * graphs through GetClothSlotBites to the outfit. The mask caches and the slot tables are static,
 * so all avatars share them until TestReset empties them.
 */
using System;
using System.Collections.Generic;
using AssetCfg;

/// <summary>Builds graphs out of an animation's catalogue row and model; knows the masks of the body's parts and the clothes that go with them.</summary>
public static class SkillGraphUtility
{
    const string MaskFolder = "Assets/GameRes/AvatarMask/";

    /// <summary>In the order in which masks are joined.</summary>
    static readonly (AvatarPart Part, string File)[] parts =
    [
        (AvatarPart.Head, "Head"), (AvatarPart.LeftHand, "LeftHand"), (AvatarPart.RightHand, "RightHand"), (AvatarPart.UpBody, "UpperTrunk"),
        (AvatarPart.DownBody, "LowTrunk"), (AvatarPart.LeftFoot, "LeftFoot"), (AvatarPart.RightFoot, "RightFoot"), (AvatarPart.Face, "Face"),
    ];

    /// <summary>
    /// Joined masks by their exact set of parts. Callers get the cached object itself, so changing
    /// it would change it for every graph with those parts.
    /// </summary>
    static readonly Dictionary<SlotBites, BodyMask> AvatarMaskCache = [];
    static readonly Dictionary<SlotBites, BodyMask> _maskPartSlotTemplate = [];
    static AnimDressupSlots _animDressupSlots;

    static SkillGraphUtility() => TestReset.Register(static () =>
    {
        AvatarMaskCache.Clear();
        _maskPartSlotTemplate.Clear();
        _animDressupSlots = null;
    });

    public static AnimDressupSlots AnimDressupSlots => _animDressupSlots ??= new();

    /// <summary>One mask for each part of the body.</summary>
    public static Dictionary<SlotBites, BodyMask> MaskPartSlotTemplate
    {
        get
        {
            // A mask that couldn't be had is asked for again.
            if (_maskPartSlotTemplate.Count < parts.Length)
                foreach (var (part, file) in parts)
                {
                    var key = SlotBites.FromLong((long)part);
                    // Parts already loaded are skipped, which saves a load and keeps Add from
                    // throwing on a duplicate key.
                    if (!_maskPartSlotTemplate.ContainsKey(key) && AssetHandleWrapperPool.AssetHandleWrappersStaticCache.LoadAssetSync<BodyMask>(MaskFolder + file + ".mask") is { } mask && mask != null)
                        _maskPartSlotTemplate.Add(key, mask);
                }
            return _maskPartSlotTemplate;
        }
    }

    public static BodyMask GetFaceMask() => MaskPartSlotTemplate.GetValueOrDefault(SlotBites.FromLong((long)AvatarPart.Face));

    /// <summary>Null, the whole body, for no parts.</summary>
    public static BodyMask GetCombineMask(SlotBites slotBites)
    {
        if (slotBites.IsZero)
            return null;
        if (AvatarMaskCache.TryGetValue(slotBites, out var known))
            return known;
        var template = MaskPartSlotTemplate;
        var combined = CombineAvatarMask(GetAvatarMasks(template, slotBites));
        // A combination made while some part's mask was missing isn't kept. The next call then
        // tries the load again instead of being stuck with an incomplete mask.
        if (template.Count == parts.Length)
            AvatarMaskCache.Add(slotBites, combined);
        return combined;
    }

    /// <summary>
    /// Gives the masks in the order of the parts table, whatever the order of the bits: left hand
    /// with face yields LeftHand, then Face. A part whose mask isn't in the template is left out
    /// silently.
    /// </summary>
    public static List<BodyMask> GetAvatarMasks(Dictionary<SlotBites, BodyMask> template, SlotBites slotBites)
    {
        var found = new List<BodyMask>();
        foreach (var (part, _) in parts)
            if (SlotBites.FromLong((long)part) is var key && key.Conflict(slotBites) && template.TryGetValue(key, out var mask))
                found.Add(mask);
        return found;
    }

    /// <summary>What any of them moves. Null when one is missing.</summary>
    public static BodyMask CombineAvatarMask(List<BodyMask> masks)
    {
        if (masks == null)
            return null;
        bool isWhole = true;
        // Runs through the whole list before giving up, so that each missing mask is reported with
        // its index.
        for (int i = 0; i < masks.Count; i++)
            if (masks[i] == null)
            {
                YLog.LogToScreen($"{i} is null");
                isWhole = false;
            }
        if (!isWhole)
            return null;
        var combined = new BodyMask { Name = "CombinMask" };
        foreach (var mask in masks)
        {
            // The count grows to the largest so far: masks of 3 and 5 transforms give 5, and the
            // last two depend on the longer mask alone.
            combined.TransformCount = Math.Max(combined.TransformCount, mask.TransformCount);
            for (int i = 0; i < mask.TransformCount; i++)
            {
                // Entries are matched by index and a later mask overwrites the path, so the masks
                // must list the same skeleton in the same order.
                combined.SetPath(i, mask.GetPath(i));
                combined.SetActive(i, combined.GetActive(i) || mask.GetActive(i));
            }
        }
        return combined;
    }

    /// <summary>Both move something that the other moves.</summary>
    public static bool AvatarMasksExclusive(BodyMask mask1, BodyMask mask2)
    {
        // Only indices that both masks have are compared; what the longer one moves beyond that
        // can't collide.
        for (int i = 0; i < mask1.TransformCount && i < mask2.TransformCount; i++)
            if (mask1.GetActive(i) && mask2.GetActive(i))
                return true;
        return false;
    }

    /// <summary>None: what moves a part of the body says nothing about the clothes on it. Nodes name what they hide.</summary>
    public static SlotBites GetCombineClothBites(SlotBites avatarMaskSlot) => SlotBites.Zero;

    /// <param name="timelineObj">The model's node that the skills lie below.</param>
    public static void BuildSkillGraph(SkillGraphGroup skillGraphGroup, AssetConfArtItem animGraphConf, Transform timelineObj, SceneObject staticsObj, SceneObject handlesObj, bool isFurnitureAnim)
    {
        foreach (var row in animGraphConf.Graphs)
        {
            // Groups already there are kept as they are, so building again adds only what is new.
            if (skillGraphGroup.ContainsKey(row.GroupId))
                continue;
            var graph = new SkillGraph { AssetID = animGraphConf.ID, name = row.GraphName, GroupId = row.GroupId, propertyId = animGraphConf.PropertyId };
            // Splits off the face and fetches the combined masks, which may load mask assets at
            // this point.
            graph.SetAvatarMaskSlots(SlotBites.FromLong(row.AvatarMaskPart));
            foreach (var node in row.Nodes)
            {
                var made = new SkillTimeline
                {
                    name = node.NodeName, timelineName = node.Timeline, nodeId = node.NodeId, nextId = node.NextNode, loopCount = node.LoopCount, SkillGraph = graph,
                    staticsObj = staticsObj, handlesObj = handlesObj, isFurnitureAnim = isFurnitureAnim, nodeMask = GetDressUpSlots(node.NodeId),
                };
                // A node whose skill can't be set up is reported and dropped, while its graph is
                // still added, if need be without nodes. A null timeline name is passed as an
                // empty string.
                if (!made.InitSkill(timelineObj, node.Timeline ?? ""))
                {
                    YLog.Error("skill.GetSkillUnits<SkillUnitAvatar>() == null, skillTimeline:$" + node.Timeline);
                    continue;
                }
                // New timelines start inactive, since building a graph doesn't play it.
                made.SetActive(false);
                graph.AddTimeline(made);
            }
            skillGraphGroup.AddSkillGraph(graph);
        }
    }

    /// <summary>Slots of the outfit that a node hides.</summary>
    public static SlotBites GetDressUpSlots(string nodeId)
    {
        if (string.IsNullOrEmpty(nodeId))
            return SlotBites.Zero;
        var tables = AnimDressupSlots;
        // The tables are asked in a fixed order and the first that knows the node decides, even if
        // its own slots are empty. A node that none of them knows hides nothing and leaves a
        // warning.
        if (tables.TryGetBuiltinStateNodeData(nodeId, out var builtin))
            return SlotBites.FromString(builtin.SlotId);
        if (tables.TryGetStateNodeData(nodeId, out var state))
            return SlotBites.FromString(state.SlotId);
        if (tables.interactModel.TryGetNodeSlotBite(nodeId, out var interaction))
            return interaction.dressupSlotBites;
        if (tables.TryGetOnBoardingData(nodeId, out var card))
            return SlotBites.FromString(card.SlotId);
        YLog.Warning("AnimGraphConf GetDressUpSlots node id : " + nodeId + " missing!");
        return SlotBites.Zero;
    }

    /// <summary>What graphs that play together hide; the lowest counts only where no other moves the body.</summary>
    public static SlotBites GetClothSlotBites(List<SkillGraph> _animGraphs)
    {
        if (_animGraphs is not { Count: > 0 })
            return SlotBites.Zero;
        var lowest = _animGraphs[0];
        // A lone graph is asked with isMask false: the mask of its playing node stands in place of
        // the graph's DressUpSlots, which count only when nothing plays.
        if (_animGraphs.Count == 1)
            return lowest?.GetGraphClothSlotBites(false) ?? SlotBites.Zero;
        SlotBites moved = default, hidden = default;
        // Starts at 1 because index 0 is the lowest graph, which is added at the end. Null entries
        // are skipped.
        for (int i = 1; i < _animGraphs.Count; i++)
            if (_animGraphs[i] is { } graph)
            {
                moved |= graph.AvatarSlotBites;
                hidden |= graph.GetGraphClothSlotBites();
            }
        // Full ^ moved are the parts that no upper graph moves. GetCombineClothBites answers zero
        // for whatever it is given, so the lowest graph adds just the mask of its playing node. If
        // an upper node hides A and the lowest one hides B, the result is A and B together.
        return lowest == null ? hidden : hidden | lowest.GetGraphClothSlotBites(GetCombineClothBites(SlotBites.Full ^ moved));
    }

    public static void RefreshAvatarClothSlotBites(ET_Avatar avatar)
    {
        if (avatar == null)
            return;
        if (avatar.GetCom<CM_DressUp>() is not { } outfit)
        {
            YLog.Warning("dressup == null,RefreshAvatarClothSlotBites  get component fail !!!");
            return;
        }
        if (avatar.GetCom<CM_AvatarSkillPlayController>() is not { } player)
        {
            YLog.Warning("anim == null,RefreshAvatarClothSlotBites  get component fail !!!");
            return;
        }
        // The player's flag gates the work, so a call without a pending refresh changes nothing.
        if (!player.isNeedRefreshAvatarClothSlotBites)
            return;
        // Has to come before skillGraphs is read, because the hidden slots are computed from that
        // list.
        player.RefreshGraphs();
        var hidden = GetClothSlotBites(player.skillGraphs);
        // The outfit is updated only when the mask differs from the one it already has.
        if (hidden != outfit.data._clothMask)
            outfit.UpdateClothHideMask(hidden);
    }

    /// <summary>
    /// Hides the clothes for an animation by its first node alone, without looking at what plays.
    /// The result replaces the outfit's mask instead of being added to it, and an asset without
    /// nodes leaves the mask as it was.
    /// </summary>
    public static void HideClothByAniAssetId(ET_Avatar avatar, string assetId)
    {
        if (avatar == null || string.IsNullOrEmpty(assetId))
            return;
        if (avatar.GetCom<CM_DressUp>() is not { } outfit)
            YLog.Warning("dressup == null,RefreshAvatarClothSlotBites  get component fail !!!");
        else if (GameUtility.GetAssetConfArtFirstNodeId(assetId) is { Length: > 0 } node)
            outfit.UpdateClothHideMask(GetDressUpSlots(node));
    }

    /// <summary>
    /// An empty set stands for the whole body, so it conflicts with everything, another empty set
    /// included. Left hand against right foot is no conflict.
    /// </summary>
    public static bool CheckConflict(SlotBites s1, SlotBites s2) => s1.IsZero || s2.IsZero || s1.Conflict(s2);

    /// <summary>
    /// True when every bit of the first is in the second: 5 in 7 holds, 5 in 6 doesn't, as 5 &amp;
    /// 6 is 4. Zero is in any mask. SubBinaryMask swaps the arguments, so 7 less 5 passes and gives
    /// 2.
    /// </summary>
    public static bool IsMaskInMask(int mask1, int mask2) => (mask1 & mask2) == mask1;

    /// <summary>-1 when the second isn't part of the first.</summary>
    public static int SubBinaryMask(int mask1, int mask2) => IsMaskInMask(mask2, mask1) ? mask1 & ~mask2 : -1;

    public static string DebugAvatarMask(int mask) => ((AvatarPart)mask).ToString();
}
