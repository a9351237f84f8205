using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Base;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Bridge;
using Host.Server;
using Host.Services.Voices;
using Host.Songs;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Kara = Kivoro.Kivkara.Protobuf;

namespace Host.Services.Karaoke;

/// <summary>
/// The phone's half of karaoke: it has the music ready in time, plays it, listens to the person when it is their turn, and tells the 3D part in each
/// frame what is to be heard.
/// </summary>
public sealed class Accompanist
{
    const string Session = "karaoke", Stage = "UnityVoiceRoomCommonService";

    /// <summary>The stage takes a note in 0.02 seconds: quicker ones pile up there, and move the mouth when the song is over. And how often the score is told.</summary>
    const double Often = 0.025, BetweenScores = 3;

    /// <summary>So long it may take until a song can be heard, in seconds.</summary>
    const double Reading = 1;

    /// <summary>How loud a singer of this program is, from 0 to 100.</summary>
    const int Loud = 75;

    readonly PhoneOptions options;
    readonly HostLoop loop;
    readonly IPhoneSound sound;
    readonly Conference conference;
    readonly PhoneVolumes volumes;
    readonly Func<IGuest> guest;
    readonly Func<string, JObject, Task<JToken>> ask;
    readonly Func<string> me;

    /// <summary>Counts the songs, so that nothing of an earlier one is heard.</summary>
    int visit, files;
    RoomRoundInfo round;
    Singer singer;
    Playback music;
    double began = -1;
    Ear ear;
    Task<bool> trying;

    internal Accompanist(PhoneOptions options, HostLoop loop, IPhoneSound sound, Conference conference, PhoneVolumes volumes, Func<IGuest> guest, Func<string, JObject, Task<JToken>> ask, Func<string> me) =>
        (this.options, this.loop, this.sound, this.conference, this.volumes, this.guest, this.ask, this.me) = (options, loop, sound, conference, volumes, guest, ask, me);

    /// <summary>Null while nobody is called to the stage.</summary>
    public Song Song { get; private set; }

    public bool IsMine { get; private set; }

    /// <summary>Seconds since the band has begun; below 0 while it hasn't.</summary>
    public double Position => began < 0 ? -1 : loop.Now.TotalSeconds - began;

    /// <summary>What is sung just now, by whomever.</summary>
    public Pitch Heard { get; private set; }

    public int Score { get; private set; }

    /// <summary>Whether nothing is left of what the person sang that isn't understood yet.</summary>
    internal bool HasHeardAll => ear == null || conference.HasMicrophone && ear.IsDone;

    /// <summary>The person's turn has come, but nobody can hear them.</summary>
    public event Action NoMicrophone;

    public void Hear(Push push)
    {
        switch (push)
        {
            case Push.Play { What: Server.Play.RoomEvent.Closed }:
            case Push.Play { What: Server.Play.RoomEvent.Left or Server.Play.RoomEvent.SentAway } left when left.User == me():
                Stop();
                break;
            case Push.Protobuf { Body: IMMessage message } when Wire.Pushes.Unwrap(message) is { } told:
                Hear(told);
                break;
        }
    }

    void Hear(IMessage told)
    {
        switch (told)
        {
            case Kara.IMTurnStartLoading.Message call:
                Load(call.PanoramicInfo, false);
                break;
            case Kara.IMTurnStart.Message start when start.PanoramicInfo.RoomRound.Equals(round):
                Begin(0);
                break;
            case Kara.IMTurnResult.Message or Kara.IMGameReset.Message:
                Stop();
                break;
            case Kara.IMGameRoomInfo.Message state:
                Return(state.PanoramicInfo);
                break;
        }
    }

    /// <summary>Who comes in during a song hears it from there on, also after a while without the network.</summary>
    void Return(PanoramicInfo panorama)
    {
        var (phase, isKnown) = ((TurnPhase)panorama.TurnPhase, panorama.RoomRound.Equals(round));
        if (phase is not (TurnPhase.Loading or TurnPhase.Ready or TurnPhase.Start)) Stop();
        else if (!isKnown || phase == TurnPhase.Start && began < 0) Load(panorama, phase == TurnPhase.Start);
    }

    async void Load(PanoramicInfo panorama, bool isUnderWay)
    {
        Stop();
        var mine = visit;
        (round, Song, IsMine) = (panorama.RoomRound, SongBook.Of(panorama.CurSingerInfo.Song.MusicId), panorama.CurSingerInfo.SingerUid == me());
        if (Song is not { } song) return;
        TellPitches();
        var asked = loop.Now.TotalSeconds;
        var told = await Ask("phone/karaoke", null) as JObject;
        if (mine != visit) return;
        if (told?["now"] is not JObject now)
        {
            // Whoever is back later tries again.
            round = null;
            return;
        }
        var voice = singer = now.ContainsKey("skill") ? Singer.Read(now) : null;
        if (isUnderWay) Begin(told.Get("since", 0.0) + loop.Now.TotalSeconds - asked);
        if (sound != null)
        {
            // What was played before may still be read.
            var file = Path.Combine(options.DataFolder, "temporary", $"song-{files++ % 2}.wav");
            var made = await Task.Run(() => Playback.Make(song, voice, file));
            if (mine != visit) return;
            music = made;
            // It waits for its moment, and then there is nothing to load.
            var from = Position < 0 ? 0 : Math.Min(song.Seconds, Position + Reading);
            if (made.File != null) sound.Play(Session, [made.File], from, false);
            sound.SetVolume(Session, Volume);
            sound.Pause(Session);
            if (from > 0) JoinIn(from);
        }
        if (IsMine && !isUnderWay && !await CanHear())
        {
            NoMicrophone?.Invoke();
            await Ask("phone/karaoke/pass", new JObject { ["turn"] = panorama.RoomRound.TurnId });
        }
        else if (mine == visit) await Ask("phone/karaoke/loaded", new JObject { ["turn"] = panorama.RoomRound.TurnId });
    }

