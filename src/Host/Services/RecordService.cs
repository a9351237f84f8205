using System;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Plays the records of rooms, one at a time, until the 3D part ends it. There are no pictures with them.</summary>
sealed class RecordService : HostService
{
    const string Session = "record";

    enum Status { Playing = 2, Pause = 4, Stop = 5, Error = 7 }

    string playing = "";

    public RecordService(Discs records, IPhoneSound sound, Action<string, JObject> tell) : base("YouTubeIfamePlayerService")
    {
        void Report(Status status) => tell("YouTubePlayerStatusChangedNotification", new JObject { ["musicId"] = playing, ["status"] = (int)status, ["errorCode"] = 0 });
        void Play(string id)
        {
            playing = id;
            var sounds = records.SoundsOf(id);
            if (sounds.Length > 0) sound?.Play(Session, sounds, 0, false);
            Report(sounds.Length > 0 ? Status.Playing : Status.Error);
        }
        void End()
        {
            if (playing == "") return;
            sound?.Stop(Session);
            Report(Status.Stop);
            playing = "";
        }
        On("playMusic", p => Play(p.Get("musicId", "")));
        On("play", _ =>
        {
            sound?.Resume(Session);
            Report(Status.Playing);
        });
        On("pause", _ =>
        {
            sound?.Pause(Session);
            Report(Status.Pause);
        });
        On("stop", _ => End());
        On("closeVideo", _ => End());
    }
}
