/*
 * Keeps one room's bubbles and murmurs in two lists and broadcasts additions and removals.
 * InitRoomMessageData has to come first: it fills the lists, remembers the room's id and registers
 * OnMessage as the receiver. After that, changes come through the public Post and Delete methods
 * or as pushed messages, which OnMessage hands to Read. Read uses the Post methods for additions
 * but does its own removals. Clear empties the lists and ends the receiving.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace App.Data.Models;

/// <summary>The bubbles and murmurs of the room being shown. Tells of every change.</summary>
public class RoomMessageBubbleModel
{
    const string Pushed = "QV:ServerToUnityStatusIMMessage";
    /// <summary>
    /// The values of a push's operate_type, passed on as the first argument of the broadcasts.
    /// </summary>
    const int Added = 1, Removed = 2;

    readonly List<RoomMessageBubbleItem> _messageBubbleItems = [];
    readonly List<RoomMutterItemData> _mutterItemDatas = [];
    string _spaceId;

    /// <summary>
    /// Turns true with the first fill and stays so through Clear, so it doesn't tell whether the
    /// lists hold anything.
    /// </summary>
    public bool IsDataLoaded { get; private set; }
    /// <summary>
    /// Hands out the live list, not a copy; a caller that changes it changes the model without a
    /// broadcast.
    /// </summary>
    public List<RoomMessageBubbleItem> MessageBubbleItems => _messageBubbleItems;
    public List<RoomMutterItemData> MutterItemDatas => _mutterItemDatas;

    public void Init() { }

    public void InitRoomMessageData(string spaceId, RoomMessageMsg msg)
    {
        // Drops the former room's entries and receiver before the new ones are set. Filling and
        // clearing broadcast nothing.
        Clear();
        // Has to be set before the receiver is added, because Read drops pushes whose space_id
        // differs from it.
        _spaceId = spaceId;
        _messageBubbleItems.AddRange(msg?.BubbleItems ?? []);
        _mutterItemDatas.AddRange(msg?.MutterItems ?? []);
        NativeIMManager.Instance.AddIMReceive(ImType.PersonalSpaceContentMessage, OnMessage);
        IsDataLoaded = true;
    }

    public void Clear()
    {
        _messageBubbleItems.Clear();
        _mutterItemDatas.Clear();
        NativeIMManager.Instance.RemoveIMReceive(ImType.PersonalSpaceContentMessage);
    }

    public void PostBubble(RoomMessageBubbleItem bubble)
    {
        // A bubble with the same id is replaced: the old one goes without a Removed broadcast and
        // the new one goes to the end.
        Take(_messageBubbleItems, b => b.BubbleId == bubble.BubbleId);
        _messageBubbleItems.Add(bubble);
        Messenger.Broadcast(MsgType.RoomMessageBubbleChange, Added, bubble);
    }

    public void PostLullen(RoomMutterItemData murmur)
    {
        _mutterItemDatas.Add(murmur);
        Messenger.Broadcast(MsgType.RoomMutterChange, Added, murmur);
    }

    public void DeleteBubble(RoomMessageBubbleItem bubble)
    {
        // Listeners get the caller's object, whether or not the list held a bubble with that id.
        Take(_messageBubbleItems, b => b.BubbleId == bubble.BubbleId);
        Messenger.Broadcast(MsgType.RoomMessageBubbleChange, Removed, bubble);
    }

    public void DeleteMutter(RoomMutterItemData murmur)
    {
        Take(_mutterItemDatas, m => m.MutterId == murmur.MutterId);
        Messenger.Broadcast(MsgType.RoomMutterChange, Removed, murmur);
    }

    /// <summary>Removes the first that fits; null when there is none.</summary>
    static T Take<T>(List<T> list, Predicate<T> fits) where T : class
    {
        int at = list.FindIndex(fits);
        if (at < 0)
            return null;
        var found = list[at];
        list.RemoveAt(at);
        return found;
    }

    IEnumerator OnMessage(string action, JToken param, ServiceBusCaller.Result result)
    {
        // A malformed push is logged here and doesn't end the coroutine with an exception. The
        // yield stands outside because C# allows no yield return in a try block that has a catch.
        try
        {
            Read(param);
        }
        catch (Exception e)
        {
            YLog.Error(e, "RoomMessageBubbleModel");
        }
        yield return null;
    }

    void Read(JToken param)
    {
        // The change is JSON within JSON: the message's content has a content field that is itself
        // text and must be parsed again. If that text is missing, "{}" stands in, has no data and
        // ends the method.
        var message = Json.Parse(Json.TextOf(param));
        if ((string)message["objectName"] != Pushed || message["content"] is not { } content)
            return;
        var change = Json.Parse((string)content["content"] ?? "{}");
        if (change["data"] is not JObject data || (string)data["space_id"] != _spaceId)
            return;
        // A missing operate_type becomes 0, which is neither Added nor Removed, so the push is
        // dropped.
        int operation = (int?)data["operate_type"] ?? 0;
        if (operation is not (Added or Removed))
            return;
        switch ((string)change["msgName"])
        {
            case "MurmurChange":
                var murmur = Json.Read<RoomMutterItemData>(data);
                // Marks the murmur as pushed; those from InitRoomMessageData keep the flag they
                // came with.
                murmur.isIM = true;
                if (operation == Added)
                    PostLullen(murmur);
                else
                    Messenger.Broadcast(MsgType.RoomMutterChange, Removed, Take(_mutterItemDatas, m => m.MutterId == murmur.MutterId));
                break;
            case "BubbleChange":
                var bubble = Json.Read<RoomMessageBubbleItem>(data);
                if (operation == Added)
                    PostBubble(bubble);
                else
                    Messenger.Broadcast(MsgType.RoomMessageBubbleChange, Removed, Take(_messageBubbleItems, b => b.BubbleId == bubble.BubbleId));
                break;
        }
    }
}
