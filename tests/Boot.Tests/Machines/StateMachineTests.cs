/*
 * Checks two state machines: one keyed by an enum with optional timing, and one bound to an owner
 * object that can go back to earlier states. The states append a + entry on entering and a - entry
 * on leaving to the shared list ran, so a single comparison shows which calls happened and in what
 * order. For the second machine that list is also the owner.
 */
using System.Collections.Generic;
using framework.common;
using KivoroFramework;
using Xunit;

namespace Boot.Tests.Machines;

public class StateMachineTests : FreshStart
{
    enum Step { A, B }

    readonly List<string> ran = [];

    [Fact]
    public void A_timed_machine_reports_every_visit()
    {
        var machine = new StateMachine<Step>(Step.A, useStopWatch: true);
        machine.AddState(Step.A, new Noted(ran));
        machine.AddState(Step.B, new Noted(ran));
        // Before Start a change of state does nothing, and there is no timing to report.
        machine.Enter(Step.B);
        Assert.Empty(ran);
        Assert.Equal("", machine.GetDInfo());

        machine.Start("x");
        machine.Enter(Step.B);
        // Entering the current state again is a full visit: B leaves and enters once more, so the
        // previous state is B as well.
        machine.Enter(Step.B);
        Assert.Equal(Step.B, machine.PrevStateType);
        machine.Enter(Step.A);
        machine.Stop();
        Assert.Equal(["+A x", "-A", "+B ", "-B", "+B ", "-B", "+A ", "-A"], ran);
        const string n = @"\d+\.\d\d";
        // Visits are listed singly and not summed by state, which is why B has two lines.
        Assert.Matches($@"^Total seconds is {n}\n    A: {n} seconds\n    B: {n} seconds\n    B: {n} seconds\n    A: {n} seconds$", machine.GetDInfo());
    }

    [Fact]
    public void A_state_may_go_on_from_its_own_enter()
    {
        var machine = new StateMachine<Step>(Step.A);
        // The change happens while A is still being entered. The outer Start must not set A as
        // current again when the inner Enter returns.
        machine.AddState(Step.A, new Noted(ran) { OnEnter = () => machine.Enter(Step.B) });
        machine.AddState(Step.B, new Noted(ran));
        machine.Start();
        Assert.Equal((Step.B, Step.A), (machine.CurrentStateType, machine.PrevStateType));
        Assert.Equal(["+A ", "-A", "+B "], ran);
    }

    [Fact]
    public void The_owners_machine_goes_back_through_its_history()
    {
        Expect("can not find state:3");
        var fsm = Fsm<List<string>>.Create(ran);
        // An update with no current state has to pass quietly.
        fsm.DoUpdate(0);
        fsm.Register<One>();
        fsm.Register<Two>();
        var first = fsm.Register<OneAgain>();
        // OneAgain inherits type 1, so registering it logs an error and returns the One already
        // there.
        Assert.IsType<One>(first);
        Assert.Single(Errors);

        fsm.ChangeState(1);
        Assert.Equal(-1, first.PreStateType);
        // Unlike the enum machine, this one ignores a change to the current state: ran holds a
        // single +1 before -1.
        fsm.ChangeState(1);
        fsm.ChangeState(2, "data");
        Assert.Equal("data", fsm.GetCurState().data);
        fsm.ChangeState(3);
        // An unknown state leaves the current one in place.
        Assert.Equal(2, fsm.GetCurStateIndex());
        fsm.BackToLastState();
        Assert.Equal((1, 1), (fsm.GetCurStateIndex(), fsm.GetPreStateIndex()));
        // The history is used up by the first step back, so this call adds nothing to ran.
        fsm.BackToLastState();
        Assert.Equal(["+1", "-1", "+2", "-2", "+1"], ran);
    }

    /// <summary>
    /// Nothing here sets StateType; the names in the expected entries show that the machine does so
    /// when the state is added.
    /// </summary>
    sealed class Noted(List<string> ran) : IState<Step>
    {
        public System.Action OnEnter;
        public Step StateType { get; set; }
        public bool CanEnter() => false;

        public void Enter(params object[] args)
        {
            ran.Add($"+{StateType} {string.Join(",", args)}");
            OnEnter?.Invoke();
        }

        public void Exit() => ran.Add("-" + StateType);
        public void Update() { }
    }

    class One : State<List<string>>
    {
        public override int GetStateType() => 1;

        public override void OnEnter(List<string> owner, object data)
        {
            base.OnEnter(owner, data);
            owner.Add("+" + GetStateType());
        }

        public override void OnExit(List<string> owner) => owner.Add("-" + GetStateType());
    }

    sealed class OneAgain : One;

    sealed class Two : One
    {
        public override int GetStateType() => 2;
    }
}
