using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>Asks how things stand after the program was away: a match may have come, or a meeting may be over.</summary>
public class FloatingRecoveryCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    Lifetime asking;

    public override void Init() => Life.Hear(MsgType.ApplicationDidBecomeActive, OnForeground);

    void OnForeground()
    {
        if (FloatingMdu.BusinessNodeManager.GetCurrentNode() is FloatingMatchingNode or FloatingRoomNode)
        {
            UIManager.Instance.ShowLoading(false, false);
            var mine = Life.Instead(ref asking);
            mine.OnEnd(UIManager.Instance.HideLoading);
            FloatingMdu.FloatingNet.GetFloatingStateInfo(mine, BaiscService.BoopLanguage, answer =>
            {
                mine.End();
                if (answer.IsGood)
                    BringInLine(answer.Value);
            });
        }
    }

    void BringInLine(FloatingStateInfo state)
    {
        bool isOn = state.Stage is FloatingStateInfo.Hidden or FloatingStateInfo.Public;
        switch (FloatingMdu.BusinessNodeManager.GetCurrentNode())
        {
            // The notice of it was missed, and more than the search waits for that.
            case FloatingMatchingNode when isOn:
                Ctrls.FloatingMessageCtrl.OnFloatingMatchSuccess.Invoke(state);
                break;
            case FloatingRoomNode room when isOn:
                room.RefreshFloatingState(state);
                room.RefreshCampaignScriptPanel(state);
                break;
            // The card at the end may still be open: it leads on by itself.
            case FloatingRoomNode room when state.Stage == FloatingStateInfo.Over && !UIManager.Instance.GetUIIsOpenning(UIType.FloatingSettlementDialog):
                room.Finish(false);
                break;
        }
    }
}
