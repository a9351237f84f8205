/*
 * Runs the features together with a server that answers for itself, so paths, field names and
 * pushes must fit on both sides. Me is the signed-in user, and As sends a request in the name of
 * the user it is given. The effect is then awaited on the feature side with Until, since it
 * crosses both programs.
 */
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>What both programs have to mean alike.</summary>
public class JoinedTests : JoinedTest
{
    [Fact]
    public void Features_read_what_the_server_keeps_of_people()
    {
        AssetUserInfoMsg me = null;
        UsersInfoMsg friends = null;
        // Two ways of asking are covered, a fetch by path and a typed request. The checks for
        // dress make sure that nested data is read too, not just the ids.
        new Lifetime().Fetch<AssetUserInfoMsg>(RequestMe.RequestUserDetailsPath, new { show_self = true }, answer => me = answer.Value);
        RequestUsers.Get(new() { userIds = "20000001,20000002" }, m => friends = m, null);
        Until(() => me != null && friends != null);
        Assert.Equal(Me, me.user_info.user_id);
        Assert.NotEmpty(me.user_asset.dress);
        Assert.Equal(["20000001", "20000002"], friends.user_profile_list.ConvertAll(p => p.user_info.user_id));
        Assert.All(friends.user_profile_list, p => Assert.NotEmpty(p.user_asset.dress));
    }

    [Fact]
    public void A_new_name_is_known_at_once()
    {
        bool isKnown = false;
        // The user's info has to be stored before the name changes. Nothing asks for it again
        // afterwards, so the new name must reach DataManager by itself.
        NetManager.Instance.GlobalNet.RequestMyInfo().completed += (_, answer) => isKnown = GetMyInfoTask.SetMyInfo(answer.userDetailInfos);
        Until(() => isKnown);
        As(Me, "user/user/info/updateuserinfo", new { nickname = "Mona" });
        Until(() => DataManager.GetMyName() == "Mona");
    }

    [Fact]
    public void A_friends_message_reaches_the_features_before_and_after_a_restart()
    {
        foreach (string words in new[] { "hello", "still there?" })
        {
            List<JToken> heard = [];
            // The listener is added in each round, because the second one runs after Restart.
            NativeIMManager.Instance.AddIMReceive(ImType.PrivateChat, Hear);
            As("20000001", "phone/chat/send", new { targetId = Me, objectName = "RC:TxtMsg", content = Json.Write(new { content = words }) });
            Until(() => heard.Count > 0);
            Assert.Equal("20000001", (string)heard[0]["senderUserId"]);
            Assert.Contains(words, (string)heard[0]["content"]);
            Restart();

            // The body of an iterator runs only when it is enumerated, so heard fills only if the
            // manager really runs the coroutine.
            IEnumerator Hear(string action, JToken message, ServiceBusCaller.Result result)
            {
                heard.Add(message);
                yield break;
            }
        }
    }
}
