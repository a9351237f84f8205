/*
 * Receives the phone app's requests for the fitting room and reports back what the avatar wears.
 * The constructor registers OnHandle, which sorts each request by its action and hands it to the
 * methods for items, colours, saving and kept looks. The current outfit lives in the avatar's
 * dress component, its group in the scene model, and Keep copies the outfit into the dictionary
 * shared with the caller. Coroutines run across frames, so they look at m_dispose after a wait;
 * Dispose sets it and unregisters the service.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

/// <summary>A named outfit of the user, and the bit that clothes for it share.</summary>
public class DressUpStatus(string status = GameUtility.Normal, int dressFlag = 1)
{
    public string status = status;
    /// <summary>
    /// A bit mask: clothes suit the status when their ClothState shares a bit with it. With flag 1,
    /// a ClothState of 3 fits and one of 2 doesn't.
    /// </summary>
    public int dressFlag = dressFlag;
}

/// <summary>The wardrobe's editor: does to the avatar what the phone app's page asks for, and tells what it wears then.</summary>
public partial class SpaceDressup
{
    const string Service = "UnityDressEditService";
    /// <summary>
    /// Both gaps are measured from the same last accepted tap, whichever kind it was.
    /// </summary>
    const float ItemGap = 0.2f, RemoveAllGap = 0.1f;

    readonly DressUpStatus m_dressUpStatus;
    readonly ET_Avatar _mAvatar;
    readonly DressupSceneModel _dressupSceneModel;
    /// <summary>
    /// Owned jointly with whoever created this object: Keep replaces the entry of the current
    /// status, and saving changes the other entries.
    /// </summary>
    readonly Dictionary<string, DT_DressUp> _dtDressUpDict;
    readonly CurResLoaderHandle curResLoader = new();
    bool isAvatarInit, m_dispose, m_isLookHead;
    /// <summary>
    /// Minus infinity makes the first tap pass whatever the gap.
    /// </summary>
    double _lastClikTime = double.NegativeInfinity;
    int curActionVersion;

    /// <summary>Something is being put on; a save runs; the page shows the finished look.</summary>
    bool isWait, isSaving, isBanSetDress;
    /// <summary>
    /// Both values come from the last card handled and go out with later reports, even after that
    /// card was taken off.
    /// </summary>
    bool _assetItemHasOfflineItem;
    string _assetItemCollocationID = "";

    CM_DressUp Dress => _mAvatar.GetCom<CM_DressUp>();
    DressupGroupInfo Group => _dressupSceneModel.GetDressUpGroupInfo(GetStatus());

    public SpaceDressup(ET_Avatar avatar, DressupSceneModel dressupSceneModel, Dictionary<string, DT_DressUp> dtDressUpDict)
    {
        _mAvatar = avatar;
        _dressupSceneModel = dressupSceneModel;
        _dtDressUpDict = dtDressUpDict;
        m_dressUpStatus = new(dressupSceneModel.GetStatus(), dressupSceneModel.GetDressFlag());
        Dress.onDressUpComplete += FirstDressed;
        // The suit worn on entry didn't come through SetCloth, so its style parts are recorded
        // here. TakeOffSingle needs them to tell whether the suit is complete again.
        if (!Group.IsNull())
            GetSuitItemAssetIds(_styleItemAssetIds[GetSelectedSuitId()] = []);
        YLog.Debug("===========SpaceDressup Load========");
        // Registered last, when the fields that OnHandle relies on are set.
        NativeManager.AddNativeService(Service, OnHandle);
    }

    void FirstDressed()
    {
        // The handler stays subscribed until Dispose, so the flag limits the forced detail level
        // to the first time.
        if (isAvatarInit)
            return;
        isAvatarInit = true;
        _mAvatar.ForceLodLevel(0);
    }

    public void Dispose()
    {
        if (m_dispose)
            return;
        // Set before the rest, so that running coroutines stop at their next check. A second call
        // returns above.
        m_dispose = true;
        curResLoader.CancelLoadRes(curResLoader.id);
        if (Dress is { } dress)
            dress.onDressUpComplete -= FirstDressed;
        YLog.Debug("===========SpaceDressup UnLoad========");
        NativeManager.RemoveNativeService(Service);
    }

    public void SetAvatarActive(bool active)
    {
        if (_mAvatar?.SceneObject != null)
            _mAvatar.SceneObject.SetActive(active);
    }

    public string GetStatus() => m_dressUpStatus.status;

    public int GetDressFlag() => m_dressUpStatus.dressFlag;

    public DressupGroupInfo GetGroupInfo(string status) => _dressupSceneModel.GetDressUpGroupInfo(status);

    public void SetGroupInfo(string status, DressupGroupInfo group) => _dressupSceneModel.SetDressUpGroupInfo(status, group);

    /// <summary>
    /// An empty id clears the group; callers use "" for that.
    /// </summary>
    void SetGroup(string suitId)
    {
        var group = new DressupGroupInfo();
        group.SetSuitId(suitId);
        SetGroupInfo(GetStatus(), group);
    }

    public string GetSelectedSuitId() => Group.IsNull() ? null : KeyOf(Group.GetSuitId());

    /// <summary>
    /// Cuts at the first '$': "12$3" gives "12", and an id without one comes back whole. Card ids
    /// are compared in this form.
    /// </summary>
    static string KeyOf(string suitId) => suitId.Split('$')[0];

    IEnumerator OnHandle(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (m_dispose)
            yield break;
        string text = request.param == null ? "" : Json.TextOf(request.param);
        YLog.Debug($"Dressup | {request.action}, param : {text}");
        // An absent parameter, or a bare 0, 1 or null, leaves parameters null, so an action that
        // may come without any has to allow for it. A string is parsed as JSON.
        var parameters = text is "" or "0" or "1" or "null" ? null : request.param as JObject ?? JObject.Parse(text);
        string action = request.action;
        // Requests during a save are dropped without an error, whatever their action.
        if (isSaving)
            yield break;
        if (isBanSetDress && action is ("SetDressupItemAction" or "RemoveAllClothesAction"))
        {
            YLog.Debug("Dressup | Ban Set Dressup Item");
            yield break;
        }
        // Replaces the general action by a specific one. The cloth, facial, sticker and blind box
        // names then share SetItem, where only the blind box is treated differently.
        if (action == "SetDressupItemAction")
            action = AnalysisDressUpItem(ReadCard(parameters));
        switch (action)
        {
            case "SetClothAction" or "SetFacialAction" or "SetStickerAction" or "SetBlinkBoxAction":
                yield return SetItem(action, parameters);
                break;
            case "SetPartColorAction":
                SetPartColor(parameters);
                NoticeDressupToNative(0);
                break;
            case "RemoveAllClothesAction":
                RemoveAll();
                break;
            case "LookAtHead" or "LookAtBody" or "LookAtFeet":
                m_isLookHead = action == "LookAtHead";
                // As a number: its listeners know no other form.
                Messenger.Broadcast(MsgType.LookAtAvatar, m_isLookHead ? UserAvatarSettingCameraController.LOOK_AT_HEAD
                    : action == "LookAtFeet" ? UserAvatarSettingCameraController.LOOK_AT_FEET : UserAvatarSettingCameraController.LOOK_AT_BODY);
                break;
            case "FullScreen":
                Messenger.Broadcast(MsgType.FullScreen, text);
                result.Value = new JObject { ["is_own"] = !FindUnpaid().Any };
                break;
            case "FullScreenToBefore":
                Messenger.Broadcast(MsgType.FullScreenToBefore, text);
                break;
            case "InitSprite":
                // The first report waits until the avatar is dressed, and it doubles as the answer
                // to this request.
                yield return Settle();
                if (m_dispose)
                    break;
                ShowEffects();
                YLog.Debug("Dressup | InitSprite finish");
                result.Value = NoticeDressupToNative(0);
                break;
            case "SetQvModelSwitch":
                SetQvModelSwitch((int?)parameters?["qv_model"] == 1);
                break;
            case "SnapShoot":
                yield return SetSnapshoot(parameters, result);
                break;
            case "NewSaveDress":
                // Saving is skipped while a card is being put on, as the outfit would be caught
                // halfway.
                if (!isWait)
                    IsShowShoppingCart(result);
                break;
            case "SaveDressCompleted":
                if (!isWait)
                    yield return Save(parameters, result);
                break;
            case "BackToEdit":
                isBanSetDress = false;
                break;
            case "SaveCollocation":
                if (!isWait)
                    yield return DressupSaveCollocation(parameters, result);
                break;
            case "UpdateCollocation":
                yield return DressupUpdateCollocation(result, parameters);
                break;
            case "DeleteCollocation":
                DressupDeleteCollocation(parameters);
                break;
        }
    }

    void DressupDeleteCollocation(JObject parameters) => CollocationIdDelete((string)parameters["collocation_id"]);

    /// <summary>
    /// Gives a new object with each call, so changes that SetItem makes to its card don't reach the
    /// request.
    /// </summary>
    static DressUpUIItemInfo ReadCard(JObject parameters) => Json.Read<DressUpUIItemInfo>(parameters["assetItem"]);

    /// <summary>Whether enough time has passed since the last tap.</summary>
    bool Accept(float gap)
    {
        // With a gap of 0.2 and a tap accepted at 5.0, one at 5.15 is refused. One at 5.25 passes,
        // because the refused tap didn't move the time.
        if (Time.UnscaledNow - _lastClikTime < gap)
            return false;
        _lastClikTime = Time.UnscaledNow;
        return true;
    }

    void RemoveAll()
    {
        if (!Accept(RemoveAllGap))
            return;
        // The group is cleared before the report, or the app would still mark the old suit.
        SetGroup("");
        Dress.RefreshToDefaultDressUp();
        NoticeDressupToNative(0);
    }

    void SetQvModelSwitch(bool on)
    {
        Dress.data.Model.QVModel = on;
        Dress.RefreshPartColor();
        // Leaving a blind box changes what the app has to mark, so it gets a report, which keeps
        // the outfit as well. Otherwise keeping it is enough.
        if (BreakBlindBox())
            NoticeDressupToNative(0);
        else
            Keep();
    }

    void ShowEffects()
    {
        Dress.data.SetIsShowTailingEffect(true, true);
        Dress.data.SetIsShowFootprintsEffect(true, true);
    }

    // What the avatar wears, for the phone app to mark.

    public AvatarDressupInfoToNative GetSelectedDressupInfo(int status)
    {
        if (_mAvatar == null)
            return new();
        var colours = Dress.data.Model.PartColorDatas.Values;
        var ids = new List<string>(20);
        // Either half of a colour may be missing; the null ids this adds are removed below,
        // together with empty group names.
        foreach (var colour in colours)
        {
            ids.Add(colour.firstColor?.asset_id);
            ids.Add(colour.secondColor?.asset_id);
        }
        ids.AddRange(Worn());
        ids.AddRange([Group.style, Group.collocation, Group.blindBox]);
        ids.RemoveAll(string.IsNullOrEmpty);
        // A colour without a shade repeats its first colour, so color_info and color_shade_info
        // have the same length and pair up by index.
        return new()
        {
            id_list = ids,
            qv_model = Dress.data.Model.QVModel ? 1 : 0,
            color_info = [.. colours.Select(c => c.firstColor)],
            color_shade_info = [.. colours.Select(c => c.secondColor ?? c.firstColor)],
            status = status,
            has_offline_item = _assetItemHasOfflineItem,
            collocation_id = _assetItemCollocationID,
        };
    }

    /// <summary>
    /// Evaluated anew at each enumeration. Code that changes the outfit while using the ids has to
    /// copy them first.
    /// </summary>
    IEnumerable<string> Worn() => Dress.GetAllPartIds().Where(id => !DressUpConst.CheckIsDefault(id));

    /// <summary>Another fitting room may come in front: this is what comes back after it.</summary>
    void Keep() => _dtDressUpDict[GetStatus()] = Dress.data.DeepClone();

    /// <returns>What it told.</returns>
    AvatarDressupInfoToNative NoticeDressupToNative(int status)
    {
        // Status 1 says that the clothes don't suit the current status; the other calls here pass
        // 0. The outfit is kept on either, so the dictionary is as fresh as the last report.
        var report = GetSelectedDressupInfo(status);
        Keep();
        var options = new Dictionary<string, object> { ["sceneName"] = "UserAvatarSettings" };
        NativeManager.SendNativeService(ServiceConstant.SceneUiUpdateService, "setDressupCallback", report, options)?
            .AddCallback(answer => YLog.Debug("Dressup | NoticeDressupToNative " + answer), error => YLog.Error("Dressup | NoticeDressupToNative " + error.msg));
        return report;
    }

    /// <summary>
    /// Only records the error. The calling coroutine has to end by itself.
    /// </summary>
    static void RequestFailed(ServiceBusCaller.Result result, ServiceBusCaller.RemoteError error) =>
        result.Error = new ServiceBusCaller.ServiceException((int)error.code, error.msg, error.tips, error.result);

    internal static void RequestFailed(ServiceBusCaller.Result result, string message) =>
        RequestFailed(result, new ServiceBusCaller.RemoteError { code = ServiceBusCaller.ErrorCode.Unknown, msg = message, tips = message });
}
