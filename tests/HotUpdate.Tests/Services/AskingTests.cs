/*
 * Tests that questions to the server, listeners and borrowed values last as long as the Lifetime
 * they were started with. Answers sets the fake host to fail with given codes and then succeed,
 * and notes each path in Requests. Hear turns an answer into a word in said, and Wait runs the
 * frames in which replies and repeats arrive. A test sets up the host, asks through a Lifetime,
 * waits, and compares said and Requests with what it expects.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Boot.Tests;
using Com.Kivoro.Quorvel.Proto.Base;
using Google.Protobuf;

namespace HotUpdate.Tests;

public class AskingTests : FeatureTest
{
    readonly Lifetime life = new();
    readonly List<string> said = [];

    public class Plant
    {
        public string kind;
    }

    /// <summary>Fails with these codes one after the other, then answers.</summary>
    void Answers(object last, params int[] failures)
    {
        // The handler keeps this count between requests and doesn't look at the path, so questions
        // asked side by side use up the same list of failures. Each call of Answers starts again
        // from zero.
        int count = 0;
        Host.On("NAServerReq/request", p =>
        {
            Requests.Add((string)p["path"]);
            return count < failures.Length
                ? new { code = failures[count++], msg = "no", tips = "", result = (object)null }
                : FakeHost.Success(last);
        });
    }

    /// <summary>
    /// The order matters: an answer without a value is first tested for being unknown, and only a
    /// real refusal is written with its code.
    /// </summary>
    void Hear(Answer<Plant> answer) => said.Add(answer.IsGood ? answer.Value.kind : answer.IsUnknown ? "unknown" : $"refused {(int)answer.Error.code}");

    /// <summary>
    /// Counts thirty frames to a second. The extra frame makes up for rounding down, so 3 seconds
    /// are 91 frames.
    /// </summary>
    static void Wait(float seconds) => Frame((int)(seconds * 30) + 1);

    /// <summary>
    /// In these rows 500 and 504 mean that nobody could answer, while 30410 is an answer, though a
    /// refusal. After five failures the asker has been told "unknown" once, the repeats still go
    /// on, and the sixth request brings the rose.
    /// </summary>
    [Theory]
    // What is read is asked again when nobody could answer, and not when somebody has.
    [InlineData(true, new int[0], "rose", 1)]
    [InlineData(true, new[] { 500, 504 }, "rose", 3)]
    [InlineData(true, new[] { 500, 500, 500, 500, 500 }, "unknown, rose", 6)]
    [InlineData(true, new[] { 30410 }, "refused 30410", 1)]
    // What gives, pays or posts is sent once.
    [InlineData(false, new[] { 504 }, "unknown", 1)]
    [InlineData(false, new[] { 30410 }, "refused 30410", 1)]
    public void Every_question_gets_its_answer(bool reads, int[] failures, string expected, int asked)
    {
        Answers(new { kind = "rose" }, failures);
        if (reads)
            life.Fetch<Plant>("garden/plant", new { id = 1 }, Hear);
        else
            life.Ask<Plant>("garden/plant", new { id = 1 }, Hear);
        // Long enough for the pauses between six requests, and for an unwanted repeat to show
        // itself.
        Wait(12);
        Assert.Equal(expected, string.Join(", ", said));
        Assert.Equal(asked, Requests.Count(p => p == "garden/plant"));
    }

    [Fact]
    public void What_cannot_be_read_is_an_error_and_what_comes_late_reaches_nobody()
    {
        // None of these can be read as a Plant: nothing at all, two texts and an array. The host
        // reports success for each, yet the asker must hear an error and not "unknown".
        foreach (object odd in new object[] { null, "", "roses", new[] { 1 } })
        {
            Answers(odd);
            life.Ask<Plant>("garden/plant", null, Hear);
            Wait(.1f);
        }
        Assert.Equal(Enumerable.Repeat($"refused {(int)ServiceBusCaller.ErrorCode.PaseError}", 4), said);
        Errors.Clear();

        said.Clear();
        Answers(new { kind = "rose" }, 500);
        Lifetime wish = null;
        // The first question meets the 500 and is waiting to be repeated when Instead ends its
        // lifetime and puts a new one into wish. Only the second question may then answer,
        // otherwise said would hold two roses.
        life.Instead(ref wish).Fetch<Plant>("garden/plant", null, Hear);
        Wait(.1f);
        life.Instead(ref wish).Fetch<Plant>("garden/other", null, Hear);
        Wait(3);
        Assert.Equal("rose", Assert.Single(said));
        life.Fetch<Plant>("garden/plant", null, Hear);
        // Covers both sides of the end: the Fetch is still under way, and the Ask comes when the
        // life is over. Neither may add to said.
        life.End();
        life.Ask<Plant>("garden/plant", null, Hear);
        Wait(3);
        Assert.Single(said);
    }

    [Fact]
    public void Whoever_leaves_in_trouble_asks_nothing_more()
    {
        // More failures than can be used up in the time, so that only End can stop the repeats.
        Answers(null, [.. Enumerable.Repeat(500, 99)]);
        life.Fetch<Plant>("garden/plant", null, Hear);
        life.Fetch<Plant>("garden/find", null, Hear, byPost: true);
        Wait(.1f);
        life.End();
        Wait(12);
        // Each path was sent once before End. A repeat in the 12 seconds after it would make the
        // list longer.
        Assert.Equal(["garden/plant", "garden/find"], Requests);
    }

    [Fact]
    public void It_is_asked_at_once_when_the_network_is_back()
    {
        UnityNetworkStateManager.Instance.Init();
        bool isBack = false;
        Host.On("NAServerReq/request", _ => isBack ? FakeHost.Success(new { kind = "rose" }) : new { code = 504, msg = "", tips = "", result = (object)null });
        Host.Event(UnityNetworkStateManager.KNetworkTypeChangedStr, new { networkType = "" });
        life.Fetch<Plant>("garden/plant", null, Hear);
        Wait(20);
        // Twenty seconds of failures are reported once, not once for each try.
        Assert.Equal("unknown", Assert.Single(said));
        isBack = true;
        Host.Event(UnityNetworkStateManager.KNetworkTypeChangedStr, new { networkType = "wifi" });
        // Much shorter than a usual wait, so the rose has to come from the network event and not
        // from the next planned repeat.
        Wait(.2f);
        Assert.Equal(["unknown", "rose"], said);
    }

    [Fact]
    public void Messages_calls_and_the_back_key_end_with_their_life()
    {
        UnityPbBridgeService.Instance.Init();
        NativeIMManager.Instance.Init();
        SystemEventManager.Instance.Init();
        // Lets the host send one message, one chat notice and one back key, and returns who heard
        // them, in that order.
        string Happen()
        {
            said.Clear();
            var call = new CommonMessage { ServiceName = "IMPbService", Action = "receiveMessage", Data = ByteString.CopyFromUtf8("x") };
            // The bridge expects the protobuf message as base64 text.
            Host.Call(UnityPbBridgeService.ServiceName, UnityPbBridgeService.ActionPb, new { data = call.ToByteString().ToBase64() });
            Host.Call("UnityIM", "AllType", new { });
            Host.Call(ServiceConstant.SystemEventService, "keypressBack", new { });
            Frame(2);
            return string.Join(" ", said);
        }

        System.Collections.IEnumerator Receive(string who)
        {
            said.Add(who + ":im");
            yield break;
        }

        // The parameter hides the field of the same name, so the listeners belong to whichever
        // life is passed in.
        void Use(Lifetime life, string who)
        {
            life.HearPb("IMPbService", "receiveMessage", _ => said.Add(who + ":pb"));
            life.HearMessages(ImType.VoiceRoom, (_, _, _) => Receive(who));
            life.Back(() => said.Add(who + ":back"));
        }

        Lifetime next = new();
        Use(life, "a");
        Use(next, "b");
        // Both hear the protobuf message, but the chat notice and the back key go just to the one
        // who came last. When that one ends, they fall back to the one before.
        Assert.Equal("a:pb b:pb b:im b:back", Happen());
        next.End();
        Assert.Equal("a:pb a:im a:back", Happen());
        life.End();
        Assert.Equal("", Happen());
    }

    [Fact]
    public void What_is_taken_is_given_back_in_whatever_order()
    {
        int value = 1;
        // The lender reaches the value through a getter and a setter, so the test sees each change
        // in its own variable.
        var lent = new Lent<int>(() => value, v => value = v);
        Lifetime first = new(), second = new(), third = new();
        lent.Take(first, 2);
        lent.Take(second, 3);
        // The first taker isn't on top, so its end leaves 3 in place and merely drops its 2.
        first.End();
        Assert.Equal(3, value);
        lent.Take(third, 4);
        third.End();
        Assert.Equal(3, value);
        // With the first gone already, this goes back to the original 1 and not to 2.
        second.End();
        Assert.Equal(1, value);
    }
}
