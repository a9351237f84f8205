/*
 * Covers small helpers that need no served service: packing of texts, the server's clock, fades
 * and the seats of a field. The tests share nothing but the running game underneath. Time is moved
 * by hand, through a settable clock or by running frames, so the results don't hang on the real
 * clock.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;
using AppBoot.AppBootTasks;

namespace HotUpdate.Tests;

public class SmallToolTests : FeatureTest
{
    class Greeting
    {
        public string Text = null;
    }

    [Fact]
    public void Packed_texts_come_back_whole()
    {
        const string Text = "สวัสดี 👩‍👩‍👧 hello";
        Assert.Equal(Text, CompressUtility.GZipDeCompress(CompressUtility.GZipCompressStr(Text)));
        string message = $$"""{"gzip_data":"{{CompressUtility.GZipCompressStr("{\"Text\":\"hi\"}")}}"}""";
        Assert.True(CompressUtility.TryGetGZipMsg(message, out Greeting greeting));
        Assert.Equal("hi", greeting.Text);
        // Empty text and an object without gzip_data are refused with false, not with an
        // exception.
        Assert.False(CompressUtility.TryGetGZipMsg("", out greeting));
        Assert.False(CompressUtility.TryGetGZipMsg("{}", out greeting));
    }

    [Fact]
    public void The_servers_clock_never_runs_back()
    {
        var clock = new SettableClock { Now = DateTimeOffset.FromUnixTimeSeconds(1000) };
        TimeUtils.Clock = clock;
        Assert.Equal(1000, ServerTimeTool.GetServerTime());
        (GetServerTimeTask.ServerMilliTime, GetServerTimeTask.ClientReceiveTime) = (5_000_700, clock.Now.UtcDateTime);
        // The server's 5,000,700 ms count as 5000 whole seconds. With 2.5 seconds since then that
        // makes 5,002,500 ms, or 5002 seconds.
        clock.Now += TimeSpan.FromSeconds(2.5);
        Assert.Equal((5002, 5_002_500), (ServerTimeTool.GetServerTime(), ServerTimeTool.GetServerTimeMilliseconds()));
        clock.Now -= TimeSpan.FromHours(1);
        // The local clock now stands before the moment of receipt. The negative span counts as
        // nothing, so the time falls back to 5000 and no further.
        Assert.Equal(5000, ServerTimeTool.GetServerTime());
    }

    sealed class SettableClock : TimeProvider
    {
        public DateTimeOffset Now;
        public override DateTimeOffset GetUtcNow() => Now;
    }

    [Fact]
    public void Fades_finish_what_was_running()
    {
        var group = new SceneObject("group", null, ui: true).Add<CanvasGroup>();
        var done = new List<string>();
        FadeUtility.FadeInFadeOut(group, 0.1f, () => done.Add("away"), () => done.Add("back"));
        Frame(2);
        Assert.InRange(group.Alpha, 0.1f, 0.9f);
        Frame(12);
        Assert.Equal(["away", "back"], done);
        Assert.Equal(1, group.Alpha);
    }

    [Fact]
    public void Seats_of_a_field()
    {
        var field = new KivFieldResultModel
        {
            UserId = "owner",
            UserPosInfos = new() { ["prop"] = new() { ["1"] = "a", ["2"] = "" } },
            FieldUserList = [],
        };
        // Seat 1 is taken by "a" and seat 2 holds an empty text, which means free. Somebody
        // without a seat gets 0.
        Assert.Equal((2, 1, 0), (KivHelper.GetFieldFreePos(field), KivHelper.GetFieldSeatByUid(field, "a"), KivHelper.GetFieldSeatByUid(field, "b")));
        // Puts the owner into the user list, which was empty until now.
        KivHelper.SetKivFieldResultDefaultData(field);
        Assert.NotNull(KivHelper.GetFieldUserById(field, "owner"));
        var models = new Dictionary<string, KivModel>
        {
            ["x"] = new() { StatusModel = field },
            ["y"] = new() { StatusModel = new KivFieldResultModel { DataType = KivDataType.KivDataTypeJoinField } },
        };
        // Entries of the join type leave the result and are handed out through joined; x stays.
        Assert.Equal(["x"], KivHelper.DeleteUnUseFieldInfo(models, out var joined).Keys);
        Assert.Equal(["y"], joined.Keys);
    }
}
