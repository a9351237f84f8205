using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json;

/// <summary>What the status page asks of the server.</summary>
public class StatusPostNet
{
    const string GetPostStatusMenuAssetsUrl = "api/proxy/economy-go/asset/get_boop_state_menu_asset", StatusPostUrl = "api/proxy/moments/showoff/publish";
    const double Timeout = 10;

    public void GetPostStatusMenuAssets(Action<bool, StatusPostMsg> answer)
    {
        
        var query = new Dictionary<string, object>
        {
            ["menu_unit_version"] = "", ["economic_entrance_switch"] = GlobalNet.EconomicSwitch, ["vip_entrance_switch"] = GlobalNet.VipSwitch,
        };
        Ask(HttpRequest.HttpGetRequest(GetPostStatusMenuAssetsUrl, query, Timeout), call =>
        {
            var menus = Read<StatusPostMsg>(call);
            answer(menus != null, menus);
        });
    }

    /// <param name="answer">Its second value is the new post's id.</param>
    public void StartPostStatus(PostStatusParameters post, Action<bool, string> answer)
    {
        var body = new Dictionary<string, object>
        {
            ["uniq_key"] = post.uniq_key, ["show_type"] = post.show_type, ["show_scene"] = post.show_scene, ["show_off_image"] = post.show_off_image,
            ["show_data"] = post.show_data, ["privacy_status"] = post.privacy_status, ["ext_data"] = post.ext_data, ["dress_data"] = post.dress_data,
            ["action_data"] = post.action_data, ["need_num"] = post.need_num,
        };
        Ask(HttpRequest.HttpPostRequest(StatusPostUrl, body, Timeout), call =>
        {
            if (Read<ShowoffRetOfSingleShowoff>(call)?.show_off_list?.FirstOrDefault() is not { } made)
            {
                answer(false, null);
                UIManager.Instance.ShowReason(call is { IsValid: false } ? call.Error.msg : null, "map_kiv_releaseprogress_toptoast_publishfail");
                return;
            }
            Messenger.Broadcast(MsgType.PostStatusSuccess, made);
            answer(true, made.show_off_id);
            NativeManager.SendNativeEvent("kPostStatusSuccess", new Dictionary<string, object>
            {
                ["state_id"] = post.uniq_key, ["state_name"] = post.state_name, ["show_off_id"] = made.show_off_id,
                ["voice_emotion_color"] = post.show_data?.voice_emotion_color, ["voice_emotion_color_sec"] = post.show_data?.voice_emotion_color_sec,
                ["voice_emotion_color_third"] = post.show_data?.voice_emotion_color_third, ["desc_key"] = made.desc_key, ["num"] = made.num,
            });
        });
    }

    static void Ask(ServiceBusCaller.AsyncService call, Action<ServiceBusCaller.AsyncService> answered)
    {
        if (call == null)
            answered(null);
        else
            call.completed += () => answered(call);
    }

    static T Read<T>(ServiceBusCaller.AsyncService call) where T : class
    {
        try
        {
            return call is { IsValid: true } ? Json.Read<T>(Json.TextOf(call.Result)) : null;
        }
        catch (JsonException e)
        {
            YLog.Error(e, nameof(StatusPostNet));
            return null;
        }
    }
}
