using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Services.Speaking;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>
/// Records what the user says and tells how loud it is, also around them ("ambience"). Nothing here understands speech: words are typed.
/// Permission is never a question on a desktop.
/// </summary>
sealed class NaSpeechService : WidgetService
{
    const string Told = "SpeechAndKeyBoardSyncService";
    const double Often = 0.1;
    const int NoMicrophone = 2, NotRecording = 3;

    readonly HostCore phone;
    readonly PhoneOptions options;
    readonly HostLoop loop;
    readonly Dictionary<string, Take> takes = [];
    readonly Dictionary<string, JObject> done = [];
    IMicrophone open;
    int opened;
    Task<bool> opening;

    public NaSpeechService(HostCore phone, PhoneOptions options, HostLoop loop, IPhoneUi ui) : base("NaSpeechService", ui)
    {
        (this.phone, this.options, this.loop) = (phone, options, loop);
        On("showOffPermission", _ => new JObject { ["hasPermission"] = true, ["hasSelectLanguage"] = false });
        On("startRecording", async p =>
        {
            var id = p.Get("id", "");
            Forget(id);
            if (!await Begin(new(id, keeps: true)))
            {
                ui.Toast(phone.Texts.Of("phone_no_microphone"));
                throw new ServiceError(NoMicrophone, "no microphone");
            }
            if (p.Get("needSpeechToText", false)) _ = phone.Guest.Call(Told, "SpeechInputSync", new JObject { ["id"] = id, ["inputText"] = "" });
            return null;
        });
        On("stopRecording", p => End(p.Get("id", "")));
        // Asked when the first answer didn't come in time.
        On("stopDeterminedRecording", p => End(p.Get("id", "")));
        // Without a microphone the room is silent.
        On("startAmbienceRecording", async p =>
        {
            await Begin(new(p.Get("id", ""), keeps: false));
            return null;
        });
        On("stopAmbienceRecording", p => Leave(p.Get("id", "")));
        On("stopListening", _ => takes.Keys.ToList().ForEach(Leave));
    }

    Task<bool> Begin(Take take)
    {
        // What came before belongs to others.
        if (take.Keeps) Close();
        takes[take.Id] = take;
        return open != null ? Task.FromResult(true) : opening is { IsCompleted: false } ? opening : opening = Open();
    }

    // Some computers take longer than a frame for it.
    async Task<bool> Open()
    {
        var microphone = options.Microphone;
        bool isOpen = microphone != null && await Task.Run(microphone.Open);
        if (!isOpen)
            takes.Clear();
        else if (takes.Count == 0)
            microphone.Close();
        else
        {
            open = microphone;
            Listen(++opened);
        }
        return isOpen;
    }

    async void Listen(int time)
    {
        while (true)
        {
            await loop.Delay(Often);
            if (open == null || opened != time) return;
            Hear();
        }
    }

    void Hear()
    {
        var part = open?.Read() ?? [];
        if (part.Length == 0) return;
        foreach (var take in takes.Values)
            phone.Guest.Call(Told, "VolumeIntensitySync", new JObject { ["id"] = take.Id, ["intensity"] = take.Hear(part) });
    }

    JObject End(string id)
    {
        if (takes.TryGetValue(id, out var take) && take.Keeps)
        {
            Hear();
            // First of all: whatever happens to the file, the microphone is off.
            Leave(id);
            done[id] = take.Save(Path.Combine(options.DataFolder, "temporary"), phone.Account.Language);
        }
        return done.GetValueOrDefault(id) ?? throw new ServiceError(NotRecording, "nothing was recorded");
    }

    void Leave(string id)
    {
        takes.Remove(id);
        if (takes.Count == 0) Close();
    }

    void Close()
    {
        open?.Close();
        open = null;
    }

    /// <summary>Each recording replaces the one before it.</summary>
    void Forget(string id)
    {
        if (done.Remove(id, out var before)) File.Delete(before.Get("localPath", ""));
    }
}
