using System;
using KivoroFramework;

namespace KivoroGame;

/// <summary>Short notices, in the room and in the round.</summary>
public class LudoTipsCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    public override void Init() => Life.Pair(() => UIManager.Instance.ShowUI(UIType.LudoTipsPanel), () => UIManager.Instance.CloseUI(UIType.LudoTipsPanel));

    static LudoTipsPanel View => UIManager.Instance.GetUI<LudoTipsPanel>(UIType.LudoTipsPanel).Alive();

    /// <param name="place">How far below the upper edge, as the page below has room for them.</param>
    public void PlaceTips(float place) => View?.PlaceTips(place);

    /// <param name="normalStr">What stays of it; null for the title.</param>
    public void ShowTipP0(string title, string content, string normalStr = null) => View?.ShowTipP0(title, content, normalStr ?? title);

    public void ShowTipP1(string content) => View?.ShowTipP1(content);

    public void ShowTipP2(string content, Action onPositive = null, Action onNegative = null) => View?.ShowTipP2(content, onPositive, onNegative);

    public void HideTips() => View?.HideTips();

    public void ShowTipInvitedP0(string nickName, string profile, string relation, Action onPositive, Action onNegative = null) => View?.ShowTipInvitedP0(nickName, profile, relation, onPositive, onNegative);

    public void ShowTipInvitedP1(string content) => View?.ShowTipInvitedP1(content);
}
