/*
 * Turns the 3D part's commands into playback in one sound session, and works out the position from
 * the loop's clock rather than asking the sound. Starting, replaying and seeking go through Begin,
 * going on through GoOn; both lead to Run, which waits out the remaining seconds and then reports
 * the end. Pausing and stopping raise the turn, so that a wait already under way does nothing when
 * it wakes. Report passes on each change of status and renews the label, whose taps lead back to
 * Rest and GoOn.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Plays the records of rooms, one at a time, until the 3D part ends it. Beside the room a label says which.</summary>
sealed class RecordService : HostService
{
    const string Session = "record", Label = "record_label";

    enum Status { None, Playing = 2, Ended = 3, Pause = 4, Stop = 5, Error = 7 }

    readonly Discs records;
    readonly IPhoneSound sound;
    readonly IPhoneUi ui;
    readonly HostLoop loop;
    readonly Action<string, JObject> tell;
    string playing = "";
    Status status;
    JObject place;
    /// <summary>
    /// Seconds still to play, counted from the last start while playing and fixed while paused. A
    /// record of 200 seconds begun at 50 has 150 left; after 30 seconds currentSecond answers 200 -
    /// 150 + 30 = 80, and a pause then leaves 120.
    /// </summary>
    double left;
    TimeSpan since;

    /// <summary>Counts how often it began and rested.</summary>
    int turn;

    public RecordService(Discs records, IPhoneSound sound, IPhoneUi ui, HostLoop loop, Action<string, JObject> tell) : base("YouTubeIfamePlayerService")
    {
        (this.records, this.sound, this.ui, this.loop, this.tell) = (records, sound, ui, loop, tell);
        On("playMusic", p => Play(p, null));
        On("playYoutubeVideo", p => Play(p, p));
        On("play", p =>
        {
            place = p.Get("isShowVideo", 0) == 1 ? p : null;
            GoOn();
        });
        On("pause", _ => Rest());
        On("replay", _ => Begin(0));
        On("seek", p => Begin(p.Get("seconds", 0d)));
        On("currentSecond", _ => new JObject { ["second"] = Math.Max(0, Length - left + (status == Status.Playing ? (loop.Now - since).TotalSeconds : 0)) });
        On("stop", _ => End());
        On("closeVideo", _ => End());
        On("getVideoViewShowStatus", _ => new JObject { ["isShow"] = place == null ? "0" : "1" });
    }

    void Report(Status now)
    {
        status = now;
        tell("YouTubePlayerStatusChangedNotification", new JObject { ["musicId"] = playing, ["status"] = (int)now, ["errorCode"] = 0 });
        ShowLabel();
    }

    /// <summary>A tap on it lets the record rest and go on.</summary>
    async void ShowLabel()
    {
        var disc = place != null && status is Status.Playing or Status.Pause ? records.Describe(playing).FirstOrDefault() as JObject : null;
        // An empty object goes out when there is nothing to show; an answer other than null counts
        // as a tap.
        var isTapped = await ui.Widget(Label, disc == null ? [] : new JObject { ["disc"] = disc, ["frame"] = place, ["isPlaying"] = status == Status.Playing }) != null;
        if (isTapped && status == Status.Playing) Rest();
        else if (isTapped) GoOn();
    }

    void Play(JObject wanted, JObject shownAt)
    {
        (playing, place) = (wanted.Get("musicId", ""), shownAt);
        Begin(0);
    }

    double Length => records.Describe(playing).FirstOrDefault()?["duration"]?.ToObject<double>() ?? 0;

    void Begin(double second)
    {
        if (playing == "") return;
        var sounds = records.SoundsOf(playing);
        left = Math.Max(0, Length - second);
        if (sounds.Length > 0) sound?.Play(Session, sounds, second, false);
        if (sounds.Length > 0) Run();
        else Report(Status.Error);
    }

    /// <summary>Until it is over.</summary>
    async void Run()
    {
        (var mine, since) = (++turn, loop.Now);
        Report(Status.Playing);
        await loop.Delay(left);
        if (mine != turn) return;
        Report(Status.Ended);
        // Cleared only after Report, which sends it as musicId. Until the next Play, GoOn and
        // Begin then do nothing.
        playing = "";
    }

    void GoOn()
    {
        if (playing == "") return;
        sound?.Resume(Session);
        Run();
    }

    void Rest()
    {
        sound?.Pause(Session);
        // Has to precede Report, which changes the status this test reads; a second pause in a row
        // takes off nothing more.
        if (status == Status.Playing) left -= (loop.Now - since).TotalSeconds;
        turn++;
        Report(Status.Pause);
    }

    void End()
    {
        if (playing == "") return;
        sound?.Stop(Session);
        turn++;
        place = null;
        Report(Status.Stop);
        playing = "";
    }
}
