/*
 * Checks how the task manager queues, replaces, times out and ends snapshot runs, with fake tasks
 * in place of real pictures. Portrait may run only as a single one of its kind, Group several
 * times; both inherit a run that waits for some frames and notes its begin and end in the shared
 * list of steps. Ask sends a request and returns its key, and Answer runs frames until the reply
 * is there. The tests then compare reply codes and steps, where a begin between another run's
 * begin and end would show an overlap.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace HotUpdate.Tests.Snapshots;

public class SnapshotRunTests : FeatureTest
{
    /// <summary>
    /// Static, because the manager creates the tasks from their types and they have no link to the
    /// test; the constructor empties it for each test.
    /// </summary>
    static readonly List<string> steps = [];

    public SnapshotRunTests()
    {
        MainThread.Adopt();
        steps.Clear();
        SnapshotService.Instance.Init();
        SnapshotTaskManager.Instance.RegisterSnapshotTask<Portrait>();
        SnapshotTaskManager.Instance.RegisterSnapshotTask<Group>();
    }

    /// <summary>Takes as many frames as its input says and clears up at the end, however it ends.</summary>
    abstract class FakeTask : SnapshotTaskBase
    {
        public override Task OnPrepare() => Task.CompletedTask;

        public override async Task OnTake()
        {
            // Read once at the start, so the run keeps its own output and token even if the
            // properties are set anew.
            var (output, token, frames) = (OutputParam, CancellationTokenSource.Token, (int)InputParam["frames"]);
            steps.Add("begin " + ActionName);
            try
            {
                if (frames < 0)
                    throw new InvalidOperationException("no film");
                // With 3 frames the condition is false at 3, 2 and 1 and true at the fourth check;
                // a cancelled token ends the wait earlier.
                await SnapshotUtility.Until(() => frames-- == 0, token);
                output.Value = "picture";
            }
            finally
            {
                // Clearing up takes three more frames and ignores the token, so a next run that
                // doesn't wait for it would show up in the steps.
                for (int i = 0; i < 3; i++)
                    await Loop.NextFrame();
                steps.Add("end " + ActionName);
            }
        }
    }

    sealed class Portrait : FakeTask
    {
        public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
        public override string ActionName => "Portrait";
    }

    sealed class Group : FakeTask
    {
        public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Multiple;
        public override string ActionName => "Group";
    }

    string Ask(string action, int frames = 3, string service = "SnapshotService") => Host.Call(service, action, new { frames });

    (int Code, string Message, string Result) Answer(string call, float frameSeconds = 1 / 30f)
    {
        for (int i = 0; !Host.Replies.ContainsKey(call); i++)
        {
            Assert.True(i < 1000);
            Loop.Frame(frameSeconds);
        }
        var reply = Host.Replies[call];
        return ((int)reply["code"], (string)reply["msg"], (string)reply["result"]);
    }

    [Theory]
    [InlineData("Portrait", "Group", 0)]
    [InlineData("Group", "Group", 0)]
    [InlineData("Portrait", "Portrait", 1)]
    public void Runs_follow_each_other_and_a_newer_request_ends_only_its_like(string first, string second, int firstCode)
    {
        string a = Ask(first, 10);
        Frame(3);
        // The second request goes through another service name and still has to queue behind the
        // first.
        string b = Ask(second, service: "DollStickerService");
        Assert.Equal(firstCode, Answer(a).Code);
        Assert.Equal((0, "success", "picture"), Answer(b));
        Assert.Equal(["begin " + first, "end " + first, "begin " + second, "end " + second], steps);
    }

    [Fact]
    public void Impatient_requests_wait_until_the_first_has_cleared_up()
    {
        var calls = new List<string>();
        for (int i = 0; i < 3; i++)
        {
            calls.Add(Ask("Portrait", 10));
            Frame(2);
        }
        // Only the first was running when a newer request came. The second was still waiting for
        // it to clear up when the third arrived, so it keeps its turn.
        Assert.Equal([1, 0, 0], calls.ConvertAll(call => Answer(call).Code));
        Assert.Equal(["begin Portrait", "end Portrait", "begin Portrait", "end Portrait", "begin Portrait", "end Portrait"], steps);
    }

    [Fact]
    public void A_run_that_hangs_is_ended_and_cleared_up_before_the_next()
    {
        Expect("Service exception msg: Snapshot task Portrait timed out after 25");
        string hangs = Ask("Portrait", int.MaxValue), next = Ask("Group");
        // At .3 seconds a frame, the 25 seconds pass after about 84 frames, well below the limit
        // of 1000.
        var (code, message, _) = Answer(hangs, .3f);
        Assert.Equal((1, "Snapshot task Portrait timed out after 25 seconds."), (code, message));
        Assert.Equal((0, "success", "picture"), Answer(next));
        Assert.Equal(["begin Portrait", "end Portrait", "begin Group", "end Group"], steps);
    }

    [Fact]
    public void An_error_is_the_answer_and_the_next_run_works()
    {
        Expect("Service exception msg: no film", "Action Hologram not found");
        Assert.Equal(1, Answer(Ask("Hologram")).Code);
        // Keys count the calls, so "2" is this second request; Answer stands first in the tuple
        // because it has to bring the reply about.
        Assert.Equal((1, "no film"), (Answer(Ask("Portrait", -1)).Code, Host.Replies["2"]["msg"].ToString()));
        Assert.Equal(0, Answer(Ask("Portrait")).Code);
    }

    [Fact]
    public void Ending_a_task_that_does_not_run_leaves_the_running_one_alone()
    {
        string portrait = Ask("Portrait", 10);
        Frame(3);
        string finish = Ask("FinishScreenshot"), group = Ask("Group");
        Assert.Equal((0, null), (Answer(finish).Code, Answer(finish).Result));
        Assert.Equal(0, Answer(portrait).Code);
        Assert.Equal(0, Answer(group).Code);
        Assert.Equal(["begin Portrait", "end Portrait", "begin Group", "end Group"], steps);
    }
}
