/*
 * Recolours the surroundings of the room and the walls and floor of the chosen cube, and keeps the
 * history and the collection of colours. A move on the palette paints what is seen at once, a
 * tapped card loads or takes away the usual part, and the save and cancel messages write a wall or
 * floor colour into the room's data and paint it again. Walls and floors take a colour here if
 * their object id has the default tag. lastColours carries that colour over the time when such a
 * part is gone or replaced.
 */
using System;
using System.Collections.Generic;
using System.Linq;

// Colours of what every room has, and of cubes. They follow the finger on the palette.
public partial class UIFuncCenter
{
    /// <summary>Of usual walls and floors, also those that aren't there just now.</summary>
    readonly Dictionary<(RoomSpaceInfo, ItemCategory), ColorParam> lastColours = [];

    void OnRoomEditorPanelItemColorClick((int Category, Color Color, bool IsRemove) change)
    {
        // The cube is chosen before the change is handled, because the handler reads ChosenCube
        // and has to find the one settled here. The left wall is side 0, the right wall side 1; a
        // floor card leaves the choice as it is.
        if ((ItemCategory)change.Category is ItemCategory.LeftWallColor or ItemCategory.RightWallColor)
            RoomResMgr.ChooseCubeWithWall((ItemCategory)change.Category == ItemCategory.LeftWallColor ? 0 : 1);
        OnUIRoomEditorPanelItemColorChange(change, true);
        RoomDataModule.BroadcastSelectedIds();
    }

    /// <summary>
    /// False for a missing part or a missing id too, so callers need no null check of their own.
    /// </summary>
    static bool IsDefault(RoomObjInfo info) => info?.object_id?.StartsWith(RoomConst.DefaultObjectIdTag) == true;

    static RoomSpaceInfo ChosenCube => RoomDataModule.GetSpaceInfoByIndex(RoomDataModule.CurSelectSpaceIndex);

    /// <param name="isFromItem">The card was tapped, not the palette.</param>
    void OnUIRoomEditorPanelItemColorChange((int Category, Color Color, bool IsRemove) change, bool isFromItem)
    {
        var category = (ItemCategory)change.Category;
        switch (category)
        {
            case ItemCategory.OutEnvColor:
                ColourAround(change.Color, isFromItem, change.IsRemove);
                break;
            case ItemCategory.LeftWallColor or ItemCategory.RightWallColor or ItemCategory.NewFloorColor:
                if (!isFromItem)
                    Preview(category, change.Color);
                else if (change.IsRemove)
                    TakeOff(category);
                else
                    PutUsual(category, ChosenCube);
                break;
        }
        // While the finger moves nothing else changes than the colour.
        if (!isFromItem)
            return;
        RoomUtil.RefreshAllWalls(Here);
        World?.GetCWindowMgr(Here)?.SelectLightWindow();
    }

    /// <summary>
    /// Null when the room has no background, the background has no id, or there is no world or view
    /// for it.
    /// </summary>
    static CBackgroundView AroundView => RoomDataModule.GetRoomInfo<RoomInfoNew>()?.BackGround is { object_id: { } id }
        ? World?.GetFurnitureComponent<CBackgroundView>(id, Here, nameof(CBackgroundView)) : null;

    static void ColourAround(Color color, bool isFromItem, bool isRemove)
    {
        var view = AroundView;
        // The data takes the colour if the background standing now is a default one, so this is
        // asked before the background is deleted or loaded below.
        if (view != null && IsDefault(RoomDataModule.GetRoomInfo<RoomInfoNew>().BackGround))
            RoomDataModule.SetBackground(color);
        if (isFromItem && isRemove)
            DeleteOther(view?.UID ?? "", ItemCategory.OutEnvColor);
        else if (isFromItem)
            RoomTool.LoadDefaultBackGround();
        // The view is looked up again, since the one read above may have been destroyed or
        // replaced by the lines between.
        AroundView?.UpdateMatColor(color);
    }

    /// <summary>
    /// Whatever isn't a left or right wall gives the floor, so a caller has to sort out other
    /// categories first. A null cube gives null.
    /// </summary>
    static RoomObjInfo PartOf(RoomSpaceInfo cube, ItemCategory category) => category switch
    {
        ItemCategory.LeftWallColor => cube?.WallLeft, ItemCategory.RightWallColor => cube?.WallRight, _ => cube?.Floor,
    };

    /// <summary>
    /// Goes to Paint without touching the colour in the cube's record. The record gets its colour
    /// from OnWallFloorColorChange, when the palette is saved or cancelled.
    /// </summary>
    static void Preview(ItemCategory category, Color color)
    {
        var cube = ChosenCube;
        if (IsDefault(PartOf(cube, category)))
            Paint(cube, category, new(color));
    }

    static void Paint(RoomSpaceInfo cube, ItemCategory category, ColorParam color) =>
        RoomTool.UpdateOtherObjMatColor(cube, category, color.r, color.g, color.b, color.a);

    /// <summary>In the colour that it has, or had last.</summary>
    void PutUsual(ItemCategory category, RoomSpaceInfo cube)
    {
        // This has to come before loading, which puts another part where the coloured one stands.
        KeepColour(category, cube);
        if (category == ItemCategory.LeftWallColor)
            RoomTool.LoadDefaultWallLeft();
        else if (category == ItemCategory.RightWallColor)
            RoomTool.LoadDefaultWallRight();
        else
            RoomTool.LoadDefaultFloorNew();
        // The default part must be in place by now, as OnWallFloorColorChange passes over others.
        // Say a default left wall was red and was taken off: TakeOff kept red under this cube and
        // LeftWallColor, KeepColour above finds no wall and leaves the entry alone, and the new
        // wall turns red here. With no entry the part stays as it was loaded.
        if (cube != null && lastColours.TryGetValue((cube, category), out var colour))
            OnWallFloorColorChange(category, colour, cube);
    }

