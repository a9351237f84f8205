/*
 * Lets the user pick one item and the players it hits, before the dice are thrown. A tap on a card
 * goes through OnClickPropItem to Choose, which lists the possible seats; taps on these, or picks
 * on the 3D board, fill the targets until Confirm sends them. The open choice lives in chosen and
 * targets, which Unchoose clears together. An item in use comes back as LudoItemInPlaying, which
 * sets usedIn on one's own turn and so closes the cards until the turn id changes.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;

namespace KivoroFramework;

// What one has found: before the throw, one thing may be used on somebody.
public partial class LudoGamePlayingPanel
{
    static readonly Dictionary<int, string> hurtTextKeys = new()
    {
        [LdSkillMgr.Rollback] = "ludo_gamepage_top_tips_use1001", [LdSkillMgr.Steal] = "ludo_gamepage_top_tips_use1002",
        [LdSkillMgr.Kill] = "ludo_gamepage_top_tips_use1003", [LdSkillMgr.Swap] = "ludo_gamepage_top_tips_use1004",
    };

    /// <summary>The same for whom it hits: who has done it, or with whom one changes places.</summary>
    static readonly Dictionary<int, string> hurtMeTextKeys = new()
    {
        [LdSkillMgr.Rollback] = "ludo_gamepage_top_tips_confirm_youbebacked", [LdSkillMgr.Steal] = "ludo_gamepage_top_tips_confirm_youbestealed",
        [LdSkillMgr.Kill] = "ludo_gamepage_top_tips_confirm_youbegethome", [LdSkillMgr.Swap] = "ludo_gamepage_top_tips_confirm_youbeexchanged",
    };

    /// <summary>
    /// Seats picked so far, oldest first. OnClickTarget relies on that order when it drops one.
    /// </summary>
    readonly List<int> targets = [];

    /// <summary>The turn in which one has used something last: one thing in each.</summary>
    long usedIn = -1;

    /// <summary>What somebody is being chosen for; null for nothing.</summary>
    PropItem chosen;

    LdGameData Data => Core.LudoGameData;

    IEnumerable<PropItemBtnMono> Cards => viewRef.PropExpandBg.SceneObject.GetAllInChildren<PropItemBtnMono>();
    IEnumerable<ProfileAvatarItemSample> People => viewRef.PropAvatarListContent.SceneObject.GetAllInChildren<ProfileAvatarItemSample>();

    void AwakeProps()
    {
        viewRef.PropItemBtnSample.SetActive(false);
        viewRef.ProfilePicItemSample.SetActive(false);
        viewRef.PropAvatarListSample.SceneObject.SetActive(false);
        viewRef.PropExpandBtn.OnClick.Add(() => Unchoose(PropBackType.BackBtn));
        viewRef.PlayingConfirmBtn.OnClick.Add(Confirm);
        this.Life.Hear<LdGameData.LdPropGetInfo>(MsgType.LudoPlayingPropGet, _ => InitPropList());
        this.Life.Hear(MsgType.LudoGameStart, InitPropList);
        this.Life.Hear<long, List<int>>(MsgType.MySelectPropPlayingFrom3D, (_, seats) =>
        {
            // ShowTargets reads chosen.PropId, so picks that arrive with nothing chosen have to
            // stop here.
            if (chosen == null)
                return;
            // The board sends its whole selection, which replaces the list here instead of adding
            // to it.
            targets.Clear();
            targets.AddRange(seats);
            ShowTargets();
        });
        this.Life.Hear<bool, int, List<int>>(MsgType.LudoItemInPlaying, (isShown, skill, seats) =>
        {
            // After this seats[0] and seats[^1] exist, and hurtMeTextKeys has the skill too, as
            // both tables hold the same four keys. A new skill needs a line in both.
            if (seats.Count == 0 || !hurtTextKeys.TryGetValue(skill, out string key))
                return;
            if (Data.IsMyTurn)
                usedIn = TurnId;
            // The dice are still to be thrown.
            if (!isShown)
            {
                // The -1 makes OnTurn take the configured length of a turn, so the clock starts
                // over after the item.
                this.Life.AfterFrames(1, () => OnTurn(Data.turnPlayerSeat, -1));
                return;
            }
            viewRef.UnPlayCountDown.HideCountDown();
            // A swap names the other of the two: with seats [me, 2] the text gets the name of seat
            // 2. The other skills name whoever has the turn.
            if (seats.Exists(Data.IsMe))
                Say(hurtMeTextKeys[skill], NameOf(skill == LdSkillMgr.Swap ? seats.Find(seat => !Data.IsMe(seat)) : Data.turnPlayerSeat));
            else
                Say(key, NameOf(skill == LdSkillMgr.Swap ? seats[0] : Data.turnPlayerSeat), NameOf(seats[^1]));
        });
    }

    /// <summary>As the server has it.</summary>
    void InitPropList()
    {
        // A copy, because the loop destroys the very objects that Cards looks up.
        foreach (var old in Cards.ToArray())
            EngineObject.DestroyNow(old.SceneObject);
        foreach (var held in Data.GetMyPlayerInfo()?.listPlayerPropInfo ?? [])
        {
            // Used up items and those without a row in the configuration get no card.
            if (held.propCount <= 0 || Data.GetItemData((int)held.propId) is not { } row)
                continue;
            var card = EngineObject.Instantiate(viewRef.PropItemBtnSample);
            card.Transform.SetParent(viewRef.PropExpandBg, false);
            card.SetActive(true);
            card.Get<PropItemBtnMono>().SetData(row, held.propCount, OnClickPropItem);
        }
        ShowProps();
    }

    /// <summary>
    /// Compared with usedIn, so a new turn opens the cards again without anything being reset.
    /// </summary>
    long TurnId => Data.panoramicInfo.roomTurnInfo.turnId;

    /// <summary>While one thinks of whom to use something on, one may still think of something else.</summary>
    bool MayUse => Core.CanRoll() || chosen != null;

    public bool HasUsedProp => usedIn == TurnId;

    void ShowProps()
    {
        // Called after each change of turn, choice or use, since the cards don't follow these by
        // themselves.
        bool isOpen = MayUse && !HasUsedProp;
        foreach (var card in Cards)
            card.SwitchPropOnRoot(isOpen, card.CurrentConfigItemModel == chosen);
    }

    void OnClickPropItem(PropItem row)
    {
        if (row == chosen)
            return;
        // The order decides which message one sees: first whether it is the time for items, then
        // whether one was used this turn, last whether enough players can be hit. An item that
        // needs two with one seat on offer ends in the third.
        if (!MayUse)
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_cannotuseprop");
        else if (HasUsedProp)
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_onlyone");
        else if (Data.GetPropPlayerList(row.PropId) is var seats && seats.Count < Data.ItemSelectNum(row.PropId))
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_stealprop_nobody");
        else
            Choose(row, seats);
    }

    void Choose(PropItem row, List<int> seats)
    {
        // Going straight from one item to another doesn't pass through Unchoose, so the heads and
        // targets of the earlier one are cleared here.
        DropTargets();
        chosen = row;
        Messenger.Broadcast(MsgType.MySelectPropEnter, DataManager.GetMyUid(), row);
        // Tells of the item at once, with no targets yet; OnClickTarget sends them as they are
        // picked.
        Sync.SyncUsingPropState(row.PropId, []);
        foreach (int seat in seats)
        {
            var item = EngineObject.Instantiate(viewRef.ProfilePicItemSample);
            item.Transform.SetParent(viewRef.PropAvatarListContent.Transform, false);
            item.SetActive(true);
            item.Get<ProfileAvatarItemSample>().SetData(seat, Data.GetUser(seat), OnClickTarget);
        }
        viewRef.PropDescText.Text = LanguageManager.Instance.GetStringForKey(row.DescKey);
        viewRef.PropAvatarListSample.SceneObject.SetActive(true);
        ShowTargets();
        ShowProps();
    }

    /// <summary>The oldest choice makes room for the newest.</summary>
    void OnClickTarget(int seat)
    {
        // A second tap takes a seat back. With two wanted and [1, 3] picked, a tap on 3 leaves
        // [1], while a tap on 0 gives [1, 3, 0] and then [3, 0].
        if (!targets.Remove(seat))
            targets.Add(seat);
        if (targets.Count > Data.ItemSelectNum(chosen.PropId))
            targets.RemoveAt(0);
        ShowTargets();
        // The receivers get their own list, since targets goes on changing.
        Messenger.Broadcast(MsgType.MySelectPropPlayingFrom2D, (long)chosen.PropId, new List<int>(targets));
        Sync.SyncUsingPropState(chosen.PropId, targets);
    }

    void ShowTargets()
    {
        // The button opens at exactly this number. For two, the text ends in (1/2) after the first
        // pick; for one, no count is shown.
        int wanted = Data.ItemSelectNum(chosen.PropId);
        foreach (var person in People)
            person.ShowCircle(targets.Contains(person.Seat));
        viewRef.ConfirmText.Text = LanguageManager.Instance.GetStringForKey("ludo_gamepage_props_button_use") + (wanted > 1 ? $" ({targets.Count}/{wanted})" : "");
        viewRef.PlayingConfirmBtn.Interactable = targets.Count == wanted;
    }

    void Confirm()
    {
        if (chosen == null || targets.Count != Data.ItemSelectNum(chosen.PropId))
            return;
        // Taken out first, because Unchoose sets chosen to null and empties targets.
        var (prop, seats) = (chosen.PropId, targets.ToArray());
        Unchoose(PropBackType.PropUse);
        Core.NetMgr.RequestUseProp(prop, seats);
        ShowProps();
    }

    LudoGameDataSyncCtrl Sync => CurrentNode.LudoMdu.CtrlGroup.GameDataSyncCtrl;

    void Unchoose(PropBackType why)
    {
        if (chosen == null)
            return;
        var row = chosen;
        // Cleared before ShowProps below, which marks the card that equals chosen; the row is kept
        // for the broadcast.
        chosen = null;
        DropTargets();
        Messenger.Broadcast(MsgType.MySelectPropEnd, row, why);
        // Only going back reports -1 for no item; after a use or when time runs out nothing is
        // synced from here.
        if (why == PropBackType.BackBtn)
            Sync.SyncUsingPropState(-1, []);
        ShowProps();
    }

    void DropTargets()
    {
        targets.Clear();
        foreach (var person in People.ToArray())
            EngineObject.DestroyNow(person.SceneObject);
        viewRef.PropAvatarListSample.SceneObject.SetActive(false);
    }
}
