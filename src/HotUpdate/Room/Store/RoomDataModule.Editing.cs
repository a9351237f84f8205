/*
 * Keeps what lasts through a spell of decorating: the wishes for opening the panel, a backup of
 * the room, and the mark that a save is still owed. DeepClone makes the backup,
 * SetRoomInfoDeepClone puts it back, and SaveRoom drops it and sets IsUnsaved until SetSaved is
 * called. The FromCatch methods and RemoveOrnament work on the backup, not on the live room. The
 * rest caches colours and the cube count in LocalStorage by user id.
 */
using System.Collections.Generic;
using DovFramework;

// While the owner decorates: what the panel opens with, and the room as it was.
public partial class RoomDataModule
{
    RoomEditorMenuType _roomEditPanelDefaultMenuType = RoomEditorMenuType.None;
    bool _roomEditPanelOpenShopFlag;
    int _theDefaultTab;
    (string CardId, string CardType, int MenuId, int MenuType) _theDefaultSelectedCardId;
    List<string> _theTempFittingIds;
    /// <summary>
    /// Null while there is no backup; the readers below then give null, 0 or an empty list.
    /// </summary>
    RoomInfoNew _deepCopyWithBinarySerialize;

    // Each answer is given once.
    public void SetRoomEditPanelDefaultMenuType(RoomEditorMenuType type) => _roomEditPanelDefaultMenuType = type;
    public void SetRoomEditPanelDefaultMenuId(int id) => _theDefaultTab = id;
    public void SetRoomEditPanelDefaultCardId(string id, string type, int menuId, int menuType) => _theDefaultSelectedCardId = (id, type, menuId, menuType);
    public void SetRoomEditPanelTempFittingData(List<string> ids) => _theTempFittingIds = ids;
    public void SetIsOpenShop(bool opens) => _roomEditPanelOpenShopFlag = opens;

    public RoomEditorMenuType GetRoomEditPanelDefaultMenuType() => Take(ref _roomEditPanelDefaultMenuType, RoomEditorMenuType.None);
    public int GetRoomEditPanelDefaultMenuId() => Take(ref _theDefaultTab, 0);
    public (string CardId, string CardType, int MenuId, int MenuType) GetRoomEditPanelDefaultCardId() => Take(ref _theDefaultSelectedCardId, default);
    /// <summary>
    /// If it was never set, the first call gives null, as the field starts so; later ones give an
    /// empty list. Callers have to take both.
    /// </summary>
    public List<string> GetRoomEditPanelTempFittingData() => Take(ref _theTempFittingIds, []);
    public bool GetRoomEditPanelOpenShopFlag() => Take(ref _roomEditPanelOpenShopFlag, false);

    /// <summary>
    /// By ref, so the caller's own field is reset: with _theDefaultTab at 3 the first call returns
    /// 3 and the next 0.
    /// </summary>
    static T Take<T>(ref T field, T afterwards)
    {
        var value = field;
        field = afterwards;
        return value;
    }

    public void DeepClone() => _deepCopyWithBinarySerialize = CloneUtility.DeepCopyWithJsonConvert(GetRoomInfo<RoomInfoNew>());
    public bool HasRoomBackupData() => _deepCopyWithBinarySerialize != null;
    public void ClearRoomBackupData() => _deepCopyWithBinarySerialize = null;
    /// <summary>
    /// Copied once more, so changes to a room that was put back don't reach the backup.
    /// </summary>
    public RoomInfoNew GetCacheRoomInfoNew() => CloneUtility.DeepCopyWithJsonConvert(_deepCopyWithBinarySerialize);

    /// <summary>The room as it was when editing began.</summary>
    public void SetRoomInfoDeepClone(bool operatesNext)
    {
        // The backup is read after this, so Clear must leave it standing.
        Clear();
        SetRoomInfo(GetCacheRoomInfoNew(), RoomAllUserInfo);
        if (operatesNext)
            CanEnterRoomOperateState = true;
    }

    public void SetRoomInfo(IRoomInfo info, List<room_user_info> users)
    {
        RoomData?.SetRoomInfo(info);
        RoomData?.SetUserInfos(users);
        SetDefaultOwnerUserId();
    }

