/*
 * Runs the palette for two kinds of target, the chosen cube or a colour category of a room space.
 * Opening it notes the colours as they are, and each choice is shown in the room at once.
 * BtnCheckColorCloseClick saves and closes, while CloseColorPanel first sends the noted colours
 * back. Because of that, CloseColorPanel has to run before the chosen thing or the category
 * changes.
 */
using System.Collections.Generic;
using static App.Data.Models.ItemCategory;

namespace KivoroFramework;

// The palette. Until it is closed with its tick, everything can go back.
public partial class RoomEditPanel
{
    static readonly HashSet<int> _totalCanApplyFullMenuType =
        [(int)RoomEditorMenuType.LeftWall, (int)RoomEditorMenuType.RightWall, (int)RoomEditorMenuType.NewFloor];

    int curColorCategory;
    /// <summary>
    /// The colours to go back to, by category; taken anew when the palette opens for a category,
    /// when another space is coloured and after a save.
    /// </summary>
    Dictionary<int, Color> _initColorCache = [];
    /// <summary>
    /// Has at most the chosen cube in it, as SetColor clears it first. An entry here makes
    /// RestoreCacheColor treat the cube rather than the category.
    /// </summary>
    readonly Dictionary<string, Color> _cubeInitColor = [];

    /// <summary>The cube that is being coloured.</summary>
    RoomSpaceInfo _roomSpaceInfo;

    /// <summary>What it got from the palette; null for nothing yet.</summary>
    ColorParam? lastColour;

    bool IsPaletteOpen => viewRef.ColorEditorPanel.SceneObject.ActiveSelf;

    void ShowColorBtn(bool isShow, int category)
    {
        // Must come before curColorCategory changes, or the old colour would go back to the wrong
        // category.
        CloseColorPanel();
        Show(isShow, viewRef.BtnColor.SceneObject);
        if (isShow)
            curColorCategory = category;
        ShowColorRow();
    }

    void ShowFullApplyBtn(bool isShow)
    {
        // Applying to the whole room makes sense only for walls and floor, and with more than one
        // space.
        Show(isShow && _totalCanApplyFullMenuType.Contains(CurSelectedMenuType) && Room.GetSpaceCount() > 1, viewRef.BtnFullApply.SceneObject);
        ShowColorRow();
    }

    void ShowColorRow()
    {
        bool isShown = viewRef.BtnColor.SceneObject.ActiveSelf || viewRef.BtnFullApply.SceneObject.ActiveSelf;
        // The list is laid out again only when the row appears or vanishes, not on each call.
        if (isShown == viewRef.ColorEditorRoot.SceneObject.ActiveSelf)
            return;
        Show(isShown, viewRef.ColorEditorRoot.SceneObject);
        LayList();
    }

    void BtnColorShowClick()
    {
        // A weather stick standing in the room governs colours other than walls and floor, so the
        // user is asked to end it first. This tap then doesn't open the palette, even after a yes.
        if (Room.GetRoomInfo<RoomInfoNew>() is { weather_stick: { } stick } room && World?.GetCWeatherStickView(stick.object_id, Here) != null
            && (ItemCategory)curColorCategory is not (LeftWallColor or RightWallColor or NewFloorColor))
        {
            UIFuncCenter.AskForWeather(() =>
            {
                room.weather_stick = null;
                Messenger.Broadcast(MsgType.CancleCurWeatherStick, stick.object_id, Here);
            });
            return;
        }
        _initColorCache = Room.GetSelectColor();
        _roomSpaceInfo = Room.GetSpaceInfoByIndex(Room.CurSelectSpaceIndex);
        lastColour = null;
        OpenPalette(Menus.GetCurColorCache().GetValueOrDefault(curColorCategory, Color.White),
            OnPalette);
        string card = (ItemCategory)curColorCategory switch { WallColor => "wall_tab_card", NewFloorColor => "floor_tab_card", _ => null };
        if (card != null)
            BusinessTrackHelper.ClickWidget(On(card).SetActionID("edit"));
    }

