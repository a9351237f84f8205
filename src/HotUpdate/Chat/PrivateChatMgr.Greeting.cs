/*
 * Turns a quick greeting into an avatar animation. OnQuickGreet puts a greeting off, drops it or
 * reads its type from the JSON; PlayQuickGreetAnim then looks up the asset and node for that type
 * and hands them to the resource loader as an event. A type without an asset ends in a warning and
 * nothing plays.
 */
using Newtonsoft.Json.Linq;

// A greeting that is sent with one tap.
public partial class PrivateChatMgr
{
    public void OnQuickGreet(string sender, string json, bool isInPrivateChat)
    {
        // Without a state machine the pattern fails, so the greeting goes on to the checks below.
        // My own greeting is not put off either.
        if (isInPrivateChat && PrivateChatStateMachine is { CurrentStateType: < PrivateChatStateMachine.StateType.PlayOfflineMsg } && !DataManager.IsMe(sender))
        {
            // Both come on stage first.
            Model.UnreadImMessageList.Insert(0, new() { ["objectName"] = ImConstant.QuickGreeting, ["senderUserId"] = sender, ["content"] = json });
            return;
        }
        // Outside the private chat only a friend's greeting plays.
        if (!isInPrivateChat && !PrivateChatViewMgr.Instance.IsFriend(sender))
            return;
        if (ReadGame<QuickGreetData>(json, "OnQuickMeet") is { } greeting)
            PlayQuickGreetAnim(sender, greeting.greet_type);
    }

    public void PlayQuickGreetAnim(string sender, int greetType)
    {
        var (asset, node) = GetQuickGreetAnimAssetIdNodeId(greetType);
        if (string.IsNullOrEmpty(asset))
        {
            PrivateChatUtilities.LogWarning("PlayQuickGreet Anim empty anim asset id.");
            return;
        }
        ChatResLoaderMgr.Instance.InputEvent(new()
        {
            assetInfo = new() { assetId = asset },
            eventId = asset,
            stateNodeId = node,
            actionType = greetType == 5 ? ChatResType.EchoTogether : ChatResType.State,
            userId = sender,
            ignoreProduce = true,
            forcePlayOnce = true,
            doNotSync = true,
        }, false);
    }

    /// <summary>
    /// An unknown type, such as 6, gives empty strings, which PlayQuickGreetAnim takes as nothing
    /// to play.
    /// </summary>
    public static (string AssetId, string NodeId) GetQuickGreetAnimAssetIdNodeId(int greetType) => greetType switch
    {
        1 => ("241122033854101100006410", ""),
        2 => ("230719014848010100000110", "10040210"),
        3 => ("241125023357101100000410", ""),
        4 => ("241217090819101800008810", ""),
        5 => ("241125102254101100011110", ""),
        _ => ("", ""),
    };
}
