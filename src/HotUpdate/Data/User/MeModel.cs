/*
 * Holds the signed-in user's id, VIP state, tags and switches in memory, and the user's basic data
 * on the device too. SetMe comes first: until then GetMe returns null. GetMe takes the user's
 * record from DataManager at each call instead of keeping one. Reset forgets the user at sign-out
 * or change of user.
 */
using System.Collections.Generic;
using System.Linq;

namespace App.Data.Models;

/// <summary>The signed-in user.</summary>
public class MeModel
{
    /// <summary>
    /// Under another key, what devices have already stored would no longer be found.
    /// </summary>
    const string StoredUser = "_localUserInfoMsg";

    public bool IsNewUser;
    public string audit_nickname;
    public int privacy_area_status;
    public List<user_info.Tag> tags;

    string _meUid;
    int _vipType;
    bool _isVipArea, _ecoSystemEnable, _ecoSystemIsInit, missingReported;
    /// <summary>
    /// Filled at the first successful read or by SetLocalUserInfoMsg. While it is null, each read
    /// goes to LocalStorage again.
    /// </summary>
    LocalUserInfoMsg _localUserInfoMsg;

    /// <summary>
    /// Never null, so callers can compare or join it without a check.
    /// </summary>
    public string GetMeUid() => _meUid ?? "";

    public void SetMe(string uid)
    {
        // Errand.Me has to name the same user as _meUid, so the two are set together, here and in
        // Reset.
        _meUid = Errand.Me = uid;
        missingReported = false;
    }

    /// <summary>A copy; null without a user, or as long as the hub has no record of the user.</summary>
    public AvatarInfo GetMe()
    {
        if (string.IsNullOrEmpty(_meUid))
            return null;
        // A missing record is logged once per SetMe, since GetMe may be called often before the
        // record arrives.
        if (!DataManager.Instance.GetAvatarInfo(_meUid, out var me) && !missingReported)
        {
            missingReported = true;
            YLog.Error("DataManager.Instance.GetAvatarInfo is Null");
        }
        return me;
    }

    /// <summary>Survives restarts. Null when there is none, or none that can be read.</summary>
    public LocalUserInfoMsg GetLocalUserInfoMsg() => _localUserInfoMsg ??= LocalStorage.GetObject<LocalUserInfoMsg>(StoredUser);

    public void SetLocalUserInfoMsg(LocalUserInfoMsg msg)
    {
        _localUserInfoMsg = msg;
        SharePreference.SaveString(StoredUser, msg == null ? "{}" : Json.WriteBrief(msg));
    }

    /// <summary>
    /// The two answers are independent: the result comes from the VIP type, the out value from the
    /// area flag. Of the AvatarVipType numbers, -1 gives false and 1 gives true, and so does 0 give
    /// false.
    /// </summary>
    public bool GetUserIsVip(out bool isInVipArea)
    {
        isInVipArea = _isVipArea;
        return _vipType > 0;
    }

    public bool GetIsInVipArea() => _isVipArea;

    public void SetIsInVipArea(bool value)
    {
        _isVipArea = value;
        YLog.Debug($"SetIsInVipArea : {value}");
    }

    public void SetVipType(int value)
    {
        _vipType = value;
        YLog.Debug($"SetVipType : {value}");
    }

    public bool IsEcoSystemEnable() => _ecoSystemEnable;

    /// <summary>
    /// Tells a switch that was received as off from one that hasn't been received yet, as
    /// IsEcoSystemEnable is false in both cases.
    /// </summary>
    public bool CheckEcoSystemIsInit() => _ecoSystemIsInit;

    public void SetEcoSystemEnable(bool value)
    {
        // Both fields are set before the broadcast, so that a listener which asks back gets the
        // new value.
        _ecoSystemIsInit = true;
        _ecoSystemEnable = value;
        Messenger.Broadcast(MsgType.EcoSystemReceived);
        YLog.Debug($"SetEcoSystemEnable : {value}");
    }

    public int GetPrivacyAreaStatus() => privacy_area_status;

    public void SetPrivacyAreaStatus(int value) => privacy_area_status = value;

    public List<user_info.Tag> GetTag() => tags;

    public void SetTagNames(List<user_info.Tag> value) => tags = value;

    /// <summary>
    /// An empty list without tags, never null. The names are worked out at each call, since
    /// tag_name may look them up by key.
    /// </summary>
    public List<string> GetTagNames() => tags?.Select(t => t.tag_name).ToList() ?? [];

    public void Reset()
    {
        _meUid = Errand.Me = null;
        audit_nickname = null;
        IsNewUser = false;
        (_vipType, privacy_area_status, tags) = (0, 0, null);
        // Goes through the setter, so the stored text is overwritten along with the field.
        SetLocalUserInfoMsg(null);
    }
}
