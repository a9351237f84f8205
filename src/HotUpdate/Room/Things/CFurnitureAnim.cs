/*
 * Starts and stops the timelines of a piece of furniture as its seats fill and empty. InitParam
 * finds the asset's table entry, the view hands over the model through SetFurniture, and
 * InitialTimelines starts the defaults once that model is there. Seats with a default of their own
 * are remembered by index, so that one can be stopped or resumed without touching the others.
 */
using System.Collections.Generic;
using AssetCfg;

/// <summary>What a thing plays by itself: as a whole, or each seat its own while nobody sits there.</summary>
public class CFurnitureAnim(string uid) : RoomBaseComponent(uid)
{
    ET_Furniture _furniture;
    CRoomDataModuleData cRoomDataModuleData;
    /// <summary>
    /// Filled anew by PlayAllSeatDefault; seats without a default have no entry.
    /// </summary>
    readonly Dictionary<int, string> _seatDefaultNodeIdDic = [];
    bool _hasSeatDefault;

    public AssetConfArtItem AssetConf { get; private set; }
    public SkillGraphGroup SkillGraphGroup { get; private set; }
    public CM_FurnitureSkillPlayController Anim { get; private set; }

    public SceneObject Go => _furniture is { SceneObject: { } shown } && shown != null ? shown : null;

    public override void InitParam()
    {
        cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        AssetConf = RoomAnimHelper.GetAssetConf(cRoomDataModuleData?.RoomDataModule?.RoomInfo?.FindFurnitureInfo(BussinessId)?.asset_id);
    }

    public override bool IsComplete() => _furniture != null && Anim != null;

    public void SetFurniture(ET_Furniture furniture)
    {
        _furniture = furniture;
        Anim = furniture?.RequireCom<CM_FurnitureSkillPlayController>();
        // Taken once from the model, so a new model has to come through SetFurniture again.
        SkillGraphGroup = furniture?.AnimatedData.skillGraphGroup;
    }

    public void InitialTimelines()
    {
        if (Go != null)
            PlayAllDefaultAnim();
    }

    public void PlayAllDefaultAnim()
    {
        if (AssetConf == null)
            return;
        PausePropInteractAnim();
        // The default of the whole is tried only if no seat had one, so the two kinds don't start
        // together.
        if (!PlayAllSeatDefault() && RoomUtil.GetDefaultAnim(AssetConf) is (_, { Length: > 0 } node, true))
            Play(node);
    }

    public bool PlayAllSeatDefault()
    {
        _seatDefaultNodeIdDic.Clear();
        _hasSeatDefault = false;
        // Without a seat list the comparison with null is false and the loop doesn't run.
        for (int seat = 0; seat < AssetConf?.Seats?.Count; seat++)
            if (RoomUtil.GetSeatDefaultAnimByIndex(AssetConf, seat) is (_, { } node, true))
            {
                _seatDefaultNodeIdDic[seat] = node;
                _hasSeatDefault = true;
                Play(node);
            }
        return _hasSeatDefault;
    }

    /// <summary>The seat is free again.</summary>
    public void PlayDefaultAnimBySeatIndex(int seatIndex)
    {
        if (_hasSeatDefault)
        {
            // The timeline for use goes on while anybody still sits, and stops with the last one.
            if (RoomAnimHelper.AllSeatEmpty(Go?.Transform, AssetConf))
                PausePropInteractAnim();
            if (_seatDefaultNodeIdDic.TryGetValue(seatIndex, out string node))
            {
                Play(node);
                return;
            }
        }
        // Reached when the seat has no entry: with defaults for seats 0 and 2, freeing seat 1
        // finds nothing and starts the defaults over.
        PlayAllDefaultAnim();
    }

    /// <summary>Somebody sits down.</summary>
    /// <param name="newSeatIndex">-1 for all seats.</param>
    public void PauseDefaultAnim(int newSeatIndex)
    {
        PlayPropInteractAnim();
        if (newSeatIndex == -1)
            Anim?.StopAll(true);
        else if (_seatDefaultNodeIdDic.TryGetValue(newSeatIndex, out string node))
            Anim?.StopSkillTimeline(node);
    }

    public void PlayPropInteractAnim()
    {
        // Plays only if both the graph and its node are found.
        if (RoomAnimHelper.GetPropInteractAnim(SkillGraphGroup, AssetConf) is ({ }, { } node))
            Play(node);
    }

    public void PausePropInteractAnim()
    {
        if (RoomAnimHelper.GetPropInteractAnim(SkillGraphGroup, AssetConf) is ({ }, { } node))
            Anim?.StopSkillTimeline(node);
    }

    public void PlaySeatAnim()
    {
        if (AssetConf != null && RoomAnimHelper.GetGraphBySeatName("", SkillGraphGroup, AssetConf, 0) is ({ }, { } node))
            Play(node);
    }

    void Play(string node) => Anim?.PlaySkillTimeline(node);
}