    void OnPalette(ColorParam color)
    {
        var chosen = Room.GetSpaceInfoByIndex(Room.CurSelectSpaceIndex);
        if (chosen != _roomSpaceInfo)
        {
            // Another cube is coloured from now on; the one before keeps what it has.
            if (lastColour is { } kept && Room.RoomInfo.GetSpaceInfos().Contains(_roomSpaceInfo))
                Messenger.Broadcast(MsgType.UIColorSaveWallFloorEnv, (ItemCategory)curColorCategory, kept, _roomSpaceInfo);
            // From here on, going back concerns the new space only.
            _initColorCache = Room.GetSelectColor();
            _roomSpaceInfo = chosen;
        }
        lastColour = color;
        ItemColorChangeCallBack?.Invoke(curColorCategory, color.ToUnityColor(), false);
    }

    void OpenPalette(Color start, System.Action<ColorParam> changed)
    {
        Show(true, viewRef.ColorEditorHideRoot, viewRef.ColorEditorPanel.SceneObject);
        viewRef.PaletteColorItem.SetDataInfo(new(start), changed, _furnitureId);
    }

    void ClosePalette() => Show(false, viewRef.ColorEditorHideRoot, viewRef.ColorEditorPanel.SceneObject);

    void BtnCheckColorCloseClick()
    {
        // Not CloseColorPanel, which would undo the colour that is about to be saved.
        ClosePalette();
        if (_furnitureId != null && RoomTool.FurnitureIsCub(_furnitureId, Here))
        {
            Messenger.Broadcast(MsgType.UIColorSaveCube, _furnitureId);
            // The colour is final now, so there must be nothing left to go back to.
            _cubeInitColor.Remove(_furnitureId);
        }
        else
            Messenger.Broadcast(MsgType.UIColorSaveWallFloorEnv, (ItemCategory)curColorCategory, viewRef.PaletteColorItem.Color32, _roomSpaceInfo);
        OnFurnitureColorsChanged();
    }

    void BtnColorCloseClick() => CloseColorPanel();

    public void CloseColorPanel()
    {
        // Makes the call harmless when nothing is open; otherwise old colours would be sent over
        // saved ones.
        if (!IsPaletteOpen)
            return;
        RestoreCacheColor();
        ClosePalette();
    }

    void RestoreCacheColor()
    {
        if (_furnitureId != null && _cubeInitColor.TryGetValue(_furnitureId, out var cube))
            Messenger.Broadcast(MsgType.UIColorCancelSaveCube, _furnitureId, new ColorParam(cube));
        else if (_initColorCache.TryGetValue(curColorCategory, out var before))
            Messenger.Broadcast(MsgType.UIColorCancelSaveWallFloorEnv, (ItemCategory)curColorCategory, new ColorParam(before), _roomSpaceInfo);
    }

    /// <summary>Another thing was chosen.</summary>
    void SetColor(bool wasOpen)
    {
        _cubeInitColor.Clear();
        if (!RoomTool.FurnitureIsCub(_furnitureId, Here))
            return;
        // Noted at once on choosing, before the palette can change anything.
        _cubeInitColor[_furnitureId] = RoomTool.GetCubColor(_furnitureId, Here);
        if (wasOpen)
            OnColorPanelShow(_furnitureId);
    }

    void OnColorPanelShow(string id)
    {
        // The colour goes to whatever _furnitureId is at the time of the choice, not to id.
        if (RoomTool.FurnitureIsCub(id, Here) && World?.GetCCubeView(id, Here)?.CubeFurnitureInfo is { } cube)
            OpenPalette(cube.colorParam.ToUnityColor(), color => Messenger.Broadcast(MsgType.CubeColorChange, _furnitureId, color));
    }

    void OnFurnitureColorsChanged()
    {
        _initColorCache = Room.GetSelectColor();
        // Only these menus have their list drawn again after a change of colours.
        if ((RoomEditorMenuType)CurSelectedMenuType is RoomEditorMenuType.LeftWall or RoomEditorMenuType.RightWall or RoomEditorMenuType.NewFloor
            or RoomEditorMenuType.ExternalEnvironment)
            RefreshScrollRect();
    }

    void OnBtnFullApplyClick()
    {
        // Taken before the question is shown, so that a yes applies to the menu it was asked for,
        // even if another is selected meanwhile.
        int menuType = CurSelectedMenuType;
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, Text("mine_personalspace_decorate_unifiedapplication_popup_text"),
            (System.Action)(() => Messenger.Broadcast(MsgType.Apply2Global, menuType)), null, "global_popupbutton_general_center_confirm",
            "global_popupbutton_general_center_think");
    }
}
