/*
 * Opens the matchmaking page and follows its character by the timeline that is playing. Moods are
 * requested through Feel as the phone app would do it, Features moves the page's world on with
 * each frame, and Playing gives the name of the running timeline's object, or null between
 * timelines.
 */
using System.Collections.Generic;
using HotUpdate.Application.NAModuleManage;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Chat;

/// <summary>The page whose character helps to find a friend.</summary>
public class MatchmakingTests : AvatarTest
{
    public MatchmakingTests() => new SceneObject("features").Add<Features>();

    sealed class Features : Behaviour
    {
        void Update() => Game.SoulMateWorld.DoUpdate(Time.Delta);
    }

    void Feel(string mood, bool isLoop = false) => Host.Call("SoulmateService", "ChangeMood", new { mood, isLoop });

    static string Playing() => Scene.FindAll<TimelinePlayer>().Find(t => t.IsPlaying)?.SceneObject.Name;

    [Fact]
    public void Joy_is_felt_to_its_end_before_doubt_comes_and_the_character_idles_after_both()
    {
        var page = new SoulmateModuleEntry("SoulmateScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Until(() => Playing() == "start", 1000);
        Feel("matching");
        Until(() => Playing() == "match");
        // Doubt is requested while the match timeline still plays, so it has to wait for its turn.
        Feel("question");
        List<string> moods = [];
        Until(() =>
        {
            // Notes a name only when it differs from the last one, so a timeline that plays for
            // many frames is listed once and the list shows the order of changes.
            if (Playing() is { } mood && (moods.Count == 0 || moods[^1] != mood))
                moods.Add(mood);
            return moods.Contains("idle");
        }, 2000);
        Assert.Equal(["match", "doubt", "idle"], moods);
        page.OnPause();
        page.OnExit();
    }

    [Fact]
    public void A_covered_page_goes_on_where_it_was()
    {
        var page = new SoulmateModuleEntry("SoulmateScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        // Waits until the start timeline is more than half a second in. After the pause a single
        // frame of .1 follows, so a timeline that began anew would stand well below .5 and fail
        // the check.
        Until(() => Scene.FindAll<TimelinePlayer>().Find(t => t.IsPlaying) is { Name: "start", Time: > 0.5 }, 1000);
        page.OnPause();
        for (int i = 0; i < 10; i++)
            Loop.Frame(0.1);
        page.OnResume();
        Loop.Frame(0.1);
        Assert.True(Scene.FindAll<TimelinePlayer>().Find(t => t.IsPlaying) is { Name: "start", Time: > 0.5 });
        Until(() => Playing() == "idle", 2000);
        page.OnPause();
        page.OnExit();
    }
}
