/*
 * Runs the effects that flowers share: one for a side of a cube whose four flowers are mature, one
 * over the camera when the whole garden is, and one at a tapped flower. GetFlowerAssetIdByState
 * starts the first two checks while it picks a mature flower's model; the rest comes in through
 * the messages heard in RegisterEvent. A side's effect belongs to one view, the holder, and other
 * views may keep only the holder's UID. The full-screen effect and the click effect are held once
 * for the system and end in Destroy.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

// What flowers do together, and what a finger does to one.
public partial class SFlowerView
{
    const string ClickEffect = "Assets/ExportRemote/9_zone/Flower/Effect/vfx_Kzone_flower_Click_01.prefab";
    const int PerSide = 4, PerCube = 8;
    /// <summary>
    /// The size of one cell in scene units, so a cube of 16 cells measures 4.
    /// </summary>
    const float Cell = .25f;

    public ET_CommonEntity FlowerFullScreenEffectEntity;
    /// <summary>
    /// The asset of the full-screen effect now shown, or "" for none; AreAllFlowersMature compares
    /// with it so as not to build the same effect twice.
    /// </summary>
    public string FlowerFullScreenEffectAssetId = "";

    SceneObject _clickFlowerEffect;

    public override void RegisterEvent()
    {
        Life.Hear(MsgType.BrushSpaceStart, OnBrushSpaceStart);
        Life.Hear(MsgType.BrushSpaceEnd, OnBrushSpaceEnd);
        Life.Hear<string>(MsgType.DeleteCurSelectedFlower, OnDeleteCurSelectedFlower);
        Life.Hear<string>(MsgType.CreateClickFlowerEffect, OnCreateClickFlowerEffect);
        Life.Hear(MsgType.DeleteClickFlowerEffect, OnDeleteClickFlowerEffect);
        Life.Hear<string>(MsgType.ClearFlowerGroupEffectData, OnClearFlowerGroupEffectData);
        Life.Hear<bool>(MsgType.SetFlowerFullScreenEffectVisible, OnSetFlowerFullScreenEffectVisible);
    }

    /// <summary>
    /// Hiding the root hides what RootOf parents: flowers, side effects and the click effect. The
    /// full-screen effect hangs from the camera and so has a message of its own.
    /// </summary>
    void OnBrushSpaceStart() => _flowerRoot.Alive()?.SetActive(false);
    void OnBrushSpaceEnd() => _flowerRoot.Alive()?.SetActive(true);
    void OnSetFlowerFullScreenEffectVisible(bool isShown) => FlowerFullScreenEffectEntity?.SceneObject.Alive()?.SetActive(isShown);

    /// <summary>
    /// Gives the first and last posIndex of the side that a place belongs to: 2 gives (0, 3), 5
    /// gives (4, 7), and -1 or 8 gives null.
    /// </summary>
    static (int Start, int End)? SideOf(int posIndex) => posIndex switch { >= 0 and < PerSide => (0, PerSide - 1),
        >= PerSide and < PerCube => (PerSide, PerCube - 1), _ => null };

    /// <summary>
    /// The shared list is emptied and refilled on each call, so callers get a list of their own,
    /// which a nested call can't empty while they loop over it.
    /// </summary>
    List<CFlowerView> Views()
    {
        all.Clear();
        ECSUtil.All(_worldBase, all, nameof(CFlowerView));
        return [.. all.Select(f => f.View)];
    }

    /// <summary>Those that stand on one side of a cube.</summary>
    List<CFlowerView> ViewsOf(int spaceIndex, int groupStart, int groupEnd) =>
        Views().FindAll(v => v.FlowerInfo is { } info && info.spaceIndex == spaceIndex && info.posIndex >= groupStart
            && info.posIndex <= groupEnd);

    /// <summary>
    /// Starts the side's effect, or ends it through AreMature. A flower without a record, or with a
    /// posIndex outside 0 to 7, has no side and is only logged.
    /// </summary>
    public void CheckSameSideFlowersMature(CFlowerView cFlowerView)
    {
        if (cFlowerView.FlowerInfo is not { } info || SideOf(info.posIndex) is not var (start, end))
        {
            YLog.Warning("[SFlowerView] a flower beside its cube: " + cFlowerView.BussinessId);
            return;
        }
        if (AreMature(info.spaceIndex, start, end))
            OnSameSideFlowersAllMature(cFlowerView, start, end);
    }

    /// <summary>Whether a whole side is open. If not, what its flowers had together ends.</summary>
    bool AreMature(int spaceIndex, int groupStart, int groupEnd)
    {
        var side = ViewsOf(spaceIndex, groupStart, groupEnd);
        // The count must reach four, so a side with three flowers, all mature, isn't whole. With
        // no room data none counts as mature.
        if (side.Count(v => Room?.FlowerIsMature(v.BussinessId) == true) == PerSide)
            return true;
        foreach (var view in side)
        {
            // A view either holds the effect itself or knows its holder by UID; the holder is
            // looked for on this side only.
            var holder = view.FlowerGroupEffectEntity != null ? view : side.Find(v => v.UID == view.FlowerGroupEffectEntityId);
            if (holder?.FlowerGroupEffectEntity == null)
                continue;
            EndGroupEffect(holder);
            // OnClearFlowerGroupEffectData answers this by wiping the holder's UID from the views
            // that still point to it.
            Messenger.Broadcast(MsgType.ClearFlowerGroupEffectData, holder.UID);
        }
        return false;
    }

    static void EndGroupEffect(CFlowerView holder)
    {
        CFlowerView.End(ref holder.FlowerGroupEffectEntity);
        holder.FlowerGroupEffectAssetId = "";
    }

    /// <summary>
    /// Keeps the side's effect if it is already the right one, and otherwise replaces it with a new
    /// one that cFlowerView holds. It relies on the caller for the side being mature and doesn't
    /// test that again.
    /// </summary>
    public void OnSameSideFlowersAllMature(CFlowerView cFlowerView, int groupStart, int groupEnd)
    {
        if (cFlowerView?.FlowerInfo is not { } info)
            return;
        var holder = FindFlowerWithGroupEffect(info.spaceIndex, groupStart, groupEnd, out var flowers);
        string chosen = GetMostFrequentAssetId(flowers);
        // In spite of its name, GetMostFrequentAssetId returns an object_id, or "" when no flower
        // of the side has a level; the flower passed in then decides the level.
        string level = Room?.GetFlowerDetailByObjectId(chosen == "" ? cFlowerView.BussinessId : chosen)?.Level;
        // The second argument tells the sides apart: a groupEnd of 3 gives 0, a groupEnd of 7
        // gives 1.
        string effectId = RoomMgr.Instance.GetFlowerGroupEffectAssetId(level, groupEnd < PerSide ? 0 : 1);
        if (holder != null && holder.FlowerGroupEffectAssetId == effectId)
        {
            cFlowerView.FlowerGroupEffectEntityId = holder.UID;
        }
        else
        {
            if (holder != null)
                EndGroupEffect(holder);
            // The old effect has ended by now, so a level without an effect leaves the side with
            // none.
            if (string.IsNullOrEmpty(effectId))
                return;
            cFlowerView.FlowerGroupEffectAssetId = effectId;
            var made = cFlowerView.FlowerGroupEffectEntity = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(effectId, Vector3.Zero);
            made.Transform.SetParent(RootOf(cFlowerView.SpaceId), true);
            made.Transform.LocalScale = Vector3.One;
            cFlowerView.FlowerGroupEffectEntityId = cFlowerView.UID;
        }
        // A flower that only points to another holder has no entity here and stops; the holder
        // itself goes on, so its effect is placed again when its side is checked.
        if (cFlowerView.FlowerGroupEffectEntity is not { } effect || World.GetCRoomSpace(cFlowerView.SpaceId) is not { } cubes)
            return;
        // The middle of the side, in scene units from the cube's corner. The slots of the first
        // side lie 16 cells along x, which is 4 units, and span 16 cells along z, whose half is 2
        // units; the other side has x and z swapped.
        var middle = groupEnd < PerSide ? new Vector3(4, 0, 2) : new Vector3(2, 0, 4);
        effect.Transform.Place(middle + cubes.GetSpacePosIndex(info.spaceIndex).ToVector() * Cell, Quaternion.Identity);
    }

    /// <summary>Null when none of them has it.</summary>
    public CFlowerView FindFlowerWithGroupEffect(int spaceIndex, int groupStart, int groupEnd, out List<FlowersInfo> outFlowerList)
    {
        var side = ViewsOf(spaceIndex, groupStart, groupEnd);
        outFlowerList = side.ConvertAll(v => v.FlowerInfo);
        return side.FindLast(v => v.FlowerGroupEffectEntity != null);
    }

    /// <summary>A flower of the grade that most of them have; of two that are as many, the higher one.</summary>
    public string GetMostFrequentAssetId(List<FlowersInfo> flowerInfoList) => (flowerInfoList ?? [])
        .Select(f => (f.object_id, Room?.GetFlowerDetailByObjectId(f.object_id)?.Level))
            .Where(f => !string.IsNullOrEmpty(f.object_id) && !string.IsNullOrEmpty(f.Level))
        .GroupBy(f => f.Level).OrderByDescending(g => g.Count()).ThenByDescending(g => GetLevelPriority(g.Key)).FirstOrDefault()?.First()
            .object_id ?? "";

    /// <summary>
    /// TryParse accepts numerals too, so text such as "99" would pass without IsDefined. Null or
    /// unknown text gives -1.
    /// </summary>
    public static int GetLevelPriority(string level) => System.Enum.TryParse(level, out FlowerLevel found)
        && System.Enum.IsDefined(found) ? (int)found : -1;

    /// <summary>Shows it over the whole picture, too.</summary>
    public bool AreAllFlowersMature(string spaceId)
    {
        // TrueForAll is true for an empty list, so the count is asked first; a garden without
        // slots is not mature.
        if (World.GetCGardenSlot(spaceId) is not { GardenSlots: { Count: > 0 } slots }
            || !slots.TrueForAll(s => Room?.FlowerIsMature(s.FlowerObjectId) == true))
            return false;
        var room = Store.GetRoomInfo<RoomInfoNew>();
        string chosen = GetMostFrequentAssetId([.. slots.Select(s => room?.GetFlowersInfo(s.FlowerObjectId)).Where(f => f != null)]);
        string effectId = RoomMgr.Instance.GetFullScreenEffectAssetId(Room.GetFlowerDetailByObjectId(chosen)?.Level);
        // True tells the caller that the garden is mature, not that an effect is shown; the caller
        // deletes the effect only on false.
        if (effectId == FlowerFullScreenEffectAssetId)
            return true;
        DeleteFullScreenEffect();
        // This must follow DeleteFullScreenEffect, which sets the id back to "".
        FlowerFullScreenEffectAssetId = effectId;
        if (effectId == "")
            return true;
        var made = FlowerFullScreenEffectEntity = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(effectId, Vector3.Zero);
        made.GetCom<CM_CommonSkin>().onSkinComplete = () =>
        {
            // The effect is fixed to the camera only once its skin is complete; without a main
            // camera it stays where it was made.
            if (Camera.Main is { } camera && camera != null)
                Lay(made.SceneObject, camera.Transform);
        };
        return true;
    }

    public void DeleteFullScreenEffect()
    {
        if (FlowerFullScreenEffectEntity == null)
            return;
        CFlowerView.End(ref FlowerFullScreenEffectEntity);
        FlowerFullScreenEffectAssetId = "";
    }

    public void DeleteFlowerGroupEffect(int spaceIndex, int groupStart, int groupEnd)
    {
        if (ViewsOf(spaceIndex, groupStart, groupEnd).Find(v => v.FlowerGroupEffectEntity != null) is { } holder)
            EndGroupEffect(holder);
    }

    /// <summary>That of its side.</summary>
    public void DeleteFlowerGroupEffect(string flowerId)
    {
        if (World.GetCFlowerView(flowerId, Store.SpaceId)?.FlowerInfo is { } info && SideOf(info.posIndex) is var (start, end))
            DeleteFlowerGroupEffect(info.spaceIndex, start, end);
        else
            YLog.Warning("[SFlowerView] no side of flower " + flowerId);
    }

    /// <summary>
    /// Ends the effects this flower takes part in, then its entity. SGardenView hears the same
    /// message and frees the slot.
    /// </summary>
    void OnDeleteCurSelectedFlower(string flowerId)
    {
        if (string.IsNullOrEmpty(flowerId) || World.GetCFlowerView(flowerId, Store.SpaceId) is not { } view)
        {
            YLog.Warning("[SFlowerView] no flower to take out: " + flowerId);
            return;
        }
        // Others that hear of it may have taken its record already.
        if (view.FlowerInfo is { } info && SideOf(info.posIndex) is var (start, end))
            DeleteFlowerGroupEffect(info.spaceIndex, start, end);
        DeleteFullScreenEffect();
        // The entity goes last, because the search for the side's holder runs over living views,
        // and this flower may be the holder.
        _worldBase.DestroyEntity(view.UID);
    }

    void OnClearFlowerGroupEffectData(string uid)
    {
        if (string.IsNullOrEmpty(uid))
            YLog.Warning("[SFlowerView] no flower to clear");
        else
            foreach (var view in Views())
                if (view.FlowerGroupEffectEntityId == uid)
                    view.FlowerGroupEffectEntityId = "";
    }

    /// <summary>
    /// The first tap builds an empty holder and loads the effect into it; later taps only move that
    /// holder to the flower tapped.
    /// </summary>
    void OnCreateClickFlowerEffect(string flowerId)
    {
        if (string.IsNullOrEmpty(flowerId) || World.GetCFlowerView(flowerId, Store.SpaceId) is not { } view || view.Go == null)
        {
            YLog.Warning("[SFlowerView] no flower was tapped: " + flowerId);
            return;
        }
        if (_clickFlowerEffect != null)
        {
            // Switched off first, so that ShowClick switches it on afresh even if it is still
            // showing from the last tap.
            _clickFlowerEffect.SetActive(false);
            ShowClick(view);
            return;
        }
        _clickFlowerEffect = new("flower_click_effect");
        _clickFlowerEffect.Transform.SetParent(RootOf(view.SpaceId), false);
        // The callback keeps this reference because Destroy sets the field to null, perhaps before
        // loading ends.
        var holder = _clickFlowerEffect;
        ResourcesMgr.Instantiate(ClickEffect, made =>
        {
            if (made == null)
            {
                YLog.Error("[SFlowerView] " + ClickEffect);
                return;
            }
            // If the holder or the flower went while the effect was loading, the new object has no
            // place to go and is destroyed here.
            if (holder == null || view.Go == null)
            {
                SceneObject.Destroy(made);
                return;
            }
            // The effect is set to zero under the holder, so moving the holder in ShowClick brings
            // it to the flower.
            Lay(made, holder.Transform);
            ShowClick(view);
        });
    }

    /// <summary>
    /// Needs view.Go and the click holder; both callers test view.Go before they come here.
    /// </summary>
    void ShowClick(CFlowerView view)
    {
        _clickFlowerEffect.Transform.Place(view.Go.Transform.Position, view.Go.Transform.Rotation);
        _clickFlowerEffect.Transform.LocalScale = Vector3.One;
        _clickFlowerEffect.SetActive(true);
    }

    void OnDeleteClickFlowerEffect() => _clickFlowerEffect.Alive()?.SetActive(false);

    public override void Destroy()
    {
        SceneObject.Destroy(_clickFlowerEffect);
        _clickFlowerEffect = null;
        DeleteFullScreenEffect();
        base.Destroy();
    }
}
