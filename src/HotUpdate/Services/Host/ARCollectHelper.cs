/*
 * Asks the host to follow a user and turns its reply into a yes or no with the relation.
 */
using System;
using Newtonsoft.Json;

/// <summary>Following people, through the phone app.</summary>
public static class ARCollectHelper
{
    const int Refused = 99, FromHere = 2;

    public class CollectNaMsg
    {
        public string toUserId;
        public int source;
    }

    /// <summary>Tells once how it went.</summary>
    public static void CollectGet(string userId, Action<bool, CollectModel> action)
    {
        var call = NativeManager.SendNativeService("FriendService", "followFriend", new CollectNaMsg { toUserId = userId, source = FromHere });
        if (call == null)
        {
            // Without a call nothing will complete later, so the callback runs here, before the
            // method returns.
            action?.Invoke(false, null);
            return;
        }
        call.completed += () =>
        {
            CollectModel relation = null;
            try
            {
                if (call.IsValid)
                    relation = Json.Read<CollectModel>(Json.TextOf(call.Result));
            }
            catch (JsonException e)
            {
                YLog.Error("DeserializeObject CollectModel error" + e);
            }
            // An invalid call or unreadable reply leaves the relation null. Status 99 also counts
            // as failure, but the relation is still passed on.
            action?.Invoke(relation != null && relation.RelationStatus != Refused, relation);
        };
    }
}