    public int GetBackupSpaceCount() => _deepCopyWithBinarySerialize?.SpaceInfos?.Count ?? 0;
    public List<FurnitureInfoOutRoom> GetFurnitureOutOfRoomFromCatch() => [.. _deepCopyWithBinarySerialize?.AllFurnitureOffRoom ?? []];
    public RoomObjInfo GetRoomObjInfoFromCatch(string objectId) => _deepCopyWithBinarySerialize?.FindFurnitureInfo(objectId);

    public void RemoveOrnament(string objectId)
    {
        // Only the first ornament with this id goes, and a missing backup or id changes nothing.
        var ornaments = _deepCopyWithBinarySerialize?.AllOrnamentInfos;
        if (ornaments?.Find(o => o.object_id == objectId) is { } ornament)
            ornaments.Remove(ornament);
    }

    /// <summary>Decorated, and the server hasn't got it yet.</summary>
    public bool IsUnsaved { get; private set; }

    /// <summary>Weather that was given up for another light. The server hears of it with the room: until then it could come back.</summary>
    public WeatherStickInfo GivenUpWeather { get; private set; }

    public void SaveRoom()
    {
        // Has to come before ClearRoomBackupData, which drops the stick. With ServerNow at 400, a
        // stick lasting to 500 that the live room no longer has is kept as given up; one that
        // ended at 300 isn't, nor is any while ServerNow is unknown.
        if (_deepCopyWithBinarySerialize?.weather_stick is { } stick && stick.expire_time > PersonalRoomData?.ServerNow
            && GetRoomInfo<RoomInfoNew>()?.weather_stick == null)
            GivenUpWeather = stick;
        IsUnsaved = true;
        ClearRoomBackupData();
        SetNewUser();
    }

    public void SetSaved() => (IsUnsaved, GivenUpWeather) = (false, null);

    public void SetNewUser()
    {
        // Without extra data the mark is neither set nor saved.
        if (RoomExtraData == null)
            return;
        RoomExtraData.IsOldUser = true;
        SaveRoomExtraData(new() { [nameof(RoomExtraData.IsOldUser)] = true });
    }

    public void SetRoomExtraData(RoomExtraData data) => RoomExtraData?.Copy(data);

    public bool Msg2Info(RoomInfoReceiveMsg reply, out IRoomInfo info)
    {
        // Changes the reply itself, so it must come before space_info is read. True is the answer
        // in each case and says nothing about the room.
        reply.AddDefaultDataAndUpgradeMsg();
        info = reply.space_info;
        return true;
    }

    public static string GetColorCacheKeyV2(string userId) => $"PaletteColorItem_{userId}_Color";
    public static string GetCacheKeyCube(string userId) => $"RoomDataModule_{userId}_Cube";
    /// <summary>
    /// Shares its key with the colour history, so the text has to be a JSON list that
    /// GetCacheHistoryColor can read.
    /// </summary>
    public void SetColorCache(string userId, string text) => LocalStorage.SetString(GetColorCacheKeyV2(userId), text);
    public string GetColorCache(string userId) => LocalStorage.GetString(GetColorCacheKeyV2(userId), null);
    public void SetCacheCube(string userId, string text) => LocalStorage.SetString(GetCacheKeyCube(userId), text);
    public string GetCacheCube(string userId) => LocalStorage.GetString(GetCacheKeyCube(userId), null);
    public void SetCubeCache(int count) => SetCacheCube(Uid, count.ToString());

    public List<ColorRGBAMsg> GetCacheHistoryColor() => GetCacheHistoryColor(Uid);
    public List<ColorRGBAMsg> GetCacheHistoryColor(string userId) => LocalStorage.GetObject<List<ColorRGBAMsg>>(GetColorCacheKeyV2(userId));
    public void SetCacheHistoryColor(List<ColorRGBAMsg> colors) => SetCacheHistoryColor(Uid, colors);

    public void SetCacheHistoryColor(string userId, List<ColorRGBAMsg> colors)
    {
        // Without an id the key would be PaletteColorItem__Color, shared by everybody who has
        // none.
        if (!string.IsNullOrEmpty(userId))
            SetColorCache(userId, Json.Write(colors));
    }
}
