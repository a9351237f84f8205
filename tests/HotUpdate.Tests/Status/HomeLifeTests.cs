/*
 * Watches the figures behind the home page while the page opens, a partner comes and goes, clothes
 * change and time passes. Enter starts the page's module and Open also waits until somebody is
 * visible; BelongTogether makes a couple of the two users through the server. The tests then
 * follow View, which leads from the page's square to its current figure, and leave the page with
 * OnExit.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests.Status;

/// <summary>What people see first and longest: whoever stands behind the home page.</summary>
public class HomeLifeTests : JoinedPageTest
{
    const string Mina = "20000001";

    /// <summary>Of their speed, from one frame to the next. Quick dances stay below.</summary>
    const float Jump = .08f;

    static readonly string[] joints = ["Head_M", "Wrist_L", "Wrist_R", "Root_M", "Ankle_L", "Ankle_R"];

    /// <summary>More of them find more.</summary>
    static readonly int minutes = int.Parse(Environment.GetEnvironmentVariable("HOME_MINUTES") ?? "1");

    /// <summary>
    /// Looked up afresh at each use, because the view is replaced when one person becomes a couple.
    /// It is null while there is no agent yet, but the square itself must exist, so Enter has to
    /// come first.
    /// </summary>
    static SquareStatePostView View => SquareClusterMgr.Instance.GetSquareMduById(SquareConstant.IntimateSquareModuleFlag + "_0")
        .ControllerGroup.SquareAgentCtr.GetSquareAgentFirst<SquareStatePostAgent>()?.View as SquareStatePostView;

    IntimateHomePageModuleEntry home;

    void Open()
    {
        Enter();
        Until(() => View?.RootObject is { IsActive: true }, 3000);
    }

    void Enter()
    {
        MapSquareService.Instance.Init();
        home = new("HomePageScene", """{"EnterModel":0,"Space":{"top":0.2,"ground":0.5,"middle":0.5}}""", "home");
        home.OnEnter();
        home.OnResume();
        home.OnVisible();
    }

    void BelongTogether()
    {
        As(Me, "phone/couple/ask", new { user_id = Mina });
        As(Mina, "phone/couple/answer", new { user_id = Me, agree = 1 });
    }

    [Fact]
    public void Somebody_stands_there_also_while_a_partner_comes_and_goes()
    {
        Open();
        var all = View.RootObject.Transform.Parent;
        void Wait(bool forTwo) => Until(() =>
        {
            // Asserted at each look and not just at the end: during the change there must be an
            // active figure at any time. The wait ends when the new kind of view is active and the
            // old figure is gone, leaving one child.
            Assert.Contains(Enumerable.Range(0, all.ChildCount), i => all.GetChild(i).SceneObject.IsActive);
            return View is SquareCoupleView == forTwo && View.RootObject is { IsActive: true } && all.ChildCount == 1;
        }, 3000);
        BelongTogether();
        Wait(true);
        As(Mina, "phone/couple/end");
        Wait(false);
        home.OnExit();
    }

    [Fact]
    public void Somebody_comes_also_when_they_change_on_the_way()
    {
        Enter();
        // Catches the moment when the avatar exists but isn't shown yet. The change of clothes
        // falls into this gap, and somebody must still appear afterwards.
        Until(() => View?.GetAvatar() != null);
        Assert.False(View.RootObject.IsActive);
        Messenger.Broadcast(MsgType.DressUpCompleted);
        Until(() => View?.RootObject is { IsActive: true }, 3000);
        home.OnExit();
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(18, false)]
    [InlineData(23, false)]
    [InlineData(9, true)]
    [InlineData(18, true)]
    [InlineData(23, true)]
    public void Nobody_at_home_twitches(int hour, bool areTwo)
    {
        // Moves the clock forward to the wanted hour, never back: from 18 to 9 it passes 15 hours,
        // or 54000 seconds.
        Pass((hour - Time.Local.Hour + 24) % 24 * 3600);
        if (areTwo)
            BelongTogether();
        Open();
        ET_Avatar[] people = View is SquareCoupleView couple ? [couple.AvatarGroup.Mine, couple.AvatarGroup.Others] : [View.GetAvatar()];
        Assert.Equal(areTwo ? 2 : 1, people.Length);
        Transform[] all = [.. people.SelectMany(one => joints.Select(one.GetBodyObj().Transform.FindDeep))];
        Frame(2);
        Vector3[] before = Array.ConvertAll(all, one => one.Position), way = new Vector3[all.Length];
        var jumps = new List<string>();
        float furthest = 0;
        for (int frame = 0; frame < minutes * 1800; frame++)
        {
            Frame();
            for (int i = 0; i < all.Length; i++)
            {
                var step = all[i].Position - before[i];
                // Compares this step with the one before, not with a limit on speed: steps of .05
                // and then .14 the same way differ by .09 and are a jump. The first frame has no
                // earlier step and is left out.
                if (frame > 0 && (step - way[i]).Length() is var change and > Jump)
                    jumps.Add($"{all[i].SceneObject.Name} of {i / joints.Length} by {change} after {frame / 30} s");
                (before[i], way[i], furthest) = (all[i].Position, step, MathF.Max(furthest, step.Length()));
            }
        }
        Assert.Empty(jumps);
        // The lower limit proves that somebody moved at all; without it, frozen figures would pass
        // as free of jumps.
        Assert.InRange(furthest, .001f, .2f);
        home.OnExit();
    }
}
