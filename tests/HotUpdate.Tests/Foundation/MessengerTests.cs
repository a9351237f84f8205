/*
 * Pins down how Messenger delivers broadcasts: by exact argument types, in order of registration,
 * and with listeners that throw, change the list or return answers. Each signature has its own
 * channel under the same event id, so listeners of other types don't hear a broadcast. Plain
 * broadcasts catch what a listener throws and log it, and changes made meanwhile count from the
 * next one. Broadcasts that collect answers go on after a listener that throws, but let a change
 * to the list they are walking fail in the caller's face.
 */
using System;
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class MessengerTests : RunningTest
{
    readonly List<string> heard = [];

    void Plain() => heard.Add("plain");
    void Number(int n) => heard.Add($"int {n}");
    void Word(string s) => heard.Add(s);
    void Throws() => throw new InvalidOperationException("no");

    [Fact]
    public void A_broadcast_reaches_exactly_its_types()
    {
        Messenger.AddListener(5, Plain);
        Messenger.AddListener<int>(5, Number);
        Messenger.AddListener<string>(5, Word);

        Messenger.Broadcast(5, "a");
        // An enum isn't converted to int, so the int listener stays silent and a debug line tells
        // that nobody was reached.
        Messenger.Broadcast(5, DayOfWeek.Monday);
        Messenger.Broadcast(5, 3);
        Messenger.Broadcast(5);

        Assert.Equal(["a", "int 3", "plain"], heard);
        Assert.Contains(Debugs, d => d.Contains("reached nobody on Messenger<DayOfWeek>"));
    }

    [Fact]
    public void A_listener_that_throws_ends_its_broadcast_only()
    {
        Messenger.AddListener(5, Plain);
        Messenger.AddListener(5, Throws);
        Messenger.AddListener(5, Plain);
        Messenger.Broadcast(5);
        Messenger.Broadcast(5);
        // The third listener is skipped both times, or there would be four. The one that throws
        // stays registered, hence two errors.
        Assert.Equal(["plain", "plain"], heard);
        Assert.Equal(2, Errors.Count);
        Assert.All(Errors, e => Assert.EndsWith("Messager 5", e));
    }

    [Fact]
    public void Changes_count_from_the_next_broadcast()
    {
        void Last() => heard.Add("last");
        // The removed listener is still heard in the running round, and the added one waits for
        // the next. The second round adds Plain once more, which again isn't heard yet.
        void First()
        {
            heard.Add("first");
            Messenger.RemoveListener(5, Last);
            Messenger.AddListener(5, Plain);
        }
        Messenger.AddListener(5, First);
        Messenger.AddListener(5, Last);
        Messenger.Broadcast(5);
        Assert.Equal(["first", "last"], heard);
        Messenger.Broadcast(5);
        Assert.Equal(["first", "last", "first", "plain"], heard);
    }

    [Fact]
    public void One_removal_takes_one_of_two_and_the_entry_stays()
    {
        // Registering the same method twice makes two entries, and a removal takes one of them.
        Messenger.AddListener(5, Plain);
        Messenger.AddListener(5, Plain);
        Messenger.RemoveListener(5, Plain);
        Messenger.Broadcast(5);
        Messenger.RemoveListener(5, Plain);
        Messenger.Broadcast(5);
        Assert.Single(heard);
        // An id without listeners keeps its entry, so HasReceiver tells that the id was used, not
        // that somebody is listening.
        Assert.True(Messenger.HasReceiver(5));
        Assert.Equal($"Messenger{Environment.NewLine}5: -----------------{Environment.NewLine}", Messenger.ToString());
    }

    [Fact]
    public void Only_long_channels_complain_about_unknown_removals()
    {
        // Removing an unknown listener with one parameter is silent; with two it logs an error
        // whose wording is compared exactly.
        Messenger.RemoveListener<int>(77, Number);
        Assert.Empty(Errors);
        Messenger.RemoveListener<int, int>(77, (_, _) => { });
        Assert.Equal(["Attempting to remove listener with for event type 77 but current listener is null.77"], Errors);
    }

    [Fact]
    public void Answers_come_in_order_without_those_that_threw()
    {
        Messenger.AddListener<bool>(5, () => true);
        Messenger.AddListener<bool>(5, () => throw new InvalidOperationException("no"));
        Messenger.AddListener<bool>(5, () => false);
        // Answers are appended, so the value already in the list stays in front. An id without
        // listeners adds nothing.
        List<bool> answers = [true];
        Messenger.Broadcast(answers, 5);
        Messenger.Broadcast(answers, 6);
        Assert.Equal([true, true, false], answers);
        Assert.EndsWith("ReturnMessenger 5", Assert.Single(Errors));
    }

    [Fact]
    public void Changing_the_walked_list_reaches_the_broadcaster()
    {
        // Declared first so that the lambda can name itself for its own removal.
        ReturnCallback<bool, string> self = null;
        self = _ =>
        {
            Messenger.RemoveListener(5, self);
            return true;
        };
        Messenger.AddListener(5, self);
        List<bool> answers = [];
        // The listener's answer is stored before the walk notices the changed list and throws. The
        // last entry being removed also takes the id out of the table, unlike in the plain
        // Messenger.
        Assert.Throws<InvalidOperationException>(() => Messenger.Broadcast(answers, 5, "x"));
        Assert.Equal([true], answers);
        Assert.DoesNotContain("5:", ReturnMessenger<bool, string>.ToString());
    }

    [Fact]
    public void Ids_are_where_they_belong()
    {
        // Fixes the numbers at both ends of two ranges, one from 0 and one from int.MinValue. An
        // id inserted or removed that shifts the rest fails here; NextId is one past the last
        // checked.
        Assert.Equal(0, MsgType.DovSpaceAniEnd);
        Assert.Equal(119, MsgType.GetAssetListError);
        Assert.Equal(int.MinValue, MsgType.UserLogOutEvent);
        Assert.Equal(-2147483059, MsgType.SkinEntity_NeedUpdateQuality_Event);
        Assert.Equal(-2147483058, MsgType.NextId);
    }

    [Fact]
    public void A_broadcast_allocates_nothing()
    {
        int sum = 0;
        Messenger.AddListener<int>(5, n => sum += n);
        // The first call may allocate for one-time setup, so it happens before measuring. It is
        // also why the sum is 1001.
        Messenger.Broadcast(5, 1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            Messenger.Broadcast(5, 1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(1001, sum);
    }
}
