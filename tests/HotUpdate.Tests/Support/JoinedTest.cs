using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Boot.Tests;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Desktop;
using Google.Protobuf;
using Host;
using Host.Bridge;
using Host.Services;
using Host.Tests.Inside;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>
/// The features with the real phone app and its server behind the pipe, without a window. The demo user is signed in, all friends are there.
/// </summary>
public abstract class JoinedTest : FreshStart
{
    protected const string Me = Account.DemoUser;

    const int MostToLoad = 100;

    protected readonly SettableClock Clock = new();
    protected readonly JoinedUi Ui = new();

    protected HostCore Phone { get; private set; }
    protected PhoneOptions Options { get; private set; }

    protected JoinedTest()
    {
        MainThread.Adopt();
        Connect();
    }

    void Connect()
    {
        Time.Clock = Clock;
        TypeNames.Add(typeof(Game).Assembly);
        Options = new PhoneOptions { DataFolder = Path.Combine(Folder, "phone"), ContentFolder = BuiltContent.Folder, Clock = Clock, WorldFolder = Worlds.Folder };
        Phone = new HostCore(Options, Ui, HostEndpoint.Deliver);
        Phone.Logged += static (line, isError) =>
        {
            if (isError)
                Log.Error(line);
        };
        HostEndpoint.Receiver = Phone.Receive;
        HostEndpoint.Store = new HostStore(Phone.Preferences);
        Loop.Add(FramePhase.Messages, Phone.Update);
        BuiltContent.Open();
        BridgeDriver.Add();
        NativeIMManager.Instance.Init();
        DataManager.Instance.Init();
        DataManager.SetMe(Phone.Account.UserId);
        NativeManager.SendNativeEvent(AppBoot.AppBoot.UnityContainerMgrInitFinish);
        Until(() => Phone.GuestReady);
    }

    void Disconnect()
    {
        Loop.Remove(FramePhase.Messages, Phone.Update);
        Phone.Dispose();
    }

    /// <summary>Ends both programs and starts them again with what they have kept.</summary>
    protected void Restart()
    {
        Disconnect();
        Clear();
        Connect();
    }

    /// <summary>Asks the server as that person; what the signed-in user is told of it arrives with the next frames.</summary>
    protected JToken As(string user, string path, object parameters = null) =>
        Await(Phone.Server.Request(user, "POST", path, parameters == null ? new JObject() : JObject.FromObject(parameters)));

    /// <summary>Calls a service of the features, as the phone app does.</summary>
    protected JObject Call(string service, string action, object parameters = null) =>
        Await(Phone.Guest.Call(service, action, parameters == null ? null : JToken.FromObject(parameters)));

    protected static T Await<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    /// <summary>Moves the time of phone, server and features on.</summary>
    protected void Pass(double seconds)
    {
        Clock.Advance(seconds);
        Time.Skip(seconds);
        Frame();
    }

    /// <summary>
    /// Plays until then, so many times quicker than in life. Phone, server and features have one time, which stands still while something is
    /// loaded: a busy computer changes nothing.
    /// </summary>
    /// <param name="seconds">Of that time, at most.</param>
    protected void Play(int speed, Func<bool> until, double seconds, Func<string> where, Action update = null)
    {
        Clock.Speed = 0;
        try
        {
            for (double passed = 0; !until(); passed += speed / 30.0)
            {
                Assert.True(passed < seconds, where());
                Time.Scale = speed;
                Clock.Advance(speed / 30.0);
                Frame();
                update?.Invoke();
                Time.Scale = 0;
                for (int frames = 0; frames < MostToLoad && HasWorked(); frames++)
                {
                    Frame();
                    update?.Invoke();
                }
            }
        }
        finally
        {
            (Clock.Speed, Time.Scale) = (1, 1);
        }
    }

    public override void Dispose()
    {
        Disconnect();
        base.Dispose();
    }

    /// <summary>A screen on which nobody presses anything.</summary>
    protected sealed class JoinedUi : IPhoneUi
    {
        public readonly List<string> Toasts = [], Pages = [];

        /// <summary>What a person answers to questions: "positive", "negative" or ""; null as long as they think about it.</summary>
        public string Answer = "positive";

        TaskCompletionSource<string> open = new();

        public bool IsAsking { get; private set; }

        /// <summary>After they have thought about it.</summary>
        public void Decide(string answer) => open.TrySetResult(answer);

        /// <summary>How often a page was closed.</summary>
        public int Pops { get; private set; }

        public void Toast(string text) => Toasts.Add(text);

        public async Task<string> Dialog(JObject request)
        {
            await Task.Yield();
            open.TrySetResult("");
            IsAsking = request["cancel"] == null && Answer == null;
            return IsAsking ? await (open = new()).Task : Answer;
        }

        public Task<JToken> Widget(string action, JObject request) => Task.FromResult<JToken>(null);

        public Task<JToken> OpenPage(string route, JObject parameters)
        {
            Pages.Add(route);
            return Task.FromResult<JToken>(null);
        }

        public Task Pop()
        {
            Pops++;
            return Task.CompletedTask;
        }

        /// <summary>A photo is looked at on a page of the phone's own.</summary>
        public Task<IMessage> Message(string service, string action, ByteString data)
        {
            if (action != "placardPreview")
                return null;
            Pages.Add(action);
            return Task.FromResult<IMessage>(new OnlineNumResponse());
        }
    }
}
