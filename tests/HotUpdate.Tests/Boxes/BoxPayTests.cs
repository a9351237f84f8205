/*
 * Checks what opening a blind box costs and how its panels show that, on a visit made of a
 * BlindBoxMdu with mock data. Each test calls Init, then InitMock, then overwrites the model
 * values it cares about, and disposes the visit at the end. Most look at panels bound to the
 * visit; the test of the lost answer instead sends requests to the test server and compares the
 * purse.
 */
using System.Collections.Generic;
using System.IO;
using Host.Server;
using Kivoro.Blindbox.Protobuf.GameResult;
using KivoroFramework;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Boxes;

public sealed class BoxPayTests : JoinedPageTest
{
    [Fact]
    public void Cards_that_come_while_one_reads_the_price_pay_for_the_box()
    {
        var visit = new BlindBoxMdu();
        visit.Init();
        var model = visit.Model;
        // Must come before the values are set, or the mock data would replace them.
        model.InitMock();
        (model.gotchaNum, model.accCardNum, model.nextAddNumTime) = (0, 0, model.GetServerDateNow().AddHours(20));
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.BlindBoxPayPanel, visit, 1);
        var panel = UIManager.Instance.GetUI<BlindBoxPayPanel>(UIType.BlindBoxPayPanel);
        Assert.True(panel.viewRef.GroupKivoroCoin.ActiveSelf);
        // Starts without cards, so the price is shown in coins. Once 1000 cards are there and the
        // message has gone out, the open panel must change to the card group without being opened
        // anew.
        model.accCardNum = 1000;
        Messenger.Broadcast(MsgType.UpdatePlayerBoxStatus);
        Assert.Equal((false, true), (panel.viewRef.GroupKivoroCoin.ActiveSelf, panel.viewRef.GroupAccCard.ActiveSelf));
        visit.Dispose();
    }

    /// <summary>
    /// The price is one coin for each begun hour of waiting: 20.5 hours cost 21, and 24 hours cost
    /// 24. The first request is charged but reported as failed, the second succeeds without a new
    /// charge, and the third is a new purchase, which makes 21 + 24 = 45 in all.
    /// </summary>
    [Fact]
    public void Whoever_opens_again_after_a_lost_answer_pays_once()
    {
        // The wait is written into the server's own database, since the server charges by its own
        // record. The store is closed again before any request is made.
        using (var store = new Store(Path.Combine(Options.DataFolder, "server.db")))
            store.Run($"insert or replace into box_player values({Me}, 0, {Clock.GetUtcNow().AddHours(20.5).ToUnixTimeSeconds()}, 0, 0, 1)");
        long Coins() => (long)As(Me, "phone/purse")["parts"] / 10_000;
        long before = Coins();
        var paid = new List<bool>();
        var visit = Visit(20.5);
        // Delays the answer for so long that the client gives up, while the server still carries
        // out the purchase. The fault is removed before the next request.
        Phone.Server.Faults.Set(new JObject { ["path"] = BlindBoxNetCtrl.APIPlayerOpenBoxUrl, ["delay"] = 11 });
        Open();
        Phone.Server.Faults.Set([]);
        // The callback can come before the server has booked the payment, so the purse is watched
        // until it drops.
        Until(() => Coins() < before);
        Assert.Equal((false, before - 21), (paid[0], Coins()));

        // Also in the next visit, which knows how long the wait is now.
        visit.Dispose();
        visit = Visit(24);
        Open();
        Assert.Equal((true, before - 21), (paid[1], Coins()));
        Open();
        Assert.Equal((true, before - 45), (paid[2], Coins()));
        visit.Dispose();

        BlindBoxMdu Visit(double hours)
        {
            var begun = new BlindBoxMdu();
            begun.Init();
            begun.BusinessNodeManager.Clear();
            begun.Model.InitMock();
            (begun.Model.gotchaNum, begun.Model.accCardNum, begun.Model.nextAddNumTime) = (0, 0, begun.Model.GetServerDateNow().AddHours(hours));
            return begun;
        }

        void Open()
        {
            // Remembers how many answers there were, so it waits for the answer to this very
            // request. Time is moved on between checks, without which a delayed answer or a
            // timeout would not come. It uses whichever visit the variable holds at the moment.
            int asked = paid.Count;
            visit.CtrlGroup.PayCtrl.RequestOpenBox(1, paid.Add);
            Until(() =>
            {
                Pass(0.5);
                return paid.Count > asked;
            });
        }
    }

    [Fact]
    public void Each_notch_of_the_wheel_chooses_the_next_series()
    {
        var visit = new BlindBoxMdu();
        visit.Init();
        visit.BusinessNodeManager.Clear();
        var model = visit.Model;
        model.InitMock();
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.BlindBoxNewUserSelectPanel, visit);
        // The panel settles on series 2 by itself; scrolling earlier would start from another
        // place.
        Until(() => model.curSeriesId == 2);
        Rest();
        var row = UIManager.Instance.GetUI<BlindBoxNewUserSelectPanel>(UIType.BlindBoxNewUserSelectPanel).viewRef.ScrollViewLeftToRight.Get<BlindBoxCarousel>();
        foreach (ulong chosen in new[] { 3ul, 4ul })
        {
            row.OnScroll(new() { ScrollDelta = new(0, -1) });
            Rest();
            Assert.Equal(chosen, model.curSeriesId);
        }
        visit.Dispose();

        void Rest()
        {
            // Lets 30 checks fail before it ends, which gives the row time to come to rest between
            // notches.
            int frames = 0;
            Until(() => frames++ == 30);
        }
    }

    [Fact]
    public void Whoever_wants_more_boxes_reads_what_they_take()
    {
        var visit = new BlindBoxMdu();
        visit.Init();
        visit.BusinessNodeManager.Clear();
        var model = visit.Model;
        model.InitMock();
        // The result panel shows an opened box, so it needs at least one reward before it is
        // opened.
        model.APIPlayerOpenBoxData = new() { OpenBoxResult = new() { OpenBoxRewards = { new OpenBoxReward { BoxSeries = 1, GoodsId = "1" } } } };
        (model.gotchaNum, model.accCardNum, model.nextAddNumTime) = (0, 30, model.GetServerDateNow().AddHours(24));
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.BlindBoxResultPanel, visit, 1);
        var panel = UIManager.Instance.GetUI<BlindBoxResultPanel>(UIType.BlindBoxResultPanel);
        Messenger.Broadcast(MsgType.UpdatePlayerBoxStatus);
        // The blank before and the tag after pin the whole number, so 124 or 240 would not pass.
        // One box takes 24, matching the hours of wait; for ten the 30 cards do not suffice and a
        // coin price appears.
        Assert.Contains(" 24<", panel.viewRef.BtnOne.GetInChildren<Label>(true).Text);
        Assert.Contains("<sprite name=\"kivoroCoin\">162<", panel.viewRef.BtnTen.GetInChildren<Label>(true).Text);
        UIManager.Instance.CloseUI(UIType.BlindBoxResultPanel, null, true);
        visit.Dispose();
    }
}
