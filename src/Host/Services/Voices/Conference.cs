using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Content.Sounds;
using Host.Bridge;
using Host.Server.Voices;
using Host.Services.Speaking;
using Newtonsoft.Json.Linq;

namespace Host.Services.Voices;

/// <summary>
/// Who speaks where people play, and how loud: everybody else by what they babble, the person by the microphone. The 3D part hears of it
/// some times a second. After <see cref="Leave"/> nobody is on the air, however quickly it comes.
/// </summary>
public sealed class Conference(PhoneOptions options, HostLoop loop, IPhoneSound sound, PhoneVolumes volumes, Func<IGuest> guest)
{
    const double Often = 0.3;
    const int Parts = 10;

    readonly Dictionary<string, Speech> speaking = [];
    readonly HashSet<string> muted = [];
    readonly OwnWords words = new();
    readonly List<float> heard = [];
    IMicrophone microphone;
    double deafUntil;
    string me = "";
    int visit, wishes, said;

    /// <summary>From when on somebody speaks, and how loud in each tenth of a second.</summary>
    sealed record Speech(double Begin, float[] Levels);

    public bool IsOpen { get; private set; }

    public bool HasMicrophone => microphone != null;

    /// <summary>Names who speak now with their loudness from 0 to 100, for the phone's own pages.</summary>
    public event Action<IReadOnlyDictionary<string, int>> Heard;

    /// <summary>The person has said something and pauses.</summary>
    public event Action Spoke;

    /// <summary>The timbre in which the person is heard; 0 for their own voice. They hear it themselves after each sentence.</summary>
    public int Changer { get; set; }

    public void Enter(string user)
    {
        me = user;
        if (IsOpen) return;
        IsOpen = true;
        Report(++visit);
    }

    public void Leave()
    {
        IsOpen = false;
        Changer = 0;
        visit++;
        wishes++;
        CloseMicrophone();
        foreach (var user in speaking.Keys) sound?.Stop(Session(user));
        speaking.Clear();
        muted.Clear();
    }

    /// <summary>False where there is no microphone, or when one has left meanwhile.</summary>
    public async Task<bool> Speak(bool isOn)
    {
        var wish = ++wishes;
        if (!isOn)
        {
            CloseMicrophone();
            return true;
        }
        if (!IsOpen || options.Microphone == null) return false;
        if (microphone != null) return true;
        var opened = options.Microphone;
        if (!await Task.Run(opened.Open)) return false;
        if (wish != wishes || !IsOpen)
        {
            opened.Close();
            return false;
        }
        microphone = opened;
        return true;
    }

    public void Mute(string user, bool isMuted)
    {
        if (isMuted) muted.Add(user);
        else muted.Remove(user);
        sound?.Mute(Session(user), isMuted);
    }

    /// <summary>Somebody with an open microphone says this.</summary>
    public async void Say(string user, string words, int timbre)
    {
        if (!IsOpen || user == me && Changer == 0 || muted.Contains(user)) return;
        if (user == me) timbre = Changer;
        var now = visit;
        var folder = Path.Combine(options.DataFolder, "temporary");
        // What they said before may still be read.
        var name = $"voice-{user}-{said++ % 4}.wav";
        var (file, levels) = await Task.Run(() =>
        {
            var wave = Babble.Say(words, Timbre.Of(timbre));
            var path = Path.Combine(Directory.CreateDirectory(folder).FullName, name);
            try { File.WriteAllBytes(path, wave); }
            catch (IOException) { path = null; }
            return (path, Levels(wave));
        });
        if (now != visit) return;
        speaking[user] = new(loop.Now.TotalSeconds, levels);
        if (file != null) Play(user, file);
    }

    async void Answer(float[] sentence)
    {
        Spoke?.Invoke();
        if (Changer == 0) return;
        var (now, timbre) = (visit, Timbre.Of(Changer));
        var file = Path.Combine(options.DataFolder, "temporary", $"voice-own-{said++ % 4}.wav");
        var seconds = await Task.Run(() =>
        {
            if (Disguise.Of(Waves.Write(sentence), timbre) is not { } changed) return 0;
            Directory.CreateDirectory(Path.GetDirectoryName(file));
            try { File.WriteAllBytes(file, changed); }
            catch (IOException) { return 0; }
            return (Waves.Read(changed) ?? []).Length / (double)Instruments.Rate;
        });
        if (now != visit || seconds == 0 || !volumes.IsOn(VolumeType.Call)) return;
        deafUntil = loop.Now.TotalSeconds + seconds + Often;
        Play(me, file);
    }

    void Play(string user, string file)
    {
        if (!volumes.IsOn(VolumeType.Call)) return;
        sound?.Play(Session(user), [file], 0, false);
        sound?.SetVolume(Session(user), Loudness);
    }

    float Loudness => volumes[VolumeType.Call] / 100f;

    /// <summary>Gets all that the microphone hears, at the latest some times a second; at once after <see cref="Listen"/>.</summary>
    public Action<float[]> Listener { get; set; }

    public void Listen()
    {
        if (microphone?.Read() is not { Length: > 0 } part) return;
        heard.AddRange(part);
        Listener?.Invoke(part);
    }

    static string Session(string user) => "voice " + user;

    void CloseMicrophone()
    {
        microphone?.Close();
        microphone = null;
        words.Forget();
    }

    /// <summary>As of somebody near their microphone.</summary>
    static float[] Levels(byte[] wave)
    {
        const float near = 0.7f;
        var samples = Waves.Read(wave) ?? [];
        var loudest = samples.Select(Math.Abs).DefaultIfEmpty().Max() + 1e-6f;
        return [.. samples.Select(sample => sample * near / loudest).Chunk(Instruments.Rate / Parts).Select(Take.Level)];
    }

    async void Report(int mine)
    {
        List<string> before = [];
        while (mine == visit)
        {
            await loop.Delay(Often);
            if (mine != visit) return;
            var now = loop.Now.TotalSeconds;
            var levels = new Dictionary<string, int>();
            foreach (var (user, speech) in speaking.ToList())
            {
                var at = (int)((now - speech.Begin) * Parts);
                if (at >= speech.Levels.Length) speaking.Remove(user);
                else
                {
                    levels[user] = (int)(100 * speech.Levels[at]);
                    // Somebody may be moving the slider.
                    sound?.SetVolume(Session(user), Loudness);
                }
            }
            Listen();
            // While it plays one's own words, it hears only them.
            if (heard.Count > 0 && now > deafUntil)
            {
                float[] part = [.. heard];
                if (Take.Level(part) is > 0.2f and var own) levels[me] = (int)(100 * own);
                // A song is no sentence.
                if (Listener == null && words.Hear(part) is { } sentence) Answer(sentence);
            }
            heard.Clear();
            // Silence is told once, so that no wave stands still.
            var loud = levels.Keys.ToList();
            foreach (var user in before) levels.TryAdd(user, 0);
            before = loud;
            if (levels.Count == 0) continue;
            Heard?.Invoke(levels);
            _ = guest()?.Call("LiveToUnityService", "onUserVoiceVolume", new JObject { ["data"] = new JArray(levels.Select(one => new JObject { ["uid"] = one.Key, ["volume"] = one.Value })) });
        }
    }
}