    void KeepColour(ItemCategory category, RoomSpaceInfo cube)
    {
        // PartOf yields a floor or a wall, so what isn't a FloorInfo is cast to WallInfo. A
        // missing or bought part leaves the earlier entry standing, which is what lets the colour
        // come back later.
        if (PartOf(cube, category) is { } part && IsDefault(part))
            lastColours[(cube, category)] = part is FloorInfo floor ? floor.colorParam : ((WallInfo)part).colorParam;
    }

    void TakeOff(ItemCategory category)
    {
        var cube = ChosenCube;
        // The colour and the object id are both read from the record, so the record goes last, in
        // RemoveOtherObj.
        KeepColour(category, cube);
        if (PartOf(cube, category) is { } part)
        {
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(Here, part.object_id));
            // Views of walls are filed under LeftWall and RightWall, not under the colour
            // categories, hence the translation. A floor has no such step.
            if (category != ItemCategory.NewFloorColor)
                RoomTool.GetSpaceView(cube)?.RemoveView(category == ItemCategory.LeftWallColor ? ItemCategory.LeftWall : ItemCategory.RightWall);
        }
        RoomDataModule.RemoveOtherObj(category);
    }

    void OnWallFloorColorSave(ItemCategory category, ColorParam color, RoomSpaceInfo cube)
    {
        OnWallFloorColorChange(category, color, cube);
        HistoryColorSave(color);
    }

    /// <summary>
    /// The same way as a save, but the colour doesn't enter the history. The sender passes the
    /// colour that is to stand.
    /// </summary>
    void OnWallFloorColorCancelSave(ItemCategory category, ColorParam color, RoomSpaceInfo cube) => OnWallFloorColorChange(category, color, cube);

    /// <summary>Into the room's data. What was bought keeps its own colours.</summary>
    void OnWallFloorColorChange(ItemCategory category, ColorParam color, RoomSpaceInfo cube)
    {
        if (category == ItemCategory.OutEnvColor)
        {
            // It was kept with each move of the finger.
            if (IsDefault(RoomDataModule.GetRoomInfo<RoomInfoNew>()?.BackGround))
                ColourAround(color.ToUnityColor(), false, false);
            return;
        }
        // Cubes that are furniture have messages of their own, which go to OnCubeColorChange.
        if (category == ItemCategory.CubeColor)
            return;
        if (category is not (ItemCategory.LeftWallColor or ItemCategory.RightWallColor or ItemCategory.NewFloorColor))
            throw new ArgumentOutOfRangeException(nameof(category), category, "has no colour");
        if (!IsDefault(PartOf(cube, category)))
            return;
        var shown = color.ToUnityColor();
        if (category == ItemCategory.LeftWallColor)
            RoomDataModule.SetSpaceWallLeft(cube, shown);
        else if (category == ItemCategory.RightWallColor)
            RoomDataModule.SetSpaceWallRight(cube, shown);
        else
            RoomDataModule.SetSpaceFloor(cube, shown);
        Paint(cube, category, color);
    }

    static void OnCubeColorChange(string objectId, ColorParam color)
    {
        if (objectId != null)
            RoomTool.ChangeCubColor(objectId, color.ToUnityColor(), Here);
    }

    static void OnBtnUICubeColorCancelSave(string objectId, ColorParam color) => OnCubeColorChange(objectId, color);

    /// <summary>
    /// Takes the colour from the cube's own record, as the message brings just an id. An id that
    /// isn't a colour cube's is passed over.
    /// </summary>
    void OnBtnUICubeColorSave(string objectId)
    {
        if (RoomDataModule.RoomInfo?.FindFurnitureInfo(objectId) is not CubeFurnitureInfo cube)
            return;
        OnCubeColorChange(objectId, cube.colorParam);
        HistoryColorSave(cube.colorParam);
    }

    /// <summary>The newest first.</summary>
    public static void HistoryColorSave(ColorParam color) => RoomDataModule.SetCacheHistoryColor(
        [.. (RoomDataModule.HistoryColors ?? []).Prepend(Write(color)).Take(RoomConst.HistoryMaxCount)]);

    static ColorRGBAMsg Write(ColorParam color) => new() { r = color.r, g = color.g, b = color.b, a = color.a };

    static void HistoryColorDelete(int index)
    {
        // No list yet, or an index outside it, changes nothing.
        if (RoomDataModule.HistoryColors is not { } colors || index < 0 || index >= colors.Count)
            return;
        colors.RemoveAt(index);
        RoomDataModule.SetCacheHistoryColor(colors);
    }

    /// <summary>
    /// The panel isn't told until the server has answered: TellCollected broadcasts on success and
    /// keeps quiet otherwise.
    /// </summary>
    void OnUICollectColor(ColorParam color) => Net.PostPaletteColorAddMsg(new() { color = Write(color), space_id = Here }, TellCollected);

    static void CollectColorDelete(int index)
    {
        // The server knows a collected colour by its id, so the index of the row is translated
        // first; -1 means that there is none to delete.
        if (RoomDataModule.GetCollectColorId(index) is var id and not -1)
            Net.PostPaletteColorDeleteMsg(id, TellCollected);
    }

    static void TellCollected(bool success)
    {
        if (success)
            Messenger.Broadcast(MsgType.UpdateUICollectColor);
    }

    /// <param name="which">Of which row, as the message that names it.</param>
    void OnUIColorDelete((int Row, int Index) which)
    {
        if (which.Row == MsgType.UICollectColorDelete)
            CollectColorDelete(which.Index);
        else if (which.Row == MsgType.UIHistoryColorDelete)
            HistoryColorDelete(which.Index);
    }
}
