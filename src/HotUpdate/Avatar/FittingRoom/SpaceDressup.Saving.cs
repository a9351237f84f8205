/*
 * Saves the outfit, takes pictures of it and stores looks that the user wants to keep. Save guards
 * the whole run with isSaving, SaveDress builds the body, and SaveOutfit posts it, updates the
 * local data and then renders the pictures. SaveOutfit is static and gets what it needs as
 * arguments, so it can finish after the fitting room has closed. Kept looks go through
 * SendCollocation, both new and updated ones. Failures are written into the result, and the
 * coroutine then ends.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

// Pictures, the profile, and looks to keep.
public partial class SpaceDressup
{
    const double Timeout = 10;
    static readonly ServiceBusCaller.RemoteError signedOut = new() { code = ServiceBusCaller.ErrorCode.SignedOut, msg = "the wearer has signed out" };

    /// <summary>
    /// The toy card isn't among them; SaveDress adds it for a registration.
    /// </summary>
    static readonly string[] savedPictures = ["a_pose_path", "head_path", "empty_state_path", "has_state_path", "sit_state_path"];

    /// <summary>
    /// Works on a clone, so that a change of clothes during the rendering doesn't show in the
    /// pictures.
    /// </summary>
    IEnumerator Render(List<string> names, Action<SnapshotResponseBean> take) => Render(Dress.data.DeepClone(), names, take, () => m_dispose);

    /// <summary>Pictures of an outfit. Ends in any case; without pictures their record says why.</summary>
    static IEnumerator Render(DT_DressUp worn, List<string> names, Action<SnapshotResponseBean> take, Func<bool> isOver)
    {
        // The task is polled once a frame, which keeps the coroutine from blocking and lets isOver
        // end the wait early.
        var run = SnapshotService.Instance.StartSnapshotDressUp((worn, new SnapshotRequestBean { snapImages = names }));
        while (!run.IsCompleted && !isOver())
            yield return null;
        // Result is read only after success, since on an unfinished task it would block and on a
        // failed one throw. The error text comes from the exception, else from the service's own
        // error. If the room closes midway there is neither, and it reads "no pictures".
        var pictures = (run.IsCompletedSuccessfully ? run.Result.Value as SnapshotResponseBean : null)
            ?? new() { error = run.Exception?.InnerException?.Message ?? (run.IsCompletedSuccessfully ? run.Result.Error?.Message : null) ?? "no pictures" };
        // Where no picture of this state was made, the one of the empty state stands in.
        if (string.IsNullOrEmpty(pictures.has_state_path))
            pictures.has_state_path = pictures.empty_state_path;
        YLog.Debug("Dressup | SnapShoot start CoSnapshot finish : " + Json.Write(pictures));
        take(pictures);
    }

    IEnumerator SetSnapshoot(JObject parameters, ServiceBusCaller.Result result)
    {
        SnapshotResponseBean pictures = null;
        yield return Render(parameters["snapImages"].ToObject<List<string>>(), p => pictures = p);
        if (EditorDebugController.Instance is { isDebug: true })
            yield return NativeUtil.UploadPictureToNative(result, pictures);
        else
            result.Value = JObject.FromObject(pictures);
    }

    IEnumerator Save(JObject parameters, ServiceBusCaller.Result result)
    {
        // While this is set, OnHandle drops requests and a SetItem that is still loading gives up,
        // so the outfit saved is the one on screen.
        isSaving = true;
        isBanSetDress = false;
        try
        {
            yield return SaveDress(parameters, result);
        }
        finally
        {
            isSaving = false;
            // Broadcast after a failed save as well, so listeners can't take it as a sign of
            // success.
            Messenger.Broadcast(MsgType.DressUpCompleted);
        }
    }

    IEnumerator SaveDress(JObject parameters, ServiceBusCaller.Result result)
    {
        bool isRegister = (bool?)parameters?["isRegister"] ?? false;
        SaveDressBusinessTrack(isRegister, "click");
        // Without pictures the body has no image_url, and the null uid becomes the user's own.
        // GetStatus picks the outfit that is read live from the avatar.
        var body = GetSaveDressupInfo(GetStatus(), _mAvatar, _dtDressUpDict, GetGroupInfo, null, null, out var record);
        if (body == null)
        {
            RequestFailed(result, "Unknown2");
            yield break;
        }
        // The fitting room may have closed by the time the server answers.
        var worn = Dress.data.DeepClone();
        // The first callback runs when the server has accepted the clothes, before any picture
        // exists. A closed room skips the tracking and cuts the rendering short, but the save
        // still counts.
        yield return SaveOutfit(body, record, () => worn, isRegister ? ["toy_card_path", .. savedPictures] : [.. savedPictures], result, () =>
        {
            if (!m_dispose)
                SaveDressBusinessTrack(isRegister, "save");
        }, () => m_dispose);
    }

    /// <summary>The clothes first: they are kept even when the program ends while the pictures are taken.</summary>
    /// <param name="worn">What the pictures show.</param>
    /// <param name="pictureNames">Null for those that every saved look has.</param>
    public static IEnumerator SaveOutfit(
        Dictionary<string, object> body, Equipments record, Func<DT_DressUp> worn, List<string> pictureNames, ServiceBusCaller.Result result,
        Action saved = null, Func<bool> isOver = null)
    {
        // Noted before the first wait, so that IsLeft can compare it with whoever is signed in
        // later. An empty id turns that check off.
        string wearer = DataManager.GetMyUid();
        var request = HttpRequest.HttpPostRequest("user/user/info/saveprofile", body, Timeout);
        yield return request;
        if (!request.IsValid)
        {
            RequestFailed(result, request.Error);
            yield break;
        }
        // The server has the outfit by now, but the local data belongs to somebody else, so
        // nothing below may run.
        if (IsLeft())
        {
            RequestFailed(result, signedOut);
            yield break;
        }
        CheckPoint.OpcpAvatarSaveCPend();
        saved?.Invoke();
        LocalStorage.SetString(RoomConst.FloatingIconPathKey, "");
        Remember(record);

        SnapshotResponseBean pictures = null;
        // The wait also ends when the user changes or the room closes. In the first case the
        // result is an error, in the second a reply without new pictures.
        yield return Render(worn(), pictureNames ?? [.. savedPictures], p => pictures = p, () => IsLeft() || isOver?.Invoke() == true);
        if (IsLeft())
        {
            RequestFailed(result, signedOut);
            yield break;
        }
        // Missing pictures are logged and don't fail the save, because the clothes are already
        // stored.
        if (!pictures.success)
            YLog.Error("Dressup | saved without pictures: " + pictures.error);
        // The paths are added to the server's own answer, or to an empty object if that isn't a
        // JSON object. A path that is null is still written under its name.
        var reply = request.Result as JObject ?? [];
        foreach (var (name, path) in new[]
        {
            ("a_pose_path", pictures.a_pose_path), ("head_path", pictures.head_path), ("empty_state_path", pictures.empty_state_path),
            ("has_state_path", pictures.has_state_path), ("toy_card_path", pictures.toy_card_path), ("sit_state_path", pictures.sit_state_path),
        })
            reply[name] = path;
        result.Value = reply;
        YLog.Debug("Dressup | SaveDressOfNotRegister start send to native json : " + reply);
        AsyncCommandRunner.Instance.RequestMyAvatarInfo();

        // Somebody else may be signed in by now, who neither wears this nor looks like it.
        bool IsLeft() => wearer != "" && wearer != DataManager.GetMyUid();
    }

    internal static void Remember(Equipments record)
    {
        // Without avatar info, or without its assetInfo, there is nothing local to update.
        if (DataManager.GetMyAvatarInfo() is not { assetInfo: { } mine } me)
            return;
        bool isOther = mine.SetEquipments(record);
        DataManager.Instance.SetAvatarInfo(me);
        var from = NAModuleMgr.Instance.CurrentModule<UserAvatarSettingModuleEntry>()?._enterParams;
        // The space is told only if the equipment differs, the user came from the personal space
        // page and a space id is known.
        if (isOther && from is { previousPage: "PersonalSpacePage", space_id.Length: > 0 })
            DressChange2Server(from.space_id);
    }

    /// <summary>
    /// Nobody waits for the answer; a failure is just logged.
    /// </summary>
    public static void DressChange2Server(string spaceId) =>
        HttpRequest.HttpPostRequest("api/proxy/userspace/dress/change", new Dictionary<string, object> { ["space_id"] = spaceId }, Timeout)?
            .AddCallback(null, _ => YLog.Error("DressChange2Server failed!"));

    // Looks that the user keeps.

    /// <summary>Colours aren't kept with a look.</summary>
    Dictionary<string, object> GetMyCollocationDressupInfo(string iconPath, string collocationId)
    {
        // Null lets SendCollocation report its failure text instead of sending a request.
        if (_mAvatar == null)
            return null;
        var body = new Dictionary<string, object>
        {
            ["thumb_path"] = iconPath,
            ["collocation"] = new Dictionary<string, object>
            {
                ["item"] = WornLook().ToList(), ["color_info"] = new JArray(), ["clolor_shade_info"] = new JArray(), ["qv_model"] = Dress.data.Model.QVModel ? 1 : 0,
            },
        };
        // Present for an update and absent for a new look, whose id comes back in the answer.
        if (!string.IsNullOrEmpty(collocationId))
            body["collocation_id"] = collocationId;
        return body;
    }

    /// <summary>
    /// The toy card's path wins when both keys are there. A key that holds JSON null still counts
    /// as present and gives a null path, and the exception is thrown only when both keys are
    /// missing.
    /// </summary>
    static string IconPath(JObject parameters) =>
        (string)(parameters["toy_card_path"] ?? parameters["collocation_path"] ?? throw new ArgumentException("neither toy_card_path nor collocation_path"));

    IEnumerator DressupSaveCollocation(JObject parameters, ServiceBusCaller.Result result)
    {
        // Unpaid items open the shopping cart in place of saving, and the result stays empty.
        var unpaid = FindUnpaid();
        if (unpaid.Multis.Count + unpaid.Singles.Count > 0)
        {
            ShowShoppingCart(unpaid, false);
            yield break;
        }
        string icon = IconPath(parameters);
        if (string.IsNullOrEmpty(icon))
            yield break;
        // Copied before the request, to be compared with what is worn when the answer comes. If
        // they differ, the look is saved but doesn't become the current group.
        var look = WornLook().ToHashSet();
        yield return SendCollocation("save", icon, null, "Unknown3", result);
        // Something else may have been put on meanwhile.
        if (result.Error == null && !m_dispose && (string)(result.Value as JObject)?["collocation_id"] is { Length: > 0 } id && look.SetEquals(WornLook()))
            AddNewCollocationId(id);
    }

    IEnumerator DressupUpdateCollocation(ServiceBusCaller.Result result, JObject parameters)
    {
        yield return SendCollocation("update", IconPath(parameters), (string)parameters["collocation_id"], "Unknown4", result);
        // The app gets no value for an update; an error set by SendCollocation remains.
        result.Value = null;
    }

    IEnumerator SendCollocation(string action, string icon, string id, string failure, ServiceBusCaller.Result result)
    {
        if (GetMyCollocationDressupInfo(icon, id) is not { } body)
        {
            RequestFailed(result, failure);
            yield break;
        }
        var request = HttpRequest.HttpPostRequest("api/proxy/economy-go/usercollocation/" + action, body, Timeout);
        yield return request;
        if (request.IsValid)
            result.Value = request.Result;
        else
            RequestFailed(result, request.Error);
    }

    public void AddNewCollocationId(string collocationId)
    {
        // The new group carries the collocation alone, so a style or blind box named before is
        // gone.
        SetGroupInfo(GetStatus(), new() { collocation = collocationId });
        YLog.Debug($"Dressup | status : {GetStatus()}, AddNewCollocationId : {collocationId}");
    }

    public void CollocationIdDelete(string collocationId)
    {
        // Deleting a look that isn't the current group changes nothing here. Otherwise just the
        // group is cleared, and the clothes stay on.
        if (string.IsNullOrEmpty(collocationId) || Group.collocation != collocationId)
            return;
        SetGroup("");
        YLog.Debug($"Dressup | status : {GetStatus()}, CollocationIdDelete : {collocationId}");
    }
}
