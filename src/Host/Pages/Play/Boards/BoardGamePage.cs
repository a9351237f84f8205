/*
 * Puts the LudoGameScene inside a phone page and answers what the scene asks of the phone. While
 * the page is shown it listens to Screen.Announced, which can close a BoardCard. The talk field
 * holds the sheet that ShowTalk opens and that HideTalk or Hidden takes away again.
 */
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>The board game is all in the 3D part. The phone has what belongs to talking: the conversation, people's cards, how loud it is.</summary>
public sealed class BoardGamePage : ScenePage
{
    const int IntoRoom = 1;

    Popup talk;

    public BoardGamePage(JToken data) : base(Say.Of("phone_board"), "LudoGameScene", data) => ClosesItself = true;

    /// <summary>Into a friend's room.</summary>
    public static BoardGamePage Into(string room) => new(new JObject { ["enterType"] = IntoRoom, ["roomId"] = room });

    public override void Shown()
    {
        base.Shown();
        // Taking the handler off first keeps it subscribed once, even if Shown runs twice without
        // Hidden in between.
        Screen.Announced -= Announced;
        Screen.Announced += Announced;
    }

    public override void Hidden()
    {
        base.Hidden();
        Screen.Announced -= Announced;
        talk?.Leave();
    }

    void Announced(string name, JToken body)
    {
        if (name == "kHideProfileLudoCard") BoardCard.Close();
    }

    public void ShowTalk(JObject request)
    {
        talk?.Leave();
        talk = GroupTalkSheet.Show(Screen, request);
    }

    public void HideTalk() => talk?.Leave();

    internal override Task<IMessage> Message(string service, string action, ByteString data)
    {
        // For another service or action the method returns null itself, not a task that yields
        // null, so the result must be tested before it is awaited.
        if ((service, action) != ("NAVolumeSettingService", "showVolumeSettingPage")) return null;
        bool hasVoices = VolumeParam.Parser.ParseFrom(data).TypeList.Contains(VolumeType.Call);
        Screen.Display.Post(() => VolumeSheet.Show(Screen, hasVoices));
        return Task.FromResult<IMessage>(new OnlineNumResponse());
    }
}
