/*
 * Fetches the menus of states and publishes a status. StartPostStatus sends the post and judges
 * the reply by whether it holds a created post. On success it tells the square, then the caller,
 * then the phone app; on failure it tells the caller and shows a reason.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

/// <summary>What the status page asks of the server.</summary>
public class StatusPostNet
{
    const string GetPostStatusMenuAssetsUrl = "api/proxy/economy-go/asset/get_boop_state_menu_asset", StatusPostUrl = "api/proxy/moments/showoff/publish";

    /// <summary>An answer may get lost on its way; the server knows a second attempt by its key.</summary>
    const int MoreAttempts = 1;

    /// <summary>Until they are there.</summary>
    public void FetchPostStatusMenuAssets(Lifetime life, Action<Answer<StatusPostMsg>> then) => life.Fetch(GetPostStatusMenuAssetsUrl, new
    {
        menu_unit_version = "", economic_entrance_switch = GlobalNet.EconomicSwitch, vip_entrance_switch = GlobalNet.VipSwitch,
    }, then);

    /// <param name="answer">Its second value is the new post's id.</param>
    public void StartPostStatus(PostStatusParameters post, Action<bool, string> answer)
    {
        // Built once, so a repeated attempt carries the same uniq_key. The state_name stays out of
        // it and goes only to the phone app.
        var body = new Dictionary<string, object>
        {
            ["uniq_key"] = post.uniq_key, ["show_type"] = post.show_type, ["show_scene"] = post.show_scene, ["show_off_image"] = post.show_off_image,
            ["show_data"] = post.show_data, ["privacy_status"] = post.privacy_status, ["ext_data"] = post.ext_data, ["dress_data"] = post.dress_data,
            ["action_data"] = post.action_data, ["need_num"] = post.need_num,
        };
        Request<ShowoffRetOfSingleShowoff>(StatusPostUrl, reply =>
        {
            // A reply that reports success but lists no post is a failure as well.
            if (reply.value?.show_off_list?.FirstOrDefault() is not { } made)
            {
                answer(false, null);
                // The error text is read only from a reply that failed; otherwise null is passed
                // beside the general text's key.
                UIManager.Instance.ShowReason(reply.success ? null : reply.error.msg, "map_kiv_releaseprogress_toptoast_publishfail");
                return;
            }
            // Sent before the caller hears, so SquareDataCtr drops its old status even if the
            // panel has closed meanwhile.
            Messenger.Broadcast(MsgType.PostStatusSuccess, made);
            answer(true, made.show_off_id);
            NativeManager.SendNativeEvent("kPostStatusSuccess", new Dictionary<string, object>
            {
                ["state_id"] = post.uniq_key, ["state_name"] = post.state_name, ["show_off_id"] = made.show_off_id,
                ["voice_emotion_color"] = post.show_data?.voice_emotion_color, ["voice_emotion_color_sec"] = post.show_data?.voice_emotion_color_sec,
                ["voice_emotion_color_third"] = post.show_data?.voice_emotion_color_third, ["desc_key"] = made.desc_key, ["num"] = made.num,
            });
        }).Post(body);
    }

    static HttpRequestListener<T> Request<T>(string path, Action<HttpRequestResult<T>> answered)
    {
        var request = new HttpRequestListener<T>(path, MoreAttempts);
        // The callback is attached before the caller sends the request with Post.
        request.AppendCallback(answered);
        return request;
    }
}
