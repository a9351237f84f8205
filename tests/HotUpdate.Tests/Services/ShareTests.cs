/*
 * Checks that an answer from the host finds the share it belongs to, and that a scene hears when
 * another covers it. Each share sent carries a hashCode in its body, and the host's event names
 * that number. The events need a few frames to arrive, so Frame comes before told is read.
 */
using System.Collections.Generic;
using App.Data.Models;

namespace HotUpdate.Tests;

public class ShareTests : ServiceTest
{
    [Fact]
    public void The_answer_reaches_its_share_once()
    {
        var told = new List<string>();
        GlobalShareData one = GlobalShareData.CreateARImg("/1.png"), two = GlobalShareData.CreateLudoInvite("web", new() { ["page"] = "PageX" }, _ => told.Add("two"));
        one.OnShareSuccessAction = _ => told.Add("one");
        Assert.Contains("""
            "content":"{\"thumbnailPath\":\"/1.png\"}","extraParams":null
            """.Trim(), SentBy(() => ShareModule.SendMsgToNative(one), "PageRouterService/openPage"));
        Assert.Contains("\"previousPage\":\"PageX\"", SentBy(() => ShareModule.SendMsgToNative(two), "PageRouterService/openPage"));
        void Answer(int number) => Host.Event("kShareItemClickNotification", new { body = $$"""{"hashCode":{{number}}}""" });
        // No share has the number -7, and two is answered twice but told once, so an answered
        // share is forgotten. The share one keeps waiting meanwhile.
        Answer(-7);
        Answer(two.Body.hashCode);
        Answer(two.Body.hashCode);
        Host.Event("kClickedShardViewNotification", new { });
        Frame(2);
        Assert.Equal(["two"], told);
        Answer(one.Body.hashCode);
        Frame(2);
        Assert.Equal(["two", "one"], told);
        Assert.Empty(Errors);
    }

    sealed class Page(string name, List<string> told) : IOnSceneAdditive
    {
        public void OnAdditiveSceneOpen() => told.Add(name + " covered");
        public void OnAdditiveSceneClose() => told.Add(name + " free");
    }

    [Fact]
    public void A_scene_hears_of_those_over_it()
    {
        var told = new List<string>();
        var scenes = SceneAdditiveMgr.Instance;
        Assert.Null(scenes.Pop());
        scenes.Push(new Page("room", told));
        scenes.Push(new Page("shop", told));
        // Taking the shop away frees the room below it; the last Pop has nobody to tell.
        scenes.Pop();
        scenes.Pop();
        Assert.Equal(["room covered", "room free"], told);
    }
}
