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
        [LdCore.Back] = "ludo_gamepage_top_tips_use1001", [LdCore.Steal] = "ludo_gamepage_top_tips_use1002",
        [LdCore.Bomb] = "ludo_gamepage_top_tips_use1003", [LdCore.Swap] = "ludo_gamepage_top_tips_use1004",
    };

    /// <summary>The same for whom it hits: who has done it, or with whom one changes places.</summary>
    static readonly Dictionary<int, string> hurtMeTextKeys = new()
    {
        [LdCore.Back] = "ludo_gamepage_top_tips_confirm_youbebacked", [LdCore.Steal] = "ludo_gamepage_top_tips_confirm_youbestealed",
        [LdCore.Bomb] = "ludo_gamepage_top_tips_confirm_youbegethome", [LdCore.Swap] = "ludo_gamepage_top_tips_confirm_youbeexchanged",
    };

    readonly List<int> targets = [];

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
        viewRef.PropExpandBtn.OnClick.Add(Unchoose);
        viewRef.PlayingConfirmBtn.OnClick.Add(Confirm);
        this.Life.Hear<int, int>(MsgType.LudoPlayingPropGet, (_, _) => InitPropList());
        this.Life.Hear(MsgType.LudoGameStart, InitPropList);
        this.Life.Hear<bool, int, List<int>>(MsgType.LudoItemInPlaying, (isShown, skill, seats) =>
        {
            if (!isShown || seats.Count == 0 || !hurtTextKeys.TryGetValue(skill, out string key))
                return;
            viewRef.UnPlayCountDown.HideCountDown();
            if (seats.Exists(Data.IsMe))
                Say(hurtMeTextKeys[skill], NameOf(skill == LdCore.Swap ? seats.Find(seat => !Data.IsMe(seat)) : Data.turnPlayerSeat));
            else
                Say(key, NameOf(skill == LdCore.Swap ? seats[0] : Data.turnPlayerSeat), NameOf(seats[^1]));
        });
    }

    /// <summary>As the server has it.</summary>
    void InitPropList()
    {
        foreach (var old in Cards.ToArray())
            EngineObject.DestroyNow(old.SceneObject);
        foreach (var held in Data.GetMyPlayerInfo()?.PlayerPropInfos ?? [])
        {
            if (held.PropCount <= 0 || Data.GetItemData((int)held.PropId) is not { } row)
                continue;
            var card = EngineObject.Instantiate(viewRef.PropItemBtnSample);
            card.Transform.SetParent(viewRef.PropExpandBg, false);
            card.SetActive(true);
            card.Get<PropItemBtnMono>().SetData(row, held.PropCount, OnClickPropItem);
        }
        ShowProps();
    }

    void ShowProps()
    {
        bool isOpen = Core.CanRoll && Data.PropUsedIn != Data.panoramicInfo.GameRoomTurnInfo.TurnId;
        foreach (var card in Cards)
            card.SwitchPropOnRoot(isOpen, card.CurrentConfigItemModel == chosen);
    }

    void OnClickPropItem(PropItem row)
    {
        if (row == chosen)
            return;
        if (!Core.CanRoll)
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_cannotuseprop");
        else if (Data.PropUsedIn == Data.panoramicInfo.GameRoomTurnInfo.TurnId)
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_onlyone");
        else if (Data.GetPropPlayerList(row.PropId) is var seats && seats.Count < Data.ItemSelectNum(row.PropId))
            UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_stealprop_nobody");
        else
            Choose(row, seats);
    }

    void Choose(PropItem row, List<int> seats)
    {
        Unchoose();
        chosen = row;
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
        if (!targets.Remove(seat))
            targets.Add(seat);
        if (targets.Count > Data.ItemSelectNum(chosen.PropId))
            targets.RemoveAt(0);
        ShowTargets();
    }

    void ShowTargets()
    {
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
        var (prop, seats) = (chosen.PropId, targets.ToArray());
        Unchoose();
        Core.NetMgr.RequestUseProp(prop, seats);
        ShowProps();
    }

    void Unchoose()
    {
        if (chosen == null)
            return;
        chosen = null;
        targets.Clear();
        foreach (var person in People.ToArray())
            EngineObject.DestroyNow(person.SceneObject);
        viewRef.PropAvatarListSample.SceneObject.SetActive(false);
        ShowProps();
    }
}
