using System.Linq;
using App.Common.Localization;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Who was where at the end, and what they are called for it.</summary>
public class LudoGameSettlementPanel : LudoBasePanel<APP.LudoGameSettlementPanelRef, LudoGameSettlementNode>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackRoomBtn.OnClick.Add(() => CurrentNode.PlayAgain());
        viewRef.BackHomePageBtn.OnClick.Add(() => CurrentNode.GoHome());
        viewRef.CardSample.SetActive(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        foreach (var old in viewRef.CardBg.SceneObject.GetAllInChildren<LudoGameSettlementCard>())
            EngineObject.DestroyNow(old.SceneObject);
        if (CurrentNode?.Result is not { GameRoundResultInfo: { } result } told)
            return;
        foreach (var player in result.PlayerRoundResults.OrderBy(p => p.Rank))
        {
            if (told.UserInfo.FirstOrDefault(u => u.Uid == player.PlayerUid) is not { } user)
                continue;
            var card = EngineObject.Instantiate(viewRef.CardSample);
            card.Transform.SetParent(viewRef.CardBg, false);
            card.SetActive(true);
            string title = result.PlayerGameStatsTitles.FirstOrDefault(t => t.Uid == player.PlayerUid)?.StatsTitleKey;
            card.Get<LudoGameSettlementCard>().Show(player.Rank, player.PlayerSeat, user, title == null ? "" : LanguageManager.Instance.GetStringForKey(title));
        }
    }
}
