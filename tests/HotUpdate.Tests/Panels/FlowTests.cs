/*
 * Checks the order in which a node manager calls its nodes when they are pushed, replaced, popped
 * and cleared. Four small node types share a base that notes each step in a static list, and Calls
 * turns the notes of one operation into a line of text to compare. The constructor registers each
 * type with its startup mode and whether it joins the stack, and it resets the static state, which
 * would otherwise carry over from the test before.
 */
using System;
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class FlowTests : RunningTest
{
    enum Step { Home, Loading, Rewards, View }

    record Config(NodeStartupMode StartupMode, bool JoinStack) : IBusinessNodeConfig;

    static readonly List<string> calls = [];
    static Action<BusinessNode<Step>> onCreate;

    abstract class Node(Step type) : BusinessNode<Step>
    {
        public override Step NodeType => type;

        void Note(string step) => calls.Add($"{type}.{step}");

        public override void OnCreate()
        {
            base.OnCreate();
            Note("create");
            // The hook is taken and cleared before it runs, because it may push another node whose
            // own OnCreate would otherwise run it again.
            var once = onCreate;
            onCreate = null;
            once?.Invoke(this);
        }

        public override void OnNewIntent(BusinessNodeIntent intent)
        {
            base.OnNewIntent(intent);
            Note("intent");
        }

        public override void OnResume()
        {
            base.OnResume();
            Note("resume");
        }

        public override void OnPause()
        {
            base.OnPause();
            Note("pause");
        }

        public override void OnDestroy()
        {
            base.OnDestroy();
            Note("destroy");
        }

        public override void OnForeground() { }
        public override void OnBackground() { }
        public override void Update() { }
    }

    sealed class Home() : Node(Step.Home);

    sealed class Loading() : Node(Step.Loading);

    sealed class Rewards() : Node(Step.Rewards);

    sealed class View() : Node(Step.View);

    readonly BusinessNodeManager<Step> flow = new();

    public FlowTests()
    {
        calls.Clear();
        onCreate = null;
        flow.RegisterNode<Home>(Step.Home, new Config(NodeStartupMode.SingleInstance, true));
        flow.RegisterNode<Loading>(Step.Loading, new Config(NodeStartupMode.Standard, false));
        flow.RegisterNode<Rewards>(Step.Rewards, new Config(NodeStartupMode.Standard, true));
        flow.RegisterNode<View>(Step.View, new Config(NodeStartupMode.SingleTop, true));
        flow.OnStackPopToEmpty = () => calls.Add("empty");
    }

    static string Calls(Action action)
    {
        // Clearing first means that the text holds only the steps this action causes.
        calls.Clear();
        action();
        return string.Join(" ", calls);
    }

    [Fact]
    public void Nodes_hear_each_operation_in_order()
    {
        Assert.Equal("Loading.create Loading.resume", Calls(() => flow.Push(Step.Loading, null)));
        // Loading does not join the stack, so it is destroyed as soon as Home covers it; Home,
        // which joins, is only paused by the next push.
        Assert.Equal("Loading.pause Loading.destroy Home.create Home.resume", Calls(() => flow.Push(Step.Home, null)));
        var home = flow.GetCurrentNode();
        Assert.Equal("Home.pause Rewards.create Rewards.resume", Calls(() => home.Push(Step.Rewards, null)));
        Assert.Equal("Rewards.pause View.create View.resume", Calls(() => flow.Push(Step.View, new())));
        var first = flow.GetCurrentNode().Intent;
        // View is SingleTop and already on top, so the same node hears the new intent between
        // pause and resume. Its Intent property still holds the first one afterwards.
        Assert.Equal("View.pause View.intent View.resume", Calls(() => flow.Push(Step.View, new())));
        Assert.Same(first, flow.GetCurrentNode().Intent);
        // Home lies at the bottom and is a single instance, so the nodes above it go from the top
        // down and the old Home is used again. Rewards gets no second pause, as it was paused when
        // View covered it.
        Assert.Equal("View.pause View.destroy Rewards.destroy Home.intent Home.resume", Calls(() => flow.Replace(Step.Home, null)));
        Assert.Same(home, flow.GetCurrentNode());
        Assert.Equal("Home.pause Home.intent Home.resume", Calls(() => flow.Push(Step.Home, null)));
        Assert.Equal("Home.pause Home.destroy Loading.create Loading.resume", Calls(() => flow.Replace(Step.Loading, null)));
        Assert.Equal("Loading.pause Loading.destroy empty", Calls(flow.Pop));
        Assert.Throws<Exception>(flow.Pop);
    }

    [Fact]
    public void A_node_may_go_on_while_it_is_created_but_not_from_below()
    {
        flow.Push(Step.Home, null);
        var home = flow.GetCurrentNode();
        onCreate = node => node.Push(Step.View, null);
        // The push made inside Rewards.create finishes first, so Rewards is paused without ever
        // having resumed.
        Assert.Equal("Home.pause Rewards.create Rewards.pause View.create View.resume", Calls(() => flow.Push(Step.Rewards, null)));
        Errors.Clear();
        // Home is covered by now, so its Pop changes nothing and only logs one error.
        Assert.Equal("", Calls(home.Pop));
        Assert.StartsWith("You can't pop a node from inactive node", Assert.Single(Errors));
        // Only the top node still needs a pause. Clear does not report "empty", and it drops the
        // registrations too, so the next push throws.
        Assert.Equal("View.pause View.destroy Rewards.destroy Home.destroy", Calls(flow.Clear));
        Assert.Equal("Node type Home not registered", Assert.Throws<Exception>(() => flow.Push(Step.Home, null)).Message);
    }
}
