/*
 * Runs the AI actions and the state machine through simulated frames and checks when they end,
 * succeed and change state. The constructor puts a Driver component into the scene, which forwards
 * the frame callbacks to AppEntry; without it a started action would get no time. Tests then
 * create actions, start them, let Frame pass and look at the result. The times used are a few
 * hundredths of a second, so the frame counts and the durations have to be changed together.
 */
using System.Collections.Generic;
using AI;

namespace HotUpdate.Tests;

public class EntityActionTests : RunningTest
{
    readonly ActionManager manager = new();

    public EntityActionTests()
    {
        new SceneObject("driver").Add<Driver>();
        manager.Init();
    }

    class Driver : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
        void FixedUpdate() => AppEntry.FixedUpdate();
        void LateUpdate() => AppEntry.LateUpdate();
    }

    /// <summary>
    /// Returns the wait unstarted, so the caller decides whether to start it or hand it to a
    /// composite. With no list given, the end callback does nothing.
    /// </summary>
    ActionHandle Wait(float seconds, List<string> ends = null, string name = "")
    {
        var wait = manager.CreateAction(typeof(ActionWait), null, false, () => ends?.Add(name));
        wait.GetArgs<ActionWait.Args>().Duration = seconds;
        return wait;
    }

    [Fact]
    public void A_cleared_composite_gives_each_part_back_once()
    {
        var ends = new List<string>();
        var both = manager.CreateAction(typeof(ActionSpawn), null, false, () => ends.Add("both"));
        var parts = new[] { Wait(0.05f, ends, "short"), Wait(0.1f, ends, "long") };
        foreach (var part in parts)
            both.AddSubAction(part);
        both.Start();
        Frame(6);
        // The composite ends after its longest part: 0.05 s, then 0.1 s, then its own callback.
        Assert.Equal(["short", "long", "both"], ends);
        both.Release();
        Frame(2);

        // HashSet.Add returns false for an instance it already holds. Four new waits outnumber the
        // two parts released, so a part given back twice would turn up twice here.
        var again = new HashSet<ActionBase>();
        for (int i = 0; i < 4; i++)
            Assert.True(again.Add(manager.CreateActionInternal(typeof(ActionWait), null, false)));
    }

    [Fact]
    public void States_move_on_by_result_and_by_command()
    {
        var fsm = new FSM();
        fsm.Init();
        Assert.False(fsm.ChangeState(1));
        foreach (int id in new[] { 1, 2, 3 })
        {
            var wait = (ActionWait)fsm.CreateAction(typeof(ActionWait), null);
            // State 1 runs out after 0.05 s and moves on by its result. The others last 100 s, so
            // within this test a command has to move them.
            wait.GetArgs<ActionWait.Args>().Duration = id == 1 ? 0.05f : 100;
            fsm.CreateState(id, wait);
        }
        fsm.SetStateSuccessTrans(1, 2);
        // Command 7 is registered under -1 with target 3 and under state 2 with target 1. The
        // machine is in state 2 when the command comes and goes to 3, so the entry under -1 wins.
        fsm.RegisterCommand(-1, new FSMCommand(7, 3));
        fsm.RegisterCommand(2, new FSMCommand(7, 1));
        Assert.True(fsm.Startup(1));
        Frame(5);
        Assert.True(fsm.IsInState(2));
        fsm.ExecuteCommand(7);
        Assert.True(fsm.IsInState(3));
        // An unknown state gives null without an error, while the wrong argument type for a known
        // state logs one.
        Assert.Null(fsm.GetActionArgs<ActionWait.Args>(9));
        Assert.Empty(Errors);
        fsm.GetActionArgs<ActionPlayAnimation.Args>(3);
        Assert.StartsWith("Action ActionWait args is Args not AI.ActionPlayAnimation", Assert.Single(Errors));
        fsm.Clear();
        Frame();
        Assert.Equal(-1, fsm.CurState);
    }

    class Player : IAnimatorAgent
    {
        /// <summary>
        /// The test sets this by hand to say which animation is showing.
        /// </summary>
        public AnimatorStateInfo Now;

        public void PlayAnimation(int stateId, float duration, int layer, float offset, float time) { }
        public AnimatorStateInfo GetCurrentAnimatorStateInfo(int layer) => Now;
        public AnimatorStateInfo GetNextAnimatorStateInfo(int layer) => default;
        public void SetAnimatorBool(int id, bool value) { }
        public void SetAnimatorInt(int id, int value) { }
        public void SetAnimatorFloat(int id, float value) { }
        public void SetAnimatorSpeed(float speed) { }
    }

    [Fact]
    public void An_animation_played_again_is_waited_for_again()
    {
        var player = new Player { Now = new() { ShortNameHash = 5, Length = 0.05f } };
        var play = manager.CreateAction(typeof(ActionPlayAnimation), player);
        var args = play.GetArgs<ActionPlayAnimation.Args>();
        args.StateHashId = 5;
        args.WaitAnimationFinish = true;
        play.Start();
        Frame(4);
        Assert.True(play.Success);

        // The player still reports hash 5, so even ten frames don't finish the wait for 6. The
        // time counts once the reported hash matches.
        args.StateHashId = 6;
        play.Start();
        Frame(10);
        Assert.True(play.Running);
        player.Now = new() { ShortNameHash = 6, Length = 0.05f };
        Frame(2);
        Assert.True(play.Success);
    }
}
