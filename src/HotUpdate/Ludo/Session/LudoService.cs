using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>What the phone app's card about a member, and its page of friends, ask the board game for.</summary>
public class LudoService
{
    const string ServiceName = "LudoGameService", ActionCreateRoom = "ActionCreateRoom", ActionMute = "ActionMute", ActionKickout = "ActionKickout", ActionUrgePrepare = "ActionUrgePrepare";

    public LudoService(Lifetime life) => life.Serve(ServiceName, OnAsked);

    static IEnumerator OnAsked(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        var asked = JObject.Parse(Json.TextOf(request.param));
        string uid = (string)asked["uid"] ?? "";
        switch (request.action)
        {
            case ActionCreateRoom:
                Messenger.Broadcast(MsgType.LudoActionFriendInvite, asked["uids"]?.ToObject<List<string>>() ?? []);
                break;
            case ActionMute:
                Messenger.Broadcast(MsgType.LudoActionMute, uid);
                break;
            case ActionKickout:
                Messenger.Broadcast(MsgType.LudoActionKickout, uid);
                break;
            case ActionUrgePrepare:
                Messenger.Broadcast(MsgType.LudoActionUrgePrepare, uid);
                break;
        }
        yield break;
    }
}
