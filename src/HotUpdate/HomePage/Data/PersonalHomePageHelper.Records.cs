using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using HotUpdate.Application.Module;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

// Posts that were asked for by their ids, as the page's list.
public static partial class PersonalHomePageHelper
{
    /// <param name="getInnerData">The writer is told by the first post, not by the list.</param>
    public static ShowOffListURLMsg GetShowOffListURLMsg(ShowOffDetailList list, bool getInnerData)
    {
        var made = new ShowOffListURLMsg
        {
            ShowOffList = list.detail_list.ConvertAll(ItemOf),
            ShowOffNum = list.detail_list.Count,
            has_block = list.has_block, is_follow = list.is_follow, is_followed = list.is_followed, user_status = list.user_status,
            is_private = list.is_private,
        };
        if (!getInnerData)
            (made.profile, made.nick_name, made.OnlineStatus) = (list.profile, list.nickname, list.online_status);
        else if (list.detail_list.FirstOrDefault() is { } first)
            (made.profile, made.nick_name, made.OnlineStatus) = (first.profile, first.nick_name, first.online_status);
        return made;
    }

    static ShowOffItem ItemOf(ShowOffDetail post) => new()
    {
        ShowOffID = post.show_off_id, Userid = post.user_id, ShowData = post.ShowData, ActionData = post.ActionData,
        CreateTime = post.create_time,
        DressDataStr = post.dress_data, ContentType = post.ContentType, PrivacyStatus = post.PrivacyStatus,
        LocationInfo = post.LocationInfo,
        EchoNum = post.echo_num, EchoUnreadNum = post.echo_unread_num, PropsContentID = post.PropsContentID, IsFeatured = post.IsFeatured,
        HaveComments = post.HaveComments, ShowOffImage = post.show_off_image,
    };

    /// <summary>The posts of a place with a further page of them.</summary>
    public static ShowOffListURLMsg MergeShowOffData(ShowOffDetailList newList, PersonalHomePageShowOffHistoryDetailModuleEntryMsg msg)
    {
        var all = msg.ShowOffDetailRecordParams.allList;
        if (all.DetailListIsNull)
            (all.profile, all.nickname, all.online_status) = (newList.profile, newList.nickname, newList.online_status);
        all.detail_list.AddRange(newList.detail_list);
        (all.has_block, all.is_follow, all.is_followed) = (newList.has_block, newList.is_follow, newList.is_followed);
        (all.user_status, all.is_private) = (newList.user_status, newList.is_private);
        msg.ShowOffDetailRecordParams = new() { allList = all };
        var merged = GetShowOffListURLMsg(all, false);
        PreLoadRes(merged);
        return merged;
    }

    /// <summary>Fetches ahead what the posts will need. Nothing waits for it.</summary>
    public static void PreLoadRes(ShowOffListURLMsg showOffListURLMsg)
    {
        foreach (var post in showOffListURLMsg.ShowOffList ?? [])
        {
            var ahead = PersonalHomePageMgr.Instance.Opening.Part();
            post.GetImageUrl(ahead, _ => ahead.End(), ahead.End);
        }
        if (showOffListURLMsg.GetAssetIds() is { Count: > 0 } assets)
            new MultipleResPreload([.. assets], () => { }, () => YLog.Debug("PreLoadRes failed")).Start();
    }

    /// <summary>The place as its writer calls it, else as it is known.</summary>
    public static string GetLocation(ShowData s) =>
        !string.IsNullOrEmpty(s.custom_location_name) ? s.custom_location_name
        : !string.IsNullOrEmpty(s.custom_location_alias_name) ? s.custom_location_alias_name : s.custom_location_osm_name;

    /// <summary>Asked once, for whoever taps. Null for somebody unknown; nobody is told of a failure.</summary>
    public static void GetAssetUserInfo(string userId, Action<asset_user_info> a) =>
        RequestUsers.Get(new() { userIds = userId }, reply => a?.Invoke(reply?.user_profile_list?.FirstOrDefault()), null);

    /// <summary>The viewer's own name for somebody, else that person's. The text shows once it is there.</summary>
    /// <param name="life">Ends when the text is for somebody else.</param>
    public static void SetNoteNameAction(Lifetime life, string userId, Label label, Action<string> named)
    {
        label.Text = "";
        label.Markup = false;
        if (DataManager.IsMe(userId))
        {
            Write(DataManager.GetMyName());
            return;
        }
        var friends = NetManager.Instance.FriendsNet;
        friends.GetFriendInfoFromNative(userId, life.Guard<GetFriendInfo>(friend =>
        {
            if (friend != null)
                Tell(friends.GetFriendName(friend));
            else
                RequestUsers.Fetch(life, userId, known => Tell(known?.user_info?.GetNickName()));
        }));

        void Tell(string name)
        {
            Write(name);
            named?.Invoke(name);
        }

        void Write(string name)
        {
            if (label == null)
                return;
            label.Text = name;
            label.SceneObject.SetActive(true);
        }
    }
}
