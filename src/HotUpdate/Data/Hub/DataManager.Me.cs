using System.Linq;

// Questions that everybody asks.
public partial class DataManager
{
    public static MeModel GetMyModel() => Instance.MeModel;

    /// <summary>A copy; null until the user's record has arrived.</summary>
    public static AvatarInfo GetMyAvatarInfo() => Instance.MeModel.GetMe();

    public static string GetMyUid() => Instance.MeModel.GetMeUid();

    /// <summary>The key of a preference that each user has for themselves: several may share a device, and none finds what another has seen or chosen.</summary>
    public static string MyKey(string key) => $"{key}_{GetMyUid()}";

    public static string GetMyName() => GetMyAvatarInfo()?.name ?? "";
    public static string GetMyAvatarUrl() => GetMyAvatarInfo()?.avatarUrl ?? "";
    public static string GetMyProfileUrl() => GetMyAvatarUrl();
    public static StatusInfo GetMyStatusInfo() => GetMyAvatarInfo()?.statusInfo;
    public static bool IsVip() => GetMyAvatarInfo() is { } me && me.vipType != AvatarVipType.NonVip;
    public static bool IsMe(string uid) => GetMyUid() != "" && GetMyUid() == uid;
    public static void SetMe(string uid) => Instance.MeModel.SetMe(uid);
    public static void SetIsNewUser(bool isNewUser) => Instance.MeModel.IsNewUser = isNewUser;
    public static bool GetIsNewUser() => Instance.MeModel.IsNewUser;
    public static bool IsInFrozenState() => HasEffect("frozen");
    public static bool IsInGlitchState() => HasEffect("glitch");
    public static LocalUserInfoMsg GetLocalUserInfo() => Instance.MeModel.GetLocalUserInfoMsg();
    public static string GetRegion() => GetLocalUserInfo()?.region;

    public static string GetName(string uid)
    {
        if (IsMe(uid))
            return GetMyName();
        return GetAvatarInfo(uid)?.name ?? "";
    }

    public static AvatarInfo GetAvatarInfo(string uid)
    {
        if (string.IsNullOrEmpty(uid))
            return null;
        Instance.GetAvatarInfo(uid, out var info);
        return info;
    }

    public static bool TryGetAssetUserInfo(string uid, out asset_user_info info)
    {
        bool known = Instance.GetAvatarInfo(uid, out var avatar);
        info = avatar?.assetInfo;
        return known;
    }

    /// <summary>Known from the data of the room being shown; nobody is a friend without one.</summary>
    public static bool IsFriend(string uid)
    {
        bool isFriend = false;
        Instance.AskRoomForFriend(uid, ref isFriend);
        return isFriend;
    }

    partial void AskRoomForFriend(string uid, ref bool isFriend);

    static bool HasEffect(string name) => GetMyAvatarInfo()?.effectItems?.FirstOrDefault(e => e?.EffectName == name)?.State == 1;
}
