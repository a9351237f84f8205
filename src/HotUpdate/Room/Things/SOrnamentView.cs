/*
 * Keeps ornament views on the wall their record names and destroys the ornaments of a deleted
 * space. Each update compares a view's space and wall index with its record and syncs the view
 * where they differ. Deletion comes by message, through a listener that has to be removed again
 * with the same handler.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;

/// <summary>Hangs ornaments on the wall that their records name, and ends those of a cube that goes.</summary>
public class SOrnamentView : RoomSystemBase
{
    readonly Action<string, COrnamentView, CFurnitureData> follow = Follow;

    public SOrnamentView(WorldBase world) : base(world) { }

    public override void InitComponnentTypes() => _componenttypes = [nameof(COrnamentView), nameof(CFurnitureData)];

    public override void RegisterEvent() => Messenger<int>.AddListener(MsgType.DeleteSpace, OnDeleteSpace);

    public override void UnRegisterEvent() => Messenger<int>.RemoveListener(MsgType.DeleteSpace, OnDeleteSpace);

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, follow);

    /// <summary>
    /// Views being edited are left alone, so a drag isn't undone by the record. A view that isn't
    /// complete yet is passed over and tried again on a later update.
    /// </summary>
    static void Follow(string uid, COrnamentView view, CFurnitureData data)
    {
        if (!view.isEdit && data.RoomObjInfo is OrnamentInfo info && (info.SpaceIndex != view.SpaceIndex || info.wallIndex != view.WallIndex) && view.IsComplete())
            view.SyncPos(uid, false);
    }

    void OnDeleteSpace(int index)
    {
        var ornaments = new List<(string, COrnamentView)>();
        ECSUtil.All(_worldBase, ornaments, nameof(COrnamentView));
        // The ids are copied to an array first, so the components are no longer being read when
        // their entities are destroyed.
        foreach (string uid in ornaments.Where(o => o.Item2.SpaceIndex == index).Select(o => o.Item1).ToArray())
        {
            YLog.Debug($"[SOrnamentView] OnDeleteSpace: 找到需要删除的装饰品，entityUid={uid}, SpaceIndex={index}");
            _worldBase.DestroyEntity(uid);
            YLog.Debug("[SOrnamentView] OnDeleteSpace: 成功删除装饰品实体，entityUid=" + uid);
        }
    }
}
