/*
 * Drives the recording actions of the speech service through a TestPhone that hears synthesised
 * speech instead of a real microphone. Speak puts the sound in place and has to come before a
 * recording starts, Call starts or stops one, and phone.Run lets the phone's time pass. Told then
 * reads the loudness messages sent for one id, and Samples reads a kept WAV file back, so the
 * tests measure what was written and not only what was answered.
 */
using System;
using System.IO;
using System.Linq;
using Content.Sounds;
using Host.Bridge;
using Host.Server.Voices;
using Host.Services.Speaking;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Recording what somebody says.</summary>
public sealed class SpeakingTests : IDisposable
{
    const string Speech = "NaSpeechService";
    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    JObject Call(string action, string id = "post") => phone.Call(Speech, action, new JObject { ["id"] = id, ["needSpeechToText"] = true });

    /// <param name="loudness">Of somebody near the microphone.</param>
    void Speak(float loudness = 1)
    {
        var said = Samples(Babble.Say("hello everybody, so happy to see you all here", Timbre.Of(2)));
        // Brings the highest sample to 0.7 at loudness 1, so a loudness of 0.1 peaks at 0.07.
        float near = 0.7f / said.Max();
        phone.Options.Microphone = new SpokenSound([.. said.Select(s => s * near * loudness)], phone.Clock);
    }

    /// <summary>
    /// Index 22 is byte 44, just behind the WAV header. Dividing the 16-bit values by 32768 brings
    /// them between -1 and 1.
    /// </summary>
    static float[] Samples(byte[] wave) => [.. Enumerable.Range(22, (wave.Length - 44) / 2).Select(i => BitConverter.ToInt16(wave, i * 2) / 32768f)];

    float[] Told(string id) =>
        [.. phone.Calls().Where(c => c.Action == "VolumeIntensitySync" && (string)c.Parameters["id"] == id).Select(c => (float)c.Parameters["intensity"])];

    [Fact]
    public void What_was_said_is_kept_with_its_loudness()
    {
        Speak();
        Assert.Equal(0, (int)Call("startRecording")["code"]);
        phone.Run(2);
        var result = Call("stopRecording")["result"];
        var kept = Samples(File.ReadAllBytes((string)result["localPath"]));
        Assert.InRange(kept.Length / (double)IMicrophone.Rate, 1.9, 2.2);
        Assert.Equal("", (string)result["speechText"]);
        // In spite of their names these values are not decibels: speech is expected between 0.4
        // and 0.9.
        Assert.InRange((float)result["averageDb"], 0.4f, 0.9f);
        Assert.True((float)result["minDb"] <= (float)result["averageDb"] && (float)result["averageDb"] <= (float)result["maxDb"]);
        // Two seconds bring about twenty messages, so ten a second.
        Assert.InRange(Told("post").Length, 18, 22);
        // A late second question gets the same; a new recording replaces it.
        Assert.Equal((string)result["localPath"], (string)Call("stopDeterminedRecording")["result"]["localPath"]);
        Call("startRecording");
        Assert.False(File.Exists((string)result["localPath"]));
    }

    [Theory]
    [InlineData(1f, -18.2, -17.8)]
    [InlineData(0.1f, -18.2, -17.8)]
    [InlineData(0.003f, -70, -55)]
    public void Who_speaks_near_or_far_is_kept_as_loud_as_others_and_a_silent_room_stays_silent(float loudness, double least, double most)
    {
        // Peaks of 0.7 and 0.07 both have to come out near -18, so soft speech is raised. At 0.003
        // the peak is about 0.002 and has to stay below -55, so the raising must have a limit, or
        // the noise of an empty room would become loud.
        Speak(loudness);
        Call("startRecording");
        phone.Run(2);
        var kept = Samples(File.ReadAllBytes((string)Call("stopRecording")["result"]["localPath"]));
        Assert.InRange(Loudness.Of(kept, kept), least, most);
    }

    [Theory]
    [InlineData(1f, 0.4f, 1f)]
    [InlineData(0.05f, 0.15f, 0.6f)]
    [InlineData(0f, 0f, 0f)]
    public void Loud_speech_is_told_as_louder_than_soft(float loudness, float least, float most)
    {
        Speak(loudness);
        Call("startAmbienceRecording", "room");
        phone.Run(1.5);
        Assert.InRange(Told("room").Max(), least, most);
        Call("stopAmbienceRecording", "room");
        // Gives messages that are still under way time to arrive before they are counted. After
        // that the number may not grow.
        phone.Run(0.3);
        var told = Told("room").Length;
        phone.Run(1);
        Assert.Equal(told, Told("room").Length);
    }

    [Fact]
    public void Without_a_microphone_nothing_begins_and_the_person_is_told()
    {
        Assert.NotEqual(0, (int)Call("startRecording")["code"]);
        // Without a microphone the ambience recording still answers 0, unlike the ordinary one,
        // and of these three calls only one may show a toast.
        Assert.Equal(0, (int)Call("startAmbienceRecording")["code"]);
        Assert.NotEqual(0, (int)Call("stopRecording")["code"]);
        Assert.Equal(["phone_no_microphone"], phone.Ui.Toasts);
        // One that is plugged in later works.
        Speak();
        Assert.Equal(0, (int)Call("startRecording")["code"]);
    }

    [Fact]
    public void A_recording_that_cannot_be_kept_leaves_no_open_microphone()
    {
        Speak();
        // A plain file under this name keeps a folder of the same name from being made. The
        // failure has to show in the answer to stopRecording at the latest, and the loudness
        // messages have to end all the same.
        File.WriteAllText(Path.Combine(phone.Options.DataFolder, "temporary"), "in the way");
        Call("startRecording");
        phone.Run(0.5);
        Assert.NotEqual(0, (int)Call("stopRecording")["code"]);
        var told = Told("post").Length;
        phone.Run(1);
        Assert.Equal(told, Told("post").Length);
    }

    [Fact]
    public void Nothing_listens_on_when_the_page_is_left()
    {
        Speak();
        Call("startAmbienceRecording", "room");
        Call("startRecording");
        phone.Run(0.5);
        // This one call has to end both recordings, though they run under different ids and it
        // names only "post".
        Call("stopListening");
        var told = Told("post").Length + Told("room").Length;
        phone.Run(1);
        Assert.Equal(told, Told("post").Length + Told("room").Length);
    }
}
