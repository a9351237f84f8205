using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>A change of a meeting: its new stage, or how it ended; meetings left; seconds that it has lasted.</summary>
public readonly record struct MeetingChange(int Kind, int RouteLeftNum, long CostTime);

/// <summary>Somebody proposes a play or other voices, or has answered.</summary>
public readonly record struct CampaignNotice(bool IsInvitation, string Uid, bool Agree);

/// <summary>All that server and phone say about boats. Whoever wants to know listens here.</summary>
public class FloatingMessageCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const string Notice = "QV:Floating", Failed = "QV:FloatingFailed";

    public readonly Signal<FloatingStateInfo> OnFloatingMatchSuccess = new();
    public readonly Signal OnFloatingMatchFailed = new(), OnFloatingPublicIdentity = new(), OnFloatingInvitePublicIdentity = new(), OnKimReconnectSuccess = new();
    public readonly Signal<FloatingChatModel> OnReceivedMessage = new();
    public readonly Signal<MeetingChange> OnFloatingStageChange = new(), OnFloatingSettlement = new();
    public readonly Signal<MeetEvent> OnFloatingMeetingScenery = new();
    public readonly Signal<CampaignNotice> OnCampaign = new();

    /// <summary>Meetings left, and what two have in common.</summary>
    public readonly Signal<JObject> OnFloatingChangesNumberRoute = new(), FloatingUpdateMatchReasonAndTag = new();
    public readonly Signal<int> OnKeyboardHeight = new();

    /// <summary>By user, from 0 to 1.</summary>
    public readonly Signal<List<(string Uid, float Volume)>> OnUserVoiceVolume = new();

    public override void Init()
    {
        Life.HearMessages(ImType.Floating, OnMessage);
        Life.Serve("FloatingService", OnCall);
        Life.Serve("LiveToUnityService", OnCall);
        Life.HearHost("kKeyboardAndInputBarHeightUpdate", body => OnKeyboardHeight.Invoke((int?)body?["height"] ?? 0));
        Life.HearHost("kIMReconnectSuccessStr", _ => OnKimReconnectSuccess.Invoke());
    }

    IEnumerator OnMessage(string action, JToken message, ServiceBusCaller.Result result)
    {
        Read(message);
        yield break;
    }

    /// <summary>Everybody's messages come by here: what isn't meant for the boats is left alone.</summary>
    void Read(JToken message)
    {
        string kind = (string)message["objectName"];
        try
        {
            if (FloatingChatModel.TypeOf(kind) != null)
                ReadLine(message);
            else if (kind == Notice)
                ReadNotice(message["content"]);
            else if (kind == Failed)
                OnFloatingMatchFailed.Invoke();
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            YLog.Error(e, "A message for the boats can't be read: " + kind);
        }
    }

    void ReadLine(JToken message)
    {
        string group = Model.CurrentFloatingStateInfo?.FloatingRoomInfo?.GroupId;
        if (group == null || (string)message["targetId"] != group)
            return;
        var line = Json.Read<FloatingChatModel>(message);
        if (line.IsSentSuccess || line.IsSentFailed)
            OnReceivedMessage.Invoke(line);
    }

    void ReadNotice(JToken content)
    {
        string code = (string)content["code"];
        var data = content["data"] is JObject told ? told : Json.Parse((string)content["data"] ?? "{}") as JObject;
        if (code == "1")
        {
            OnFloatingMatchSuccess.Invoke(Json.Read<FloatingStateInfo>(data));
            return;
        }
        string meeting = Model.CurrentFloatingStateInfo?.FloatingId;
        if (code != "7" && meeting == null || (string)data["floatingId"] != meeting)
            return;
        switch (code)
        {
            case "2":
                OnFloatingPublicIdentity.Invoke();
                break;
            case "3":
                OnFloatingInvitePublicIdentity.Invoke();
                break;
            case "4":
                OnFloatingStageChange.Invoke(Change("stage"));
                break;
            case "5":
                OnFloatingSettlement.Invoke(Change("endType"));
                break;
            case "6":
                OnFloatingMeetingScenery.Invoke(Json.Read<MeetEvent>(data));
                break;
            case "7":
                OnFloatingChangesNumberRoute.Invoke(data);
                break;
            case "10" or "14":
                OnCampaign.Invoke(new(true, null, false));
                break;
            case "11" or "15":
                OnCampaign.Invoke(new(false, (string)data["uid"], (bool?)data["agree"] == true));
                break;
            case "12":
                FloatingUpdateMatchReasonAndTag.Invoke(data);
                break;
        }

        MeetingChange Change(string kind) => new((int?)data[kind] ?? 0, (int?)data["result"]?["routeLeftNum"] ?? 0, (long?)data["result"]?["costTime"] ?? 0);
    }

    IEnumerator OnCall(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        switch (request.action)
        {
            case "onUserVoiceVolume":
                OnUserVoiceVolume.Invoke([.. (request.param["data"] as JArray ?? []).Select(one => ((string)one["uid"], (int)one["volume"] / 100f))]);
                break;
        }
        yield break;
    }
}
