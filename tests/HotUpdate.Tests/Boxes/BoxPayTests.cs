using KivoroFramework;

namespace HotUpdate.Tests.Boxes;

public sealed class BoxPayTests : JoinedPageTest
{
    [Fact]
    public void Cards_that_come_while_one_reads_the_price_pay_for_the_box()
    {
        var visit = new BlindBoxMdu();
        visit.Init();
        var model = visit.Model;
        model.InitMock();
        (model.gotchaNum, model.accCardNum, model.nextAddNumTime) = (0, 0, model.GetServerDateNow().AddHours(20));
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.BlindBoxPayPanel, visit, 1);
        var panel = UIManager.Instance.GetUI<BlindBoxPayPanel>(UIType.BlindBoxPayPanel);
        Assert.True(panel.viewRef.GroupKivoroCoin.ActiveSelf);
        model.accCardNum = 1000;
        Messenger.Broadcast(MsgType.UpdatePlayerBoxStatus);
        Assert.Equal((false, true), (panel.viewRef.GroupKivoroCoin.ActiveSelf, panel.viewRef.GroupAccCard.ActiveSelf));
        visit.Dispose();
    }
}
