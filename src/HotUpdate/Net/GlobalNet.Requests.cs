/*
 * Asks the servers for echo items, the daily present and the details of users, and prepares the
 * echo effects. FetchEchoItemList keeps the last good list and then starts downloads for effects
 * that aren't cached yet. GetEchoItemEffectGoPoolHangPoint makes the scene object under which
 * pooled effects hang. FetchAvatarDetailInfos turns a reply into avatars at once and asks the
 * native side for friends' names, which arrive through a callback of their own.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

// Server requests for the whole app.
public partial class GlobalNet
{
    const string PresentTime = "CurrentTime";

    class Result
    {
        public List<asset_user_info> user_profile_list = null;
    }

    /// <summary>The last list of echo items.</summary>
    public CategoryAssetListMsg echoItemAssetListMsg;

    public static string VipSwitch => DataManager.GetMyModel().GetIsInVipArea() ? "on" : "off";
    public static string EconomicSwitch => DataManager.GetMyModel().IsEcoSystemEnable() ? "on" : "off";

    /// <summary>
    /// The delegate is made on the first call and reused by later ones.
    /// </summary>
    public Promise<RequestUserDetailInfosResult> RequestMyInfo() => (_userDetailsRequestDelegate ??= new()).RequestMyDetailInfo();

    /// <summary>Until they are there.</summary>
    public void FetchEchoItemList(Lifetime life, Action<Answer<CategoryAssetListMsg>> then) => life.Fetch<CategoryAssetListMsg>(
        "api/proxy/economy-go/asset/getechoasset", new { last_id = 0, economic_entrance_switch = EconomicSwitch, vip_entrance_switch = VipSwitch }, answer =>
        {
            // A failed answer leaves the earlier list in place. The field is set before the
            // callback runs, so the callback can already read it; preloading comes last.
            if (answer.IsGood)
                echoItemAssetListMsg = answer.Value;
            then(answer);
            FillItemList(answer.Value);
        });

    // Effects are fetched ahead of their first use.
    static void FillItemList(CategoryAssetListMsg msg)
    {
        if (msg == null)
            return;
        // No list and an empty list end the same way, with a notice and no downloads.
        if (msg.list is not { Count: > 0 })
        {
            YLog.Notice("There is nothing to answer posts with");
            return;
        }
        foreach (var item in msg.list)
        {
            // An entry that is null or has no asset_id is logged and passed over, so the ones
            // after it still get their effects.
            if (string.IsNullOrEmpty(item?.asset_id))
                YLog.Error(item == null ? "LoadItemEffect uiItem is null" : "LoadItemEffect uiItem.asset_id is null");
            else
                PreloadEffect(item.asset_id);
        }
    }

    static void PreloadEffect(string assetId)
    {
        // Caught for each item: one effect that can't be found or downloaded doesn't end the loop
        // in FillItemList.
        try
        {
            string path = AssetUtility.LoadAssetItemResourcePath(assetId);
            if (!ResourcesMgr.HasLocalCache(path))
                ResourcesMgr.CreateBundleDownloader(path, 5)?.Begin();
        }
        catch (Exception e)
        {
            YLog.Error(e, "LoadItemEffect " + assetId);
        }
    }

    /// <summary>Where the echo bar hangs its pooled effects.</summary>
    public Transform GetEchoItemEffectGoPoolHangPoint()
    {
        // Once made, the hang point is reused, even if a UIManager has turned up since and would
        // now be the better parent.
        if (PoolsHangPointGo != null)
            return PoolsHangPointGo.Transform;
        Transform parent;
        var panels = Scene.FindFirst<UIManager>();
        if (panels != null && panels.CachePoolsGo != null)
        {
            parent = panels.CachePoolsGo.Transform;
        }
        else
        {
            // Without a UIManager that has its CachePoolsGo, the pools get a canvas of their own,
            // kept across loads so that a scene change doesn't take them away.
            var canvas = new SceneObject("Canvas", ui: true);
            canvas.Add<Canvas>().SortingOrder = 10;
            canvas.KeepAcrossLoads();
            parent = canvas.Transform;
        }
        PoolsHangPointGo = new SceneObject("EchoItemEffectGoPools");
        PoolsHangPointGo.Transform.SetParent(parent, false);
        return PoolsHangPointGo.Transform;
    }

    /// <summary>At most once in 24 hours.</summary>
    public void InitPlatPresent()
    {
        // A missing or unreadable time fails to parse and lets the request go. With 10:00 saved,
        // 09:30 the next day is 23.5 hours later and stops here; 10:00 is 24 and goes on.
        if (DateTime.TryParse(SharePreference.GetString(PresentTime), CultureInfo.InvariantCulture, out var last)
            && (Engine.Time.Local - last).TotalHours < 24)
        {
            YLog.Debug($"Less than 24 hours{Engine.Time.Local}");
            return;
        }
        // The time is saved only on a good answer, so after a failure the next call tries again.
        // It is written and read in the invariant culture, so changing the device language doesn't
        // spoil it.
        HttpRequest.HttpPostRequest("api/proxy/economy-go/asset/initplatpresent", new object(), 10)?.AddCallback(
            (Newtonsoft.Json.Linq.JToken _) => SharePreference.SaveString(PresentTime, Engine.Time.Local.ToString(CultureInfo.InvariantCulture)),
            _ => YLog.Error("Fail to InitPlatPresent"));
    }

    public ICallbackWaitResult<List<AvatarInfo>> FetchAvatarDetailInfos(List<string> userIds) => FetchAvatarDetailInfos(string.Join(',', userIds));

    /// <summary>Null when the servers know none of them. The user's own names for friends follow a little later.</summary>
    public ICallbackWaitResult<List<AvatarInfo>> FetchAvatarDetailInfos(string userIds) =>
        HttpRequest.HttpGetRequest("api/proxy/user/info/getusersdress", new Dictionary<string, object> { ["user_id"] = userIds }, 10).MapResult(
            reply => ToAvatarInfos(Json.Read<Result>(Json.TextOf(reply))?.user_profile_list),
            error =>
            {
                YLog.Warning($"FetchAvatarDetailInfos error msg:{error.msg} tips:{error.tips}");
                return error.msg;
            });

    static List<AvatarInfo> ToAvatarInfos(List<asset_user_info> users)
    {
        if (users is not { Count: > 0 })
            return null;
        var infos = new List<AvatarInfo>();
        // Users that can't be converted are left out, so the list may be shorter than the request,
        // or empty without being null.
        foreach (var user in users)
            if (user.TryGetAvatarInfo(out var info))
                infos.Add(info);
        string me = DataManager.GetMyUid();
        // Neither the user's own id nor a missing one is looked up among the friends.
        var others = users.Select(u => u.user_info?.user_id).Where(id => id != null && id != me).ToList();
        NetManager.Instance.FriendsNet.GetFriendInfoFromNative(others, friends =>
        {
            // Runs when the native side answers. No friends at all counts as an empty list; a name
            // goes to the user record whose user_id equals friends_userid.
            foreach (var friend in friends ?? [])
                if (friend != null && users.Find(u => u.user_info?.user_id == friend.friends_userid) is { } known)
                    known.user_info.notename_native = friend.notename;
        });
        return infos;
    }
}
