using System;

/// <summary>Opens boxes for the screens, and lets the person choose a series.</summary>
public partial class BlindBoxGotchaCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    const double HoursToWait = Wire.BoxPrice.HoursToWait;

    BlindBoxCtrlGroup ctrlGroup;
    BlindBoxModel model;

    public override void Init() => (ctrlGroup, model) = (BlindBoxMdu.CtrlGroup, BlindBoxMdu.Model);

    public override void OnDispose() { }

    public void InitMap() => ctrlGroup.MapCtrl.InitMap();

    public void GetOne() => GetCard(1, null);

    public void GetTen() => GetCard(10, null);

    /// <summary>Asks first when it costs something.</summary>
    public void GetCard(int openBoxNum, Action<bool> actionResult) => ctrlGroup.PayCtrl.OpenBox(openBoxNum, Then(openBoxNum, actionResult));

    public void GetCardWithoutConfirm(int openBoxNum, Action<bool> actionResult) =>
        ctrlGroup.PayCtrl.OpenBoxImmediatelyWaitCoinCheckProcess(openBoxNum, Then(openBoxNum, actionResult));

    public void GetCardImmediately(int openBoxNum, Action<bool> actionResult)
    {
        if (model.isTest)
        {
            model.isNewUser = false;
            Then(openBoxNum, actionResult)(true);
            return;
        }
        ctrlGroup.PayCtrl.RequestOpenBox(openBoxNum, Then(openBoxNum, actionResult));
    }

    Action<bool> Then(int openBoxNum, Action<bool> actionResult) => isPaid =>
    {
        actionResult?.Invoke(isPaid);
        if (isPaid)
            OpenBox(openBoxNum);
    };

    public void OpenBox(int openBoxNum)
    {
        // The page may have been left while the server answered; the album has the prize.
        if (BlindBoxMdu.BusinessNodeManager.GetCurrentNode() is not { } node)
            return;
        node.OnDestroy();
        BlindBoxMdu.BusinessNodeManager.Push(BlindBoxBusinessNodeType.BlindBoxLotteryNode, new BusinessNodeIntent().PutExtra("openBoxNum", openBoxNum));
    }

    /// <summary>How much of the wait for the next free box is over, and how long it still takes.</summary>
    public (double, string) GetCountdown()
    {
        var (progress, clock, _, _) = GetCountdownMinutes();
        return (progress, clock);
    }

    public (double, string, string, string) GetCountdownMinutes()
    {
        var left = model.nextAddNumTime - model.GetServerDateNow();
        if (left < TimeSpan.Zero)
            left = TimeSpan.Zero;
        return (1 - left.TotalHours / HoursToWait, $"{left.Hours:D2}:{left.Minutes:D2}:{left.Seconds:D2}", $"{left.Hours:D2}", $"{left.Minutes:D2}");
    }
}
