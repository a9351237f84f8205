/*
 * Posts through the server's proxy routes and checks the count, the chat message and the refusals
 * that follow from answering. Tell publishes a post as a given user and returns its id; Answer
 * then replies to that id as Me, naming Mina as the post's owner. Both tests chain the two.
 */
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>What the server keeps of answers to posts.</summary>
public class EchoServerTests : JoinedTest
{
    const string Mina = "20000001", Publish = "api/proxy/content-core-server/echo/publish";

    string Tell(string user, int privacy = 0) => (string)As(user, "api/proxy/moments/showoff/publish", new
    {
        show_data = new { final_text = "hello" }, action_data = new { new_version = true }, privacy_status = privacy,
    })["show_off_list"][0]["show_off_id"];

    JToken Answer(string post, string words, string attempt = "") => As(Me, Publish, new
    {
        echo_type = 3, show_off_id = post, content_user_id = Mina, show_data = new { final_text = words }, action_data = new { }, uniq_key = attempt,
    });

    [Fact]
    public void An_answer_counts_once_and_stands_in_the_chat()
    {
        string post = Tell(Mina);
        Assert.Equal(1, (int)Answer(post, "well said", "try")["echo_num"]);
        // The second call repeats the key "try", so the server takes it as the same answer:
        // echo_num stays 1, and Mina later finds one answer and one unread.
        Assert.Equal(1, (int)Answer(post, "well said", "try")["echo_num"]);
        var numbers = As(Mina, "api/proxy/content-core-server/echo/get_num", new { show_off_id = post });
        Assert.Equal((1, 1), ((int)numbers["echo_num"], (int)numbers["unread_num"]));
        var last = As(Mina, "phone/chat/history", new { targetId = Me, count = 5 })[0];
        Assert.Equal("QV:EchoGreeting", (string)last["objectName"]);
        Assert.Equal("well said", (string)last["content"]["text"]);
    }

    [Theory]
    [InlineData("no such post", 20007)]
    [InlineData("blocked", 20007)]
    [InlineData("own", ServerError.Malformed)]
    [InlineData("empty", ServerError.Malformed)]
    public void What_cant_be_answered_is_refused(string why, int code)
    {
        // A post is published only where one is needed. For "own" it belongs to Me, although
        // Answer still names Mina as its owner, so the refusal can't rest on the name sent.
        string post = why == "no such post" ? "99999999" : Tell(why == "own" ? Me : Mina);
        if (why == "blocked")
            As(Mina, "phone/friends/block", new { user_id = Me, block = 1 });
        var refusal = Assert.Throws<ServerError>(() => Answer(post, why == "empty" ? "" : "hi"));
        Assert.Equal(code, refusal.Code);
    }
}
