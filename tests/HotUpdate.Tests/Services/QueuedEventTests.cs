/*
 * Tests the event messages sent to the host: single and queued events, steps counted within a
 * session, and performance tracks with their closing statistics. Queued events gather until ten
 * are there or enough time has passed, and a refused list is saved under key_fbaList to be sent
 * again. Queue fills the list with numbered events, and Lists reads back which numbers left
 * together. The performance tests drive the clock with short sleeps and TimeHandle.
 */
using System;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class QueuedEventTests : ServiceTest
{
    const string Call = "StaticService/fbaTrack";

    /// <summary>
    /// Sets the three fields these tests use as a minimum and puts the number in bizType, by which
    /// Lists recognises the event later.
    /// </summary>
    static BusinessTrackHelper.Builder Event(int number) => new BusinessTrackHelper.Builder()
        .SetParam("bizType", number).SetParam("bizPage", "p").SetParam("bizModule", "m");

    /// <summary>
    /// The last argument, true, puts an event in the queue; with false it is sent at once by
    /// itself.
    /// </summary>
    static void Queue(int first, int count)
    {
        for (int i = first; i < first + count; i++)
            BusinessFirebaseTrackHelper.SendFirebaseTrackMessage("e", Event(i), true);
    }

    /// <summary>
    /// Gives one array of numbers per message and reads the messages anew on each use. It needs
    /// messages with an fbaList, so a single event sent at once would make it throw.
    /// </summary>
    int[][] Lists => Sent(Call).Select(text => Json.Parse(text)["fbaList"].Select(e => (int)e["params"]["bizType"]).ToArray()).ToArray();

    [Fact]
    public void Other_parameters_travel_as_one_text()
    {
        // bizCost keeps its own field, while the page goes into extras as JSON inside a string,
        // hence the escaped quotes.
        Assert.Equal(
            """{"event":"e","params":{"bizType":1,"bizPage":"p","bizModule":"m","bizCost":5,"extras":"{\"page\":\"x\"}"}}""",
            SentBy(() => BusinessFirebaseTrackHelper.SendFirebaseTrackMessage("e", Event(1).SetPage("x").SetParam("bizCost", 5), false), Call));
        // A builder without bizType is refused when it is handed over, even for the queue, and not
        // later when the list is sent.
        Assert.Equal("bizType are required", Assert.ThrowsAny<Exception>(() => BusinessFirebaseTrackHelper.SendFirebaseTrackMessage("e", new(), true)).Message);
    }

    [Fact]
    public void Ten_leave_together_and_those_queued_meanwhile_stay()
    {
        Queue(0, 9);
        Frame(3);
        Assert.Empty(Lists);
        // Makes twelve in all. The tenth sets off the sending, so numbers 0 to 9 leave, while 10
        // and 11 wait for the next list.
        Queue(9, 3);
        Frame(3);
        Assert.Equal(Enumerable.Range(0, 10), Assert.Single(Lists));
        // Moves the last report eleven minutes back, so that Check sends the two remaining events
        // although they are fewer than ten.
        BusinessFirebaseTrackHelper.lastReportTime = DateTime.Now.AddMinutes(-11);
        BusinessFirebaseTrackHelper.Check();
        Assert.Equal([10, 11], Lists[1]);
    }

    [Fact]
    public void Refused_events_are_sent_once_even_after_a_restart()
    {
        // The host refuses the list, which must then turn up in the preferences.
        Host.On(Call, _ => new { code = 1, msg = "", tips = "", result = (object)null });
        Queue(0, 10);
        Until(() => SharePreference.GetString("key_fbaList") != "");
        Host.On(Call, new { });
        // With the host willing again the saved list goes out, and its entry is emptied so that it
        // is not sent twice.
        BusinessFirebaseTrackHelper.SendMultipleTrack();
        Until(() => SharePreference.GetString("key_fbaList") == "");
        Assert.False(BusinessFirebaseTrackHelper.isValid);

        // Plays a restart: event 1 is left from the run before and event 2 is queued before
        // loading. Both leave in one list, the stored one first.
        SharePreference.SaveString("key_fbaList", """[{"event":"e","params":{"bizType":1}}]""");
        Queue(2, 1);
        BusinessFirebaseTrackHelper.LoadFbaListFromPrefs();
        Assert.Equal([1, 2], Lists[^1]);
    }

    [Fact]
    public void A_step_is_counted_in_the_hosts_session()
    {
        Host.On("SessionGenerateService/generateSession", new { sessionId = "s" });
        CheckPoint.OpcpRadarCP1(3);
        // The session id is asked from the host first, so the step is not sent within the call
        // itself.
        Until(() => Sent("StaticService/track").Length == 1);
        Assert.Equal("""{"sessionName":"radar","start":true}""", Sent("SessionGenerateService/generateSession").Single());
        Assert.Equal(
            """{"event":"opcp_radarCP1","params":{"op_name":"radar","op_session_id":"s","load_count":3,"page_type":"radar"}}""", Sent("StaticService/track").Single());

        // The host now answers without a session id. The next message to arrive is the one that
        // brings its own id "x", not that of the step before it.
        Host.On("SessionGenerateService/generateSession", new { });
        CheckPoint.OpcpRadarCP2();
        CheckPoint.OpcpResolveanchorCp1("x");
        Until(() => Sent("StaticService/track").Length == 2);
        Assert.Contains("""
            "op_session_id":"x"
            """.Trim(), Sent("StaticService/track")[1]);
    }

    [Fact]
    public void A_track_ends_with_its_statistics_whatever_the_host_says()
    {
        Expect("Exception: PerformanceTrack room : no");
        MainThread.Adopt();
        int used = 0;
        // Each question raises the figure by 10, so the samples are 10, 20 and so on, and used
        // always equals the latest one.
        Host.On("BasicService/getPerformanceInfo", _ => Boot.Tests.FakeHost.Success(new { cpu_app_used = used += 10 }));
        PerformanceBusinessTrackHelper.BeginPerformanceTrack("room", 0.01f);
        for (int i = 1; i <= 2; i++)
        {
            // Longer than the track's interval of 0.01 seconds, so that a new sample is due when
            // TimeHandle runs.
            System.Threading.Thread.Sleep(15);
            PerformanceBusinessTrackHelper.TimeHandle(0);
            Until(() => Sent("StaticService/track").Length >= i);
            Frame(2);
        }
        // On a busy computer the track's own clock may have taken more.
        int most = used;
        PerformanceBusinessTrackHelper.EndPerformanceTrack("room");
        JToken last = null;
        // Messages for single samples go out under the same name; the one with a minimum is the
        // closing summary.
        Until(() => (last = Sent("StaticService/track").Select(s => Json.Parse(s)["params"]).FirstOrDefault(p => p["cpu_app_used_min"] != null)) != null);
        // The samples are evenly spaced, so their average is that of the first and last: 10 and 20
        // give 15, and with a third sample 10 and 30 give 20.
        Assert.Equal($"room 10 {(10 + most) / 2} {most} 0", $"{last["cp_name"]} {last["cpu_app_used_min"]} {last["cpu_app_used_avg"]} {last["cpu_app_used_max"]} {last["support_parameter_collection"]}");
        Frame(3);

        // From here the host refuses, which raises the exception expected at the top. Once the
        // track has ended, TimeHandle must not ask again.
        Host.On("BasicService/getPerformanceInfo", _ => new { code = 1, msg = "no", tips = "", result = (object)null });
        PerformanceBusinessTrackHelper.BeginPerformanceTrack("room", 0.01f);
        PerformanceBusinessTrackHelper.EndPerformanceTrack("room");
        Frame(3);
        int asked = Sent("BasicService/getPerformanceInfo").Length;
        System.Threading.Thread.Sleep(15);
        PerformanceBusinessTrackHelper.TimeHandle(0);
        Assert.Equal(asked, Sent("BasicService/getPerformanceInfo").Length);

        // Left and entered again at once.
        PerformanceBusinessTrackHelper.BeginPerformanceTrack("room", 0.01f);
        PerformanceBusinessTrackHelper.EndPerformanceTrack("room");
        PerformanceBusinessTrackHelper.BeginPerformanceTrack("room", 0.01f);
        Frame(3);
        asked = Sent("BasicService/getPerformanceInfo").Length;
        System.Threading.Thread.Sleep(15);
        PerformanceBusinessTrackHelper.TimeHandle(0);
        // Ending the first track must not stop the second of the same name, so a new question has
        // to reach the host.
        Until(() => Sent("BasicService/getPerformanceInfo").Length > asked);
    }

    /// <summary>
    /// The rates round to 30, 30, 60 and 60. Both occur twice, and the tie goes to 60; an empty
    /// list gives 0.
    /// </summary>
    [Fact]
    public void The_commonest_rate_is_the_larger_of_two()
    {
        ListPerformanceData all = [];
        Assert.Equal(0, all.GetModeFrameRate());
        foreach (float rate in new[] { 29.6f, 30.2f, 59.9f, 60.1f })
            all.Add(new() { FrameRate = rate });
        Assert.Equal(60, all.GetModeFrameRate());
    }
}
