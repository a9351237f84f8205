/*
 * Describes the data that chat and host pass to each other as JSON, with field names serving as
 * the keys, so a renamed field no longer matches the other side. An echo is packed twice:
 * PrivateChatAnimMsg.data holds the text of an EchoAnimMsg, whose u3dData is JSON text again and
 * is read as an item or as a show-off, depending on type.
 */
using System.Collections.Generic;

public partial class PrivateChatNet
{
    /// <summary>A message as it can be played: someone's action, or an echo of it.</summary>
    public class PrivateChatAnimMsg
    {
        public string messageName, uid, data;

        /// <summary>
        /// Derived from messageName, so kept out of the JSON.
        /// </summary>
        [Newtonsoft.Json.JsonIgnore] public bool IsEcho => messageName == EchoGreeting;
        [Newtonsoft.Json.JsonIgnore] public bool IsActiveAction => messageName == ActiveAction;

        /// <summary>
        /// Missing data is read as the text "null", which gives null; an empty or broken text goes
        /// to Json.Read as it is, and nothing is caught here.
        /// </summary>
        public EchoAnimMsg GetEchoAnimMsg() => IsEcho ? Json.Read<EchoAnimMsg>(data ?? "null") : null;
    }

    public class EchoAnimMsg
    {
        const int Item = 2;

        public int type;

        /// <summary>JSON.</summary>
        public string u3dData;

        [Newtonsoft.Json.JsonIgnore] public bool IsItem => type == Item;

        public string GetEchoItemId() => IsItem ? Json.Read<Dictionary<string, string>>(u3dData ?? "null")?.GetValueOrDefault("echoItemId") : null;

        /// <summary>
        /// The counterpart of GetEchoItemId: for one message at most one of the two gives a result.
        /// </summary>
        public EchoShowoffMsg GetEchoShowoffData() => IsItem ? null : Json.Read<EchoShowoffMsg>(u3dData ?? "null");
    }

    public class EchoShowoffMsg
    {
        public string preceding_id, resident_id, preceding_count, resident_count, preceding_node_id, resident_node_id, recording_id;
        public float recording_min_intensity, recording_max_intensity;
    }

    public class LoadingParam
    {
        public bool isShow;
        public string item_id;
    }

    public class FingerGameStateInfo
    {
        public int state;
        public string roundId, inviterUid, inviteeUid;
        public PrivateChatMgr.ResultData.RockPaperScissorsResultType myResult;
        public PrivateChatMgr.ResultData.RockPaperScissorsPlayType myPlay, peerPlay;
    }
}

public class StartPrivateChatMsg : StartPrivateChatInfo;

public class CameraParamMsg
{
    public CameraParamInfo cameraParam;
}

public class ChatShowWhatsUpMsg
{
    public bool press;
    public int count;
}

public class ChatInputStateChangeMsg
{
    public string actionType;
}

public class IMPassiveAction
{
    public string actionType;
}

public class U2NOpenWhatsUpCamera
{
    public int actionType;
    public string operateId;
}

public class U2NInputViewParam
{
    public int operateType;
}
