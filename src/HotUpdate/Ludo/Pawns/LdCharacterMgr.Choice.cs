using System.Collections.Generic;
using System.Linq;
using static KivoroGame.LdGameStateMachine;

namespace KivoroGame;

/// <summary>How somebody has stopped choosing whom to use something on.</summary>
public enum PropBackType { BackBtn = 1, AutoTime, PropUse }

// Whom to use something on: the board lies dark, and whoever is open to it stands in the light, on all screens.
public partial class LdCharacterMgr
{
    readonly List<int> m_lChoosePlayer = [];
    bool m_bIsPlayerChoose, canSwitch = true;

    /// <summary>What is chosen, and what is in the hand or on its way there.</summary>
    int m_nChooseItemId, lastItemId;

    /// <summary>Who thinks of it, with the thing in their hand; null for nobody.</summary>
    public LdCharacter playingUser { get; private set; }

    /// <param name="playingUserId">Who chooses.</param>
    public void SetPlayerChoose(bool isChoose, int nItemId, string playingUserId, PropBackType backType)
    {
        if (!m_bIsPlayerChoose && !isChoose)
            return;
        bool wasOpen = m_bIsPlayerChoose;
        m_bIsPlayerChoose = isChoose;
        Messenger.Broadcast(MsgType.MySelectPropBeginOrEnd, isChoose);
        if (!isChoose)
        {
            var user = playingUser;
            Clear();
            // What is being used stays in the hand.
            if (backType == PropBackType.PropUse)
                return;
            Core.Cameras.SetFullScreen(false);
            HidePropGo();
            user?.PlayDiceDefault();
            return;
        }
        if (!wasOpen)
            Core.Cameras.SetFullScreen(true, true);
        m_nChooseItemId = nItemId;
        m_lChoosePlayer.Clear();
        playingUser = GetPlayerByUid(playingUserId);
        SwitchProp();
        foreach (var pawn in m_l_Player)
        {
            pawn.SetDarkLayer(Core.LudoGameData.ItemCanSelect(nItemId, pawn.Seat));
            pawn.ShowDarkBg(true);
        }
        UsingPropState([], false);
    }

    /// <summary>One after the other: what is on its way into the hand arrives first.</summary>
    void SwitchProp()
    {
        if (!canSwitch || playingUser == null || lastItemId == m_nChooseItemId)
            return;
        int before = lastItemId;
        (canSwitch, lastItemId) = (false, m_nChooseItemId);
        playingUser.TakeProp(lastItemId, before, () =>
        {
            canSwitch = true;
            SwitchProp();
        });
    }

    /// <summary>A tap on a pawn: the oldest choice makes room for the newest.</summary>
    public void UsePropChoosePlayer(LdCharacter pawn)
    {
        if (pawn == null)
            return;
        if (!m_lChoosePlayer.Remove(pawn.Seat))
        {
            if (!IsCanSelect(m_nChooseItemId, pawn.Seat))
                return;
            m_lChoosePlayer.Add(pawn.Seat);
            if (m_lChoosePlayer.Count > Core.LudoGameData.ItemSelectNum(m_nChooseItemId))
                m_lChoosePlayer.RemoveAt(0);
        }
        SyncUsingProp();
    }

    /// <summary>One's own panel follows, and the others see it.</summary>
    void SyncUsingProp()
    {
        Messenger.Broadcast(MsgType.MySelectPropPlayingFrom3D, (long)m_nChooseItemId, new List<int>(m_lChoosePlayer));
        Core.LudoMdu.CtrlGroup.GameDataSyncCtrl.SyncUsingPropState(m_nChooseItemId, m_lChoosePlayer);
    }

    /// <summary>Says why not.</summary>
    bool IsCanSelect(int prop, int seat)
    {
        var data = Core.LudoGameData;
        if (data.ItemCanSelect(prop, seat))
            return true;
        if (prop != LdSkillMgr.Swap && data.IsMe(seat))
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_cannotchooseme");
        else if (data.GetItemData(prop) is { UnUseNoticeKey: { Length: > 0 } why })
            UIManager.Instance.ShowMessageWithKey(why);
        return false;
    }

    /// <summary>Who is chosen stands out.</summary>
    public void UsingPropState(IReadOnlyCollection<int> targets, bool mustOne)
    {
        m_lChoosePlayer.Clear();
        m_lChoosePlayer.AddRange(targets);
        foreach (var pawn in m_l_Player)
            SetPropState(pawn.TypeColor, targets, mustOne);
    }

    void SetPropState(FlyingColor color, IReadOnlyCollection<int> targets, bool mustOne)
    {
        if (mustOne || Core.LudoGameData.ItemCanSelect(m_nChooseItemId, (int)color))
            GetPlayer((int)color)?.SetPropChoose(targets.Contains((int)color), mustOne);
    }

    /// <summary>Nobody chooses any more.</summary>
    void Clear()
    {
        (m_bIsPlayerChoose, m_nChooseItemId, lastItemId, canSwitch) = (false, 0, 0, true);
        foreach (var pawn in m_l_Player)
            pawn.SetDarkLayer(false);
        if (m_l_Player.Count > 0)
            m_l_Player[0].ShowDarkBg(false);
        UsingPropState([], true);
        playingUser = null;
    }
}
