/*
 * Turns chat messages, notices and calls from the phone into signals that other controllers hear.
 * Init registers the entries: chat messages go through OnMessage to Read, which sends them on to
 * ReadLine or ReadNotice, while service calls go through OnCall to the handlers in _eventDic.
 * Messages missed while offline come in as a service call and join the same path at ReadLine. The
 * present meeting in Model decides what is passed on: lines must belong to its group, and notices,
 * apart from a new match, are checked against its id.
 */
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

/// <summary>All that server and phone say about boats. Whoever wants to know listens here.</summary>
public class FloatingMessageCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>
    /// Compared with a message's objectName in Read, after FloatingChatModel.TypeOf has had its say
    /// about chat lines.
    /// </summary>
    const string Notice = "QV:Floating", Failed = "QV:FloatingFailed";

    /// <summary>
    /// The first six are keys of _eventDic and reach OnCall; the last three are heard through
    /// Life.HearHost and never enter that table.
    /// </summary>
    const string
        ActionOnUserVoiceVolume = "onUserVoiceVolume", ActionMomentStatusUpdate = "momentStatusUpdate", ActionOnInfoFinish = "onInfoFinish", ActionOnPublishResponse = "onPublishResponse",
        ActionOnOffLineMessage = "OnOffLineMessage", GetLockMessages = "onGetLockMessages",
        KKeyboardAndInputBarHeight = "kKeyboardAndInputBarHeightUpdate", KimReconnectSuccessStr = "kIMReconnectSuccessStr", KMessageRecallUpdate = "kMessageRecallUpdate";

    /// <summary>What the phone may call.</summary>
    readonly Dictionary<string, Func<JToken, JToken>> _eventDic = [];

    public readonly Signal<FloatingStateInfo> OnFloatingMatchSuccess = new();

    /// <summary>Nobody has come.</summary>
    public readonly Signal OnFloatingMatchFailed = new();

    public readonly Signal<FloatingChatModel> OnReceivedMessageText = new(), OnReceivedMessageImage = new(), OnReceivedMessageAction = new(), OnReceivedMessageQuestion = new();
    public readonly Signal OnFloatingPublicIdentity = new(), OnFloatingInvitePublicIdentity = new();
    /// <summary>
    /// Both are filled by Change in ReadNotice: Kind holds the stage for the first signal and the
    /// endType for the second.
    /// </summary>
    public readonly Signal<MeetingChange> OnFloatingStageChange = new(), OnFloatingSettlement = new();
    public readonly Signal<MeetEvent> OnFloatingMeetingScenery = new();

    /// <summary>Meetings left, and what two have in common.</summary>
    public readonly Signal<JObject> OnFloatingChangesNumberRoute = new(), FloatingUpdateMatchReasonAndTag = new();

    /// <summary>A play: it is on, somebody has their part, somebody asks, somebody has answered.</summary>
    public readonly Signal<JObject>
        OnFloatingCampaignScriptStartedNotice = new(), FloatingScriptRoleSelectionResultNotice = new(), FloatingScriptRoleSelectionInviteNotice = new(), FloatingScriptRoleSelectionReplyNotice = new();

    /// <summary>Other voices: somebody has theirs, somebody asks, somebody has answered.</summary>
    public readonly Signal<JObject> FloatingVoiceSelectionNotice = new(), FloatingVoiceInvitationNotice = new(), FloatingVoiceInvitationReplyNotice = new();

    /// <summary>A photo has been answered, by its message.</summary>
    public readonly Signal<string> OnMomentStatusUpdate = new();
    public readonly Signal<JToken> OnInfoFinish = new(), OnPublishResponse = new();

    /// <summary>By user, from 0 to 1.</summary>
    public readonly Signal<List<(string Uid, float Volume)>> OnUserVoiceVolume = new();
    public readonly Signal<string> OnNetWorkTypeChange = new();
    public readonly Signal<int> OnKeyboardHeight = new();
    public readonly Signal OnKimReconnectSuccess = new();

    /// <summary>A message that was taken back, or not.</summary>
    public readonly Signal<(string MsgId, int RecallResult)> OnKMessageRecallUpdate = new();

    public override void Init()
    {
        Life.HearMessages(ImType.Floating, OnMessage);
        Life.Serve("FloatingService", OnCall);
        // Both services share one handler and one table, so an action gets the same answer under
        // either name.
        Life.Serve("LiveToUnityService", OnCall);
        Life.HearHost(KKeyboardAndInputBarHeight, body => OnKeyboardHeight.Invoke((int?)body?["height"] ?? 0));
        Life.HearHost(KimReconnectSuccessStr, _ => OnKimReconnectSuccess.Invoke());
        Life.HearHost(UnityNetworkStateManager.KNetworkTypeChangedStr, body =>
        {
            FloatingProcessLogHelper.FloatingNetworkStatusChanges(body);
            OnNetWorkTypeChange.Invoke((string)body?["networkType"]);
        });
        Life.HearHost(KMessageRecallUpdate, body => OnKMessageRecallUpdate.Invoke(((string)body?["msgId"], (int?)body?["recallResult"] ?? 0)));
        // Volumes come as whole numbers: 45 becomes 0.45. Dividing by 100f matters, as
        // whole-number division would make 0 of everything below 100. A call without data still
        // tells listeners, with an empty list.
        AddEvent(ActionOnUserVoiceVolume, Tell(p => OnUserVoiceVolume.Invoke([.. (p["data"] as JArray ?? []).Select(one => ((string)one["uid"], (int)one["volume"] / 100f))])));
        AddEvent(ActionMomentStatusUpdate, Tell(p => OnMomentStatusUpdate.Invoke((string)p["msgId"])));
        AddEvent(ActionOnInfoFinish, Tell(OnInfoFinish.Invoke));
        AddEvent(ActionOnPublishResponse, Tell(OnPublishResponse.Invoke));
        AddEvent(ActionOnOffLineMessage, Tell(p => ReadMissed(p["messages"] as JArray ?? [])));
        // Answers with a value, unlike the handlers wrapped by Tell; without a chat room it is an
        // empty array.
        AddEvent(GetLockMessages, _ => new JArray(FloatingMdu.ChatRoom?.LockMessage ?? []));

        // Makes a handler out of something that has no answer. It returns null, so if it is the
        // last one added to an action, the caller gets null.
        static Func<JToken, JToken> Tell(Action<JToken> told) => parameters =>
        {
            told(parameters);
            return null;
        };
    }

    /// <summary>Several may listen to one action; the last one answers.</summary>
    public void AddEvent(string actionName, Func<JToken, JToken> funcEvent) => _eventDic[actionName] = _eventDic.GetValueOrDefault(actionName) + funcEvent;

    /// <summary>
    /// Takes the same delegate that was added; a new lambda with the same body doesn't match and
    /// removes nothing. With A and B registered, removing B leaves A. When none is left the
    /// subtraction gives null and the key goes too, so OnCall finds no null handler under it.
    /// </summary>
    public void RemoveEvent(string actionName, Func<JToken, JToken> funcEvent)
    {
        if (_eventDic.GetValueOrDefault(actionName) - funcEvent is { } left)
            _eventDic[actionName] = left;
        else
            _eventDic.Remove(actionName);
    }

    IEnumerator OnCall(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // An action without a handler leaves result.Value as it was.
        if (_eventDic.TryGetValue(request.action, out var heard))
            result.Value = heard(request.param);
        yield break;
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
        Try(kind, () =>
        {
            if (FloatingChatModel.TypeOf(kind) != null)
                ReadLine(message);
            else if (kind == Notice)
                ReadNotice(message["content"]);
            else if (kind == Failed)
                OnFloatingMatchFailed.Invoke();
        });
    }

    /// <summary>
    /// Logs and drops a message whose content doesn't fit, so that the caller can go on with the
    /// next. The listed types are what JSON reading and JToken casts throw on malformed, mistyped
    /// or too large values; other exceptions pass through to the caller.
    /// </summary>
    static void Try(string kind, Action read)
    {
        try
        {
            read();
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            YLog.Error(e, "A message for the boats can't be read: " + kind);
        }
    }

    void ReadLine(JToken message)
    {
        string group = Model.CurrentFloatingStateInfo?.FloatingRoomInfo?.GroupId;
        // Other chats come by here as well. The null check is needed on its own: without a group,
        // a message that lacks a targetId would otherwise count as equal.
        if (group == null || (string)message["targetId"] != group)
            return;
        var line = Json.Read<FloatingChatModel>(message);
        // A line that is marked neither as sent nor as failed is dropped, so listeners get only
        // lines whose sending has been decided.
        if (line.IsSentSuccess || line.IsSentFailed)
            Told(line.ImType).Invoke(line);
    }

    /// <summary>
    /// Whatever isn't text, image or action counts as a question; both callers of ReadLine have
    /// already turned away kinds that TypeOf doesn't know.
    /// </summary>
    Signal<FloatingChatModel> Told(FloatingImType kind) => kind switch
    {
        FloatingImType.Text => OnReceivedMessageText,
        FloatingImType.Image => OnReceivedMessageImage,
        FloatingImType.Action => OnReceivedMessageAction,
        _ => OnReceivedMessageQuestion,
    };

    /// <summary>What was said while the phone was out of reach. Nobody does afterwards what they did then.</summary>
    void ReadMissed(JArray messages)
    {
        foreach (var message in messages)
        {
            string kind = (string)message["objectName"];
            // Each message gets its own Try, so one that can't be read doesn't cost the rest.
            Try(kind, () =>
            {
                // Lets through chat lines other than actions. Null stands for what isn't a chat
                // line, so missed notices aren't replayed here.
                if (FloatingChatModel.TypeOf(kind) is not (null or FloatingImType.Action))
                    ReadLine(message);
            });
        }
    }

    void ReadNotice(JToken content)
    {
        string code = (string)content["code"];
        // The data may be an object or the same object written as text, and both end up as a
        // JObject. Missing data is read as an empty object, so the lookups below find null instead
        // of failing.
        var data = content["data"] is JObject told ? told : Json.Parse((string)content["data"] ?? "{}") as JObject;
        // Handled before the id check, since a new match brings its own id, which can't equal that
        // of the present meeting yet.
        if (code == "1")
        {
            OnFloatingMatchSuccess.Invoke(Json.Read<FloatingStateInfo>(data));
            return;
        }
        string meeting = Model.CurrentFloatingStateInfo?.FloatingId;
        // And binds before or. Without a meeting, everything but code 7 is dropped, and code 7
        // passes if it has no floatingId, as null then equals null. During a meeting every code
        // that gets here, 7 included, must carry that meeting's id.
        if (code != "7" && meeting == null || (string)data["floatingId"] != meeting)
            return;
        switch (code)
        {
            case "2":
                FloatingProcessLogHelper.FloatingIdentityPublicNotification(data);
                OnFloatingPublicIdentity.Invoke();
                break;
            case "3":
                FloatingProcessLogHelper.FloatingInviteIdentityPublicNotification(data);
                OnFloatingInvitePublicIdentity.Invoke();
                break;
            case "4":
                FloatingProcessLogHelper.FloatingStageChange(data);
                OnFloatingStageChange.Invoke(Change("stage"));
                break;
            case "5":
                FloatingProcessLogHelper.FloatingEndMessage(data);
                OnFloatingSettlement.Invoke(Change("endType"));
                break;
            case "6":
                FloatingProcessLogHelper.FloatingMeetingScenery(data);
                OnFloatingMeetingScenery.Invoke(Json.Read<MeetEvent>(data));
                break;
            case "7":
                FloatingProcessLogHelper.FloatingChangesNumberRoute(data);
                OnFloatingChangesNumberRoute.Invoke(data);
                break;
            default:
                // Codes 8 to 15 are passed on as raw JSON; a code that Of doesn't know gives null
                // and is ignored.
                Of(code)?.Invoke(data);
                break;
        }

        // Missing members count as 0, so data with just a stage of 3 gives a Kind of 3, no
        // meetings left and no time.
        MeetingChange Change(string kind) => new((int?)data[kind] ?? 0, (int?)data["result"]?["routeLeftNum"] ?? 0, (long?)data["result"]?["costTime"] ?? 0);
    }

    /// <summary>Those whose listeners read them themselves.</summary>
    Signal<JObject> Of(string code) => code switch
    {
        "8" => OnFloatingCampaignScriptStartedNotice,
        "9" => FloatingScriptRoleSelectionResultNotice,
        "10" => FloatingScriptRoleSelectionInviteNotice,
        "11" => FloatingScriptRoleSelectionReplyNotice,
        "12" => FloatingUpdateMatchReasonAndTag,
        "13" => FloatingVoiceSelectionNotice,
        "14" => FloatingVoiceInvitationNotice,
        "15" => FloatingVoiceInvitationReplyNotice,
        _ => null,
    };
}
