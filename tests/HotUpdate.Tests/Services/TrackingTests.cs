/*
 * Checks the messages that tracking sends to the host. Builder collects parameters, the
 * BusinessTrackHelper methods pair them with an event name, and SentBy catches the JSON that
 * reaches the given service call. Traces differ, as the host answers them, so that test scripts
 * the answer and waits for it.
 */
using System;
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class TrackingTests : ServiceTest
{
    const string Track = "StaticService/track";

    static BusinessTrackHelper.Builder New => new();

    [Fact]
    public void Parameters_keep_kind_and_first_place()
    {
        // Card is set again later and keeps its first place with the new value. The duration
        // exceeds the int range, true becomes "1", and a null doc_id turns into empty text while a
        // null page stays null. The object types are joined with a comma after each one, but
        // property_name remains an array.
        var builder = New.SetCard("a").SetDurationTime(5000000000).SetIsFriend(true).SetDocId(null).SetPage(null).SetObjectType(["a", "b"]).SetPropertyName(["x"]);
        Assert.Equal(
            """{"event":"viewCard","params":{"card":"b","duration_time":5000000000,"is_friend":"1","doc_id":"","page":null,"object_type":"a,b,","property_name":["x"]}}""",
            SentBy(() => BusinessTrackHelper.ViewCard(builder.SetCard("b")), Track));
    }

    [Fact]
    public void Events_have_their_names()
    {
        var names = new Dictionary<string, Action<BusinessTrackHelper.Builder>>
        {
            ["clickUnPin"] = BusinessTrackHelper.ClickUnPin,
            ["guideState_3"] = BusinessTrackHelper.GuideState,
            ["RequestError"] = BusinessTrackHelper.RequestError,
            ["clickKiv"] = BusinessTrackHelper.PressKiv,
            ["deleteScreenshot"] = b => BusinessTrackHelper.CustomEvent(b, "deleteScreenshot"),
        };
        foreach (var (name, send) in names)
            Assert.Equal("{\"event\":\"" + name + "\",\"params\":{}}", SentBy(() => send(New), Track));
        // Missing parameters are sent as empty text, while a timer pause has no "params" at all.
        Assert.Equal("""{"event":"x","params":""}""", SentBy(() => BusinessTrackService.SendTrackMessage("x", null), Track));
        Assert.Equal("""{"event":"x"}""", SentBy(() => BusinessTrackService.SendTrackTimerPause("x"), "StaticService/trackTimerPause"));
    }

    [Fact]
    public void A_trace_starts_with_the_hosts_id_or_its_error()
    {
        Host.On("PerformanceMonitorService/startTrace", new { traceId = "t1" });
        var trace = BusinessTrackHelper.StartTrace(New.SetTraceName("openPage"));
        Until(() => trace.IsDone);
        // A code other than success must end the wait too, with the host's msg as the error.
        Host.On("PerformanceMonitorService/startTrace", _ => new { code = 9, msg = "busy", tips = "", result = (object)null });
        var refused = BusinessTrackHelper.StartTrace(New);
        Until(() => refused.IsDone);
        Assert.Equal(("t1", false, "busy"), (trace.Result, refused.IsValid, refused.Error));
    }
}
