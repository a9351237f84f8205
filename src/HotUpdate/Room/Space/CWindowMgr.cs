/*
 * Tracks the window views of a room and keeps three things together for them: sun shafts, wall
 * shadows and the direction of the main light. Views come in through SetView and leave through
 * RemoveView or Clear, while the lasting on or off state lives in the room's furniture records,
 * not here. A tap runs through SetWindowLightActive(window), which changes the scene, then the
 * record, then starts a delayed save. Moving a window takes a similar path through
 * OnWindowPosChange, for all windows of both walls.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.KivoroFramework.Extension;
using static BaseRoomStateMachine;

/// <summary>Where the room's main light comes from.</summary>
public enum WindowLightDirection { Left, Right, Default }

/// <summary>The room's windows and their light, which shines from one wall at a time.</summary>
public class CWindowMgr : RoomBaseComponent
{
    const int SaveAfter = 2000;

    /// <summary>
    /// Keyed by UID. It says which windows count for a wall, while whether they are lit is read
    /// from the records.
    /// </summary>
    readonly Dictionary<string, CWindowView> _windowViews = [];
    readonly Action _saveWindowLightUnityAction;
    WindowLightDirection _curLightDir = WindowLightDirection.Default;
    string _curEnvType = "";

    /// <summary>The room's light, by its name: windows glow in its colour.</summary>
    public string Mood = "";

    // Each light of a room comes with a sun that stands well; it goes back there.
    Light turned;
    /// <summary>
    /// The turned sun's rotation as it was before this class first changed it, which Default gives
    /// back.
    /// </summary>
    System.Numerics.Quaternion ownRotation;

    /// <summary>
    /// A run of taps ends in one save once they pause for SaveAfter. Save is handed to the main
    /// thread, wherever the delay runs out.
    /// </summary>
    public CWindowMgr(string uid) : base(uid) => _saveWindowLightUnityAction = ((Action)(() => MainThread.Post(Save))).Debounce(SaveAfter);

    public override void InitParam() => Clear();

    public override void Destroy() => Clear();

    /// <summary>
    /// Forgets the views without touching the windows themselves; the remembered sun and Mood stay.
    /// </summary>
    public void Clear()
    {
        _windowViews.Clear();
        (_curEnvType, _curLightDir) = ("", WindowLightDirection.Default);
    }

    public void SetView(CWindowView window)
    {
        // The first view under a UID stays, so another one for the same UID is taken only after
        // RemoveView. This also keeps a repeated call from putting out a shaft that is already
        // shining.
        if (!_windowViews.TryAdd(window.UID, window))
            return;
        window.HideSelfWallClip();
        window.SetSunShaftActive(false);
    }

    public void RemoveView(string uid)
    {
        // A dictionary throws on a null key, so a missing uid is turned away here.
        if (!string.IsNullOrEmpty(uid))
            _windowViews.Remove(uid);
    }

    /// <summary>
    /// Looks in the world by the two ids contained in the uid, not in _windowViews, so it may find
    /// a window that was not registered here.
    /// </summary>
    public CWindowView GetWindowView(string uid) => World.GetCWindowView(RoomEntityFactory.GetObjectIdByUID(uid), RoomEntityFactory.GetSpaceIdByUID(uid));

    public CFurnitureView GetWindowEntity(string objectId, string spaceId) => World.GetCFurnitureView(objectId, spaceId);

    public void SetEnvType(string environmentType)
    {
        _curEnvType = environmentType;
        // At night the shafts go out on each wall that has a lit window. The records stay as they
        // are, so the windows still count as lit.
        if (environmentType?.Contains("Night") == true)
        {
            var (left, right) = IsWindowOnWallLightOn();
            foreach (var window in _windowViews.Values)
                if (IsLeft(window) ? left : right)
                    window.SetSunShaftActive(false);
        }
        // A new environment may bring another sun, so the present direction is applied again.
        ChangeMainLightRotation(_curLightDir);
    }

    public void ResetEnvType() => SetEnvType(_curEnvType);

    public void ChangeMainLightRotation(WindowLightDirection direction)
    {
        // Kept before the sun is looked for: without a sun the wish is not lost, and the next
        // SetEnvType applies it.
        _curLightDir = direction;
        System.Numerics.Vector3? angles = direction switch
        {
            WindowLightDirection.Left => new(38, 2, 6),
            WindowLightDirection.Right => new(38, -274, 6),
            WindowLightDirection.Default => null,
            _ => throw new ArgumentOutOfRangeException(nameof(direction), "type"),
        };
        var sun = Scene.FindAll<Light>().Find(l => l.Kind == LightKind.Directional && l.SceneObject.Layer == 0 && l.Name.Contains("mainLight"));
        if (sun == null)
            return;
        // The own rotation is read only when the sun is a different one. Reading it on each call
        // would store an angle set here, and Default could no longer lead back.
        if (sun != turned)
            (turned, ownRotation) = (sun, sun.Transform.Rotation);
        sun.Transform.Rotation = angles is { } given ? Angles.ToRotation(given) : ownRotation;
    }

    /// <summary>
    /// The wall is asked of the window each time, since a window can be moved from one wall to the
    /// other.
    /// </summary>
    static bool IsLeft(CWindowView window) => window.GetAffectedWall().IsLeft;

    public (List<CWindowView> Left, List<CWindowView> Right) GetWindowViewList() =>
        ([.. _windowViews.Values.Where(IsLeft)], [.. _windowViews.Values.Where(w => !IsLeft(w))]);

    public (int Left, int Right) IsWindowOnWallLightOnCount()
    {
        var (left, right) = GetWindowViewList();
        return (left.Count(w => GetLightIsOn(w.UID)), right.Count(w => GetLightIsOn(w.UID)));
    }

    public (bool Left, bool Right) IsWindowOnWallLightOn()
    {
        var (left, right) = IsWindowOnWallLightOnCount();
        return (left > 0, right > 0);
    }

    /// <summary>
    /// Finds the stored window by object id within this component's space. Null when any link on
    /// the way is missing, which GetLightIsOn reads as off and SetLightIsOn ignores.
    /// </summary>
    WindowFurnitureInfo RecordOf(string uid)
    {
        string id = RoomEntityFactory.GetObjectIdByUID(uid);
        return World.GetCRoomDataModuleData(SpaceId)?.RoomDataModule?.RoomInfo?.GetAllWindowFurnitureInfos()?.Find(w => w.object_id == id);
    }

    public bool GetLightIsOn(string uid) => RecordOf(uid)?.IsLightWindow == true;

    public void SetLightIsOn(string uid, bool isOn)
    {
        if (RecordOf(uid) is { } record)
            record.IsLightWindow = isOn;
    }

    /// <summary>Every window as it is stored.</summary>
    public void SelectLightWindow()
    {
        foreach (var window in _windowViews.Values)
            SetWindowLightActive(window, GetLightIsOn(window.UID));
    }

    /// <summary>
    /// Changes only the scene; the record is the caller's to set. Without a furniture view for the
    /// window, neither shadows, shaft nor sun are touched.
    /// </summary>
    public void SetWindowLightActive(CWindowView window, bool isOn)
    {
        if (GetWindowEntity(window.BussinessId, window.SpaceId) == null)
            return;
        // A window may affect several walls, and each of them loses its shadow while the light is
        // on.
        var (walls, isLeft) = window.GetAffectedWall();
        foreach (string wall in walls)
            World.GetCWallView(wall, SpaceId)?.SetWallShadowActive(!isOn);
        window.SetSunShaftActive(isOn);
        // One that is switched off still counts.
        var (left, right) = IsWindowOnWallLightOnCount();
        // A tap changes the record only afterwards, so the window being switched off is still in
        // the count and more than one means another is lit. With two lit on the left, left is 2
        // and the sun stays Left; with only this one, left is 1, right is 0, and it goes to
        // Default.
        ChangeMainLightRotation(isOn ? isLeft ? WindowLightDirection.Left : WindowLightDirection.Right
            : left > 1 ? WindowLightDirection.Left : right > 1 ? WindowLightDirection.Right : WindowLightDirection.Default);
    }

    /// <summary>The owner's tap. Nothing while the other wall has the light.</summary>
    public void SetWindowLightActive(CWindowView window)
    {
        if (window == null)
            return;
        var (left, right) = IsWindowOnWallLightOn();
        // With none lit on the left and one on the right, a tap on a left window does nothing
        // until the right one is switched off.
        if (IsLeft(window) ? !left && right : !right && left)
            return;
        bool isOn = !GetLightIsOn(window.UID);
        // The scene comes before the record, because the choice of direction counts on the old
        // record.
        SetWindowLightActive(window, isOn);
        SetLightIsOn(window.UID, isOn);
        SaveWindowLightDebounce();
    }

    /// <summary>The light goes to the wall that the window was moved to.</summary>
    public void OnWindowPosChange(string uid)
    {
        var state = World.GetCRoomStateMachine(SpaceId)?.CurState;
        // Only the two edit modes let a move carry the light along, and only for a window that the
        // world knows.
        if (state is not (StateType.DragEditState or StateType.WaitInputEditState) || GetWindowView(uid) is not { } moved)
            return;
        var (leftLit, rightLit) = IsWindowOnWallLightOn();
        // During a drag only a lit window takes the light with it; in WaitInputEditState this
        // check does not apply.
        if (state == StateType.DragEditState && !((leftLit || rightLit) && GetLightIsOn(uid)))
            return;
        bool isLeft = IsLeft(moved);
        var (left, right) = GetWindowViewList();
        // All windows on the moved window's wall are switched on and all on the other wall off, in
        // the scene and in their records.
        foreach (var (windows, isOn) in new[] { (right, !isLeft), (left, isLeft) })
            foreach (var window in windows)
            {
                SetWindowLightActive(window, isOn);
                SetLightIsOn(window.UID, isOn);
            }
    }

    public void SaveWindowLightDebounce() => _saveWindowLightUnityAction();

    void Save()
    {
        // The delay may outlast the room, so world and store are checked anew. Only one's own room
        // is saved, and not while it has backup data.
        if (World?.GetCRoomDataModuleData(SpaceId)?.RoomDataModule is not { IsMeRoom: true } room || room.HasRoomBackupData())
            return;
        room.SaveRoom();
        NetManager.Instance.RoomNet.PostRoomMsg(null);
        YLog.Debug("SaveWindowLight");
    }
}
