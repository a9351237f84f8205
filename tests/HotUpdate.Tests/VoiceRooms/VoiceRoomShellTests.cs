/*
 * Opens, joins and leaves a voice room three times with a server behind it, driving the scene
 * service by name, and then reports a voice volume for the user. Enter does the server half first,
 * because the page is created from the roomInfo that the server returns to a member; the test
 * closes the page before it leaves the room.
 */
using System;
using Host.Server.Play;
using Kivoro.Liveroom.Protobuf;

namespace HotUpdate.Tests;

/// <summary>The stage of a voice room with the real server behind it.</summary>
public class VoiceRoomShellTests : JoinedTest
{
    const string Scenes = "UnitySceneStackService";

    /// <summary>Somebody's room, which the user is in, and its page.</summary>
    void Enter()
    {
        string room = (string)As("20000001", "phone/play/open", new { kind = (int)PlayKind.Topics, name = "Tea" })["room"];
        As(Me, "phone/play/join", new { room });
        string info = (string)As(Me, "phone/play/party")["roomInfo"];
        Assert.Equal(room, RoomBaseInfo.Parser.ParseFrom(Convert.FromBase64String(info)).RoomId);
        Call(Scenes, "onCreate", new { SceneName = "VoiceRoomScene", ContainerId = "voice", Params = Json.Write(new { roomInfo = info }) });
        Call(Scenes, "onResume", new { ContainerId = "voice" });
    }

    [Fact]
    public void Nobody_listens_after_a_room_was_left()
    {
        for (int time = 0; time < 3; time++)
        {
            Enter();
            Call(Scenes, "onFinish", new { ContainerId = "voice", PreviousContainerId = "" });
            As(Me, "phone/play/leave");
            As("20000001", "phone/play/leave");
        }
        // One listener that outlived any of the three rounds would be enough to take this call and
        // answer with 0.
        Assert.NotEqual(0, (int)Call("LiveToUnityService", "onUserVoiceVolume", new { data = new[] { new { uid = Me, volume = 50 } } })["code"]);
    }
}
