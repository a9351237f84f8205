/*
 * Leaves, lists and deletes what visitors write in a room: murmurs, which are tied to an object,
 * and bubbles, which are plain lines. Murmurs are posted directly with their fields in a
 * dictionary, bubbles as typed request messages that are returned to the caller. Changes that
 * arrive as text go through ProcessMurmurChange, which broadcasts them to listeners. A murmur's
 * scale is sent as text in the invariant culture, so 1 becomes "1.00" whatever the device's
 * language.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using App.Data.Models;

// Murmurs of a room.
public partial class RoomNet
{
    const string Murmurs = Us + "mutter/";

    /// <param name="scale">How large it is: 1 for a usual one.</param>
    /// <param name="action">Told the murmur; null when it couldn't be left.</param>
    public void ConsumeLullenProps(string spaceId, string objectId, string content, float scale, Action<RoomMutterItemData> action) =>
        PostDirect(Murmurs + "add", new()
        {
            ["type"] = "1", ["scene_type"] = (int)Store.RoomType, ["space_id"] = spaceId, ["object_id"] = objectId, ["content"] = content, ["object_type"] = (int)FunctionType.Lullen,
            ["content_client"] = new Dictionary<string, object> { ["scale"] = scale.ToString("0.00", CultureInfo.InvariantCulture) },
        }, call => action(call.IsValid ? Read<RoomMutterItemData>(call.Result) : null));

    /// <summary>What visitors have left in a room, once the server has told.</summary>
    public void GetPersonalSpaceMessage(string spaceId, Action<RoomMessageMsg> action) =>
        visit.Fetch<RoomMessageMsg>(Us + "content/listv2", new Dictionary<string, object> { ["space_id"] = spaceId }, answer =>
        {
            // A refusal or a not yet known answer stops here, with neither a call nor a message.
            if (answer.IsGood)
                action(answer.Value);
        });

    /// <summary>
    /// The route stands in the attribute, so the methods below fill in just the fields.
    /// </summary>
    [ApiPath(Us + "bubble/add", true)]
    public class PostBubbleRequestMsg : HttpReqMsg<RoomMessageBubbleItem>
    {
        public string content, space_id;
    }

    [ApiPath(Us + "bubble/delete", true)]
    public class DeleteBubbleRequestMsg : HttpReqMsg
    {
        public string bubble_id;
    }

    /// <summary>Leaves a line in a room.</summary>
    public PostBubbleRequestMsg PostPersonalSpaceMessageBubble(string content, string spaceId) => Sent(new PostBubbleRequestMsg { content = content, space_id = spaceId });

    public DeleteBubbleRequestMsg DeletePersonalSpaceBubble(string bubbleId) => Sent(new DeleteBubbleRequestMsg { bubble_id = bubbleId });

    /// <summary>
    /// Names the same object type as adding does. The action hears only whether it worked; showing
    /// an error is left to the caller.
    /// </summary>
    public void DeleteMutter(string objectId, string spaceId, Action<bool> action) =>
        PostDirect(Murmurs + "delete", new() { ["object_id"] = objectId, ["space_id"] = spaceId, ["object_type"] = (int)FunctionType.Lullen }, call => action(call.IsValid));

    /// <summary>
    /// Text that can't be read as a change, or one without a MutterId, is dropped. The cast hands
    /// listeners the base type, as MurmurChange is private to this class.
    /// </summary>
    void ProcessMurmurChange(string data)
    {
        if (Read<MurmurChange>(data) is { MutterId.Length: > 0 } murmur)
            Messenger.Broadcast(MsgType.RoomMutterChange, murmur.operate_type, (RoomMutterItemData)murmur);
    }

    class MurmurChange : RoomMutterItemData
    {
        public int operate_type;
    }
}
