using System.Linq;
using Newtonsoft.Json.Linq;
using Node = SquareBusinessNodeType;

namespace HotUpdate.Tests.Square;

/// <summary>Pages around the post that most have answered, with the phone app and the server that keeps the answers.</summary>
public abstract class EchoPagesTest : JoinedPageTest
{
    protected const string Echo = "api/proxy/content-core-server/echo/";

    protected string post, writer;

    protected abstract SquareMdu Square { get; }

    protected SquareModel Model => Square.Model;
    protected Node? Screen => Square?.BusinessNodeManager.GetCurrentNode()?.NodeType;

    protected EchoPagesTest()
    {
        var known = As(Me, "phone/posts").MaxBy(one => (int)one["echoes"]);
        (post, writer) = ((string)known["id"], (string)known["user"]);
    }

    /// <summary>Answers the post; the result is the answer's id.</summary>
    protected string Answer(string user, string words) => (string)As(user, Echo + "publish", new
    {
        echo_type = 3, show_off_id = post, content_user_id = writer, show_data = new { final_text = words }, action_data = new { }, uniq_key = user + words,
    })["echo_id"];
}