    /// <summary>Who comes into the middle hears what the words show.</summary>
    async void JoinIn(double from)
    {
        var mine = visit;
        await loop.Delay(Math.Max(0, from - Position));
        if (mine == visit) sound.Resume(Session);
    }

    /// <summary>Whether there is a microphone to sing into. It is closed again, unless it was open. Who asks meanwhile gets the same answer.</summary>
    public Task<bool> CanHear() => trying is { IsCompleted: false } ? trying : (trying = Try());

    async Task<bool> Try()
    {
        if (conference.HasMicrophone) return true;
        var can = await conference.Speak(true);
        await conference.Speak(false);
        return can;
    }

    async Task<JToken> Ask(string path, JObject parameters)
    {
        try { return await ask(path, parameters); }
        catch (ServerError) { return null; }
    }

    /// <summary>The stage finds out how high the song goes.</summary>
    void TellPitches() => guest()?.PostEvent("KivkaraPitchDataEvent", new JObject
    {
        ["songId"] = SongBook.All.ToList().IndexOf(Song) + 1,
        ["pitchDatas"] = new JArray(Song.Melody.Select(note => new JObject { ["startTime"] = (long)(note.At * 1000), ["duration"] = note.Length, ["pitch"] = note.Hertz })),
    });

    async void Begin(double from)
    {
        var (mine, song, ear, wasHeard) = (visit, Song, IsMine ? new Ear(Song) : null, false);
        this.ear = ear;
        began = loop.Now.TotalSeconds - from;
        if (music != null) sound.Resume(Session);
        if (ear != null)
        {
            // Whoever still tries the microphone closes it in the end.
            if (trying != null) await trying;
            if (mine != visit) return;
            wasHeard = conference.HasMicrophone;
            conference.Listener = part => ear.Hear(part, Position);
            await conference.Speak(true);
        }
        var (heights, judge) = (singer?.Heights(song), singer?.Judge(song));
        var (told, volume) = (Position, Volume);
        while (mine == visit && Position < song.Seconds)
        {
            if (volume != Volume) sound?.SetVolume(Session, volume = Volume);
            if (ear != null) conference.Listen();
            // Nobody is heard through a closed microphone.
            if (ear != null) Heard = conference.HasMicrophone ? ear.Last : default;
            else Heard = heights?.Invoke(Position) is > 0 and var hertz ? new Pitch(hertz, Loud) : default;
            TellStage();
            if (Position - told >= BetweenScores) _ = Report();
            await loop.Delay(Often);
        }
        if (ear != null)
        {
            conference.Listener = null;
            if (!wasHeard) await conference.Speak(false);
        }
        if (mine != visit) return;
        this.ear = null;
        Heard = default;
        TellStage();
        await Report();

        async Task Report()
        {
            var (until, seconds) = (Position, Position - told);
            told = until;
            // While the band plays alone, nobody sings badly.
            if (until < song.Melody[0].Until + BetweenScores) return;
            var score = ear != null ? await ear.Score(until) : judge?.Score(until) ?? 0;
            if (mine != visit) return;
            Score = score;
            Call("AccuracyScore", new Kara.IMSongAccuracyScore.Message { RoomRound = round, AccuracyScore = Score.ToString(CultureInfo.InvariantCulture) });
            if (ear != null) await Ask("phone/karaoke/score", new JObject { ["turn"] = round.TurnId, ["score"] = Score, ["seconds"] = (int)Math.Round(seconds) });
        }
    }

    float Volume => volumes.IsOn(VolumeType.Music) ? volumes[VolumeType.Music] / 100f : 0;

    /// <summary>The stage points at them; at nobody, if there are none.</summary>
    public void PointAt(params string[] people) => Call("updateSelectedAvatars", new UpdateSelectedAvatarListData { Uids = { people } });

    void TellStage()
    {
        var info = new KivkaraInfo { VoicePitch = (float)Heard.Hertz, Volume = Heard.Loudness };
        if (music != null) info.BgmSpectrumData.Add(music.Spectrum[Math.Clamp((int)(Position * Playback.ASecond), 0, music.Spectrum.Length - 1)]);
        Call("updateKivkaraInfo", info);
    }

    void Call(string action, IMessage message)
    {
        var envelope = new CommonMessage { ServiceName = Stage, Action = action, Data = message.ToByteString() };
        _ = guest()?.Call("PbToUnityService", "commonAction", new JObject { ["data"] = Convert.ToBase64String(envelope.ToByteArray()) });
    }

    void Stop()
    {
        visit++;
        sound?.Stop(Session);
        (round, Song, IsMine, music, singer, ear, began, Heard, Score) = (null, null, false, null, null, null, -1, default, 0);
    }
}
