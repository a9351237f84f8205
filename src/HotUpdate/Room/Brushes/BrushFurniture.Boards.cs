/*
 * Lets a note board replace what hangs in its way. PlaceBoard first takes those things off the
 * grid, then either puts them back at once or asks the user. While the question is open they stay
 * off the grid, so both answers carry the same list: Replace deletes them and commits the board,
 * Undo restores them.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;

// A note board may take the place of other things, if its owner agrees.
public partial class BrushFurniture
{
    void PlaceBoard()
    {
        var (root, shape) = (_affectedSet.RootInfo.Placement, _affectedSet.RootInfo.Conf);
        var inTheWay = _cRoomGrid.CollectConflict(shape.Size, root, shape.StackType);
        inTheWay.UnionWith(_cRoomGrid.CollectConflict(shape.Size with { x = 0 }, root, shape.StackType));
        var removed = new List<GridItemSet>();
        bool isOthers = false, isStanding = false;
        foreach (string uid in inTheWay)
        {
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            // What has no furniture data stays on the grid, and the space check below still counts
            // it.
            if (World.GetCFurnitureData(id, _spaceId) is not { FurnitureInfo: { } info } data)
                continue;
            // One board of another owner is enough to refuse, but the loop goes on; Undo puts back
            // everything taken so far.
            isOthers |= data.FurnitureConf?.furnitureType == nameof(FURNITURETYPE.messageboard)
                && info.owner_userid != DataManager.GetMyUid();
            if (_cRoomGrid.RemoveStrict(uid) is not { Root: not null } set)
                continue;
            removed.Add(set);
            isStanding |= set.RootInfo.Placement.Direction == FaceDirection.FaceY;
        }
        var size = GridHelper.GetGlobalSize(root.Direction, shape.Size, root.Rotation);
        // Only what hangs there makes room.
        if (isStanding)
            UIManager.Instance.ShowMessageWithKey("kzone_personalspace_spacepage_toast_insufficientspaceforplacement");
        // The space check is of use only now that the things are off the grid. With nothing
        // removed there is nothing to ask about, and the board goes back.
        if (isStanding || isOthers || removed.Count == 0 || !_cRoomGrid.CheckSpace(_affectedSet).Succeed || !_cRoomGrid.IsVlideArena(root.Position, size))
        {
            Undo(removed);
            return;
        }
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL,
            Text("kzone_personalspace_notesboard_popup_title_place"), Text("kzone_personalspace_notesboard_popup_content_place"),
            () => Replace(removed), () => Undo(removed),
            Text("kzone_personalspace_notesboard_popup_button_place"), Text("global_popupbutton_general_center_think"));
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    void Undo(List<GridItemSet> removed)
    {
        foreach (var set in removed)
            _cRoomGrid.Place(set, out _, out _);
        GoBack();
    }

    void Replace(List<GridItemSet> removed)
    {
        // Checked again, because the grid may have changed while the question was open.
        if (!_cRoomGrid.CheckSpace(_affectedSet).Succeed)
        {
            Undo(removed);
            YLog.Error("messageboard place failed");
            return;
        }
        // Names all members of each set, not just the roots.
        RoomTool.TellDeleted([.. removed.SelectMany(set => set.All())]);
        Commit();
    }
}
