/*
 * Turns a server record of a user into the AvatarInfo that features work with. TryGetAvatarInfo
 * refuses a record without a user id, then takes the name from GetNickName and the status from
 * TryGetStatusInfo. Both helpers also write into the data they read, so converting has side
 * effects.
 */
using System;

/// <summary>From the servers' user records to what the features use.</summary>
public static class AvatarDataExtensions
{
    public static bool TryGetAvatarInfo(this asset_user_info record, out AvatarInfo info)
    {
        info = null;
        if (record == null)
        {
            YLog.Error("AssetInfo2AvatarInfo--myAssetInfo is null!");
            return false;
        }
        var user = record.user_info;
        if (string.IsNullOrEmpty(user?.user_id))
        {
            YLog.Error("AssetInfo2AvatarInfo--user_id is null!");
            return false;
        }
        // The result needs no check, since TryGetStatusInfo returns true and sets status on both
        // of its paths.
        record.TryGetStatusInfo(out var status);
        info = new AvatarInfo
        {
            uid = user.user_id,
            name = user.GetNickName(),
            isMe = record.is_me == 1,
            vipType = (AvatarVipType)user.vip_type,
            isBFF = user.is_bff == 1,
            avatarUrl = user.avatar,
            tags = user.tags,
            privacy_area_status = user.privacy_area_status,
            effectItems = user.EffectItems,
            accountState = user.status == 0 ? AccountState.Normal : (AccountState)user.status,
            statusInfo = status,
            dressupInfo = new DressupInfo(),
            assetInfo = record,
        };
        return true;
    }

    /// <summary>The user's own name for someone goes before that person's name.</summary>
    public static string GetNickName(this user_info userInfo)
    {
        if (userInfo == null)
        {
            YLog.Error("user_info.GetNickName userInfo is Null!");
            return "";
        }
        // With the note "Sis" and the name "Ann" this gives "Sis"; with neither it gives "", never
        // null. The choice is also stored in nickname, replacing what was there.
        string name = string.IsNullOrEmpty(userInfo.notename_native) ? userInfo.true_nickname ?? "" : userInfo.notename_native;
        return userInfo.nickname = name;
    }

    public static bool TryGetStatusInfo(this asset_user_info record, out StatusInfo status)
    {
        var conf = new StatusConf();
        status = new StatusInfo { statusConf = conf };
        if (record.state_info is not { } state)
        {
            conf.isDefault = 1;
            return true;
        }
        conf.isDefault = state.is_default;
        if (state.is_default == 1)
            state.ContentType = PostDataType.NoText;
        // Must come before SetStateInfo, which is given this state: empty data is replaced by a
        // pose with the default animation.
        if (string.IsNullOrEmpty(state.StateData))
            state.StateData = Json.Write(new PostStateModel { AnimInfos = [new PostAnimItemModel { AssetId = PostModelProxy.DefaultAnimation }] });
        try
        {
            conf.post.SetStateInfo(state);
        }
        catch (Exception e)
        {
            YLog.Error(e, "TryGetStatusInfo " + state.UserId);
            // A state that can't be read costs only the post: the user still gets a status, with
            // an empty post.
            conf.post = new();
        }
        return true;
    }

    public static void CompareValue(AvatarInfo old, AvatarInfo @new)
    {
        // Carries the known account state over to the newer info; with either one null nothing
        // changes.
        if (old != null && @new != null)
            @new.accountState = old.accountState;
    }
}
