/*
 * Fetches two records about a user and keeps each under the user's id once its answer comes.
 * LoadUserData returns before that, and GetUserData only looks up what has arrived. It searches
 * both dictionaries even if the first has nothing, so one record may come out along with false.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace VoiceRooms;

/// <summary>What the card of somebody in the room shows, read before anybody asks for it.</summary>
public class VoiceRoomUserData(Lifetime life)
{
    const string GetUserContentDataUrl = "api/proxy/data/personal", GetUserInfoUrl = "/user/user/info/profile";
    const int FromRoom = 1;

    readonly Dictionary<string, JObject> _userDataDic = [], _userInfoDic = [];

    public void LoadUserData(string userId)
    {
        if (string.IsNullOrEmpty(userId))
            return;
        life.Fetch<JObject>(GetUserContentDataUrl, new { target_userid = userId, scene = FromRoom }, answer => Keep(_userDataDic, answer), byPost: true);
        life.Fetch<JObject>(GetUserInfoUrl, new { userid = userId }, answer => Keep(_userInfoDic, answer));

        void Keep(Dictionary<string, JObject> records, Answer<JObject> answer)
        {
            // A failed or empty answer leaves an earlier record standing; a good one replaces it.
            if (answer is { IsGood: true, Value.Count: > 0 })
                records[userId] = answer.Value;
        }
    }

    /// <summary>True when both records are there.</summary>
    public bool GetUserData(string userId, out JObject userData, out JObject userInfo) => _userDataDic.TryGetValue(userId ?? "", out userData) & _userInfoDic.TryGetValue(userId ?? "", out userInfo);
}
