/*
 * Drives the chat's action queue with bare indices and no avatars, and measures in simulated time
 * how long entries stay waiting. Each test feeds numbers through Come and lets Empty step frames
 * until nothing waits; infinity means the queue did not drain within twenty seconds.
 */
namespace HotUpdate.Tests.Chat;

/// <summary>Who waits for whom, without avatars.</summary>
public class ActionQueueTests : FeatureTest
{
    readonly ChatActionCtrlMgr queue = ChatActionCtrlMgr.Instance;

    public ActionQueueTests()
    {
        MainThread.Adopt();
        queue.Init2Player(null, null);
    }

    void Come(params int[] numbers)
    {
        foreach (int number in numbers)
            queue.Input(null, null, new() { Index = number });
    }

    /// <summary>Seconds until nothing waits any more.</summary>
    float Empty()
    {
        const float Step = .1f;
        for (float passed = 0; passed < 20; passed += Step)
        {
            if (queue.Waiting == 0)
                return passed;
            Loop.Frame(Step);
            queue.Update2();
        }
        return float.PositiveInfinity;
    }

    [Fact]
    public void Nobody_waits_for_what_is_there_or_was_called_off()
    {
        // Index 1 is marked as skipped, so 3, 0, 2 can drain without a wait for the gap between 0
        // and 2.
        queue.skipedIndexList.Add(1);
        Come(3, 0, 2);
        Assert.InRange(Empty(), 0, 1);
    }

    [Fact]
    public void What_never_comes_is_waited_for_two_seconds()
    {
        Expect("ChatActionCtrlMgr.Update2(). curIndex:0 c:1 _actionQueue[c -");
        Come(0, 2);
        Assert.InRange(Empty(), 2, 2.6f);
    }
}
