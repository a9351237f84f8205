/*
 * Offers the items from which the user picks one before the first throw, and closes when the time
 * is up. OpenMySelf decides whether the panel is needed; SetData then builds the buttons and
 * starts the countdown. Select keeps the pick in _selectConfigItem, and OnClickStartBtn sends it
 * together with the turn given on opening. The panel closes on success, on a prepare message from
 * the server or at the end of the countdown.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;
using Chosen = Kivoro.Ludogame.Protobuf.IMGamePlayerChoseProp;

namespace KivoroFramework;

/// <summary>One thing for the way, before the first throw. Whoever thinks too long gets one.</summary>
public class LudoGamePreparePropPanel : LudoBasePanel<APP.LudoGamePreparePropPanelRef, LudoGamePlayingNode>
{
    static readonly Color open = Color.Parse("#FFFFFF"), closed = Color.Parse("#8C8497");

    readonly List<PreparePropItemBtnMono> buttons = [];
    LdRoomTurnInfo _roomTurnInfo;
    PropItem _selectConfigItem;
    /// <summary>
    /// True from the tap until the answer, so that a second tap can't send a second request.
    /// </summary>
    bool _isRequesting;

    static LudoPreparePropModel Model => LdCore.CurGameData.LudoPreparePropModel;

    /// <summary>
    /// True for a missing model, a missing list and an empty one alike.
    /// </summary>
    public static bool IsNotReadyForPropIdList => Model?.PropIdList is not { Count: > 0 };

    /// <summary>Unless one has chosen already, or nobody has to any more.</summary>
    public static void OpenMySelf(LudoGamePlayingNode node, LdRoomTurnInfo turn)
    {
        if (IsNotReadyForPropIdList)
            YLog.Error("LdCore.CurGameData.LudoPreparePropModel.PropIdList is null!");
        else if (Model.HaveBeenChosenPropInfoList.Count > 0 && Model.IsAllChosenProp)
            return;
        else if (Model.HaveBeenChosenPropInfoList.Exists(one => LdCore.CurGameData.IsMe(one.PlayerSeat)))
            Messenger.Broadcast(MsgType.LudoToastWaitingPrepareProp);
        else
            node.ShowBindUI(UIType.LudoGamePreparePropPanel, turn);
    }

    public static void CloseMySelf() => UIManager.Instance.CloseUI(UIType.LudoGamePreparePropPanel);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.PropItemBtnSample.SetActive(false);
        viewRef.StartBtn.OnClick.Add(OnClickStartBtn);
        this.Life.Hear<Chosen.Message>(MsgType.LudoReceiveIMPrepareProp, OnReceiveIMPrepareProp);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Stays null if no turn was passed, and then the start button does nothing.
        _roomTurnInfo = args.FirstOrDefault() as LdRoomTurnInfo;
        InitPropList();
        ShowPropDescText(Text("ludo_popup_propselect_content_select"));
        ShowStartBgAndText(false);
        InitCountDown();
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    void InitPropList()
    {
        foreach (int prop in Model.PropIdList)
            if (LdCore.CurGameData.GetItemData(prop) is { } row)
                Add(row);
            else
                YLog.Error($"configPropItem is null! {prop}");
    }

    void Add(PropItem row)
    {
        var made = EngineObject.Instantiate(viewRef.PropItemBtnSample);
        made.Name = "Prop" + row.PropId;
        made.Transform.SetParent(viewRef.PropExpandBg, false);
        made.SetActive(true);
        var button = made.Get<PreparePropItemBtnMono>();
        button.SetData(row, 0, Select);
        buttons.Add(button);
    }

    void ShowPropDescText(string text) => viewRef.PropDescText.Text = text;

    void ShowStartBgAndText(bool isSelected)
    {
        viewRef.StartBtnSelect.SetActive(isSelected);
        viewRef.StartBtnUnSelect.SetActive(!isSelected);
        viewRef.StartCountdownText.Color = isSelected ? open : closed;
    }

    void Select(PropItem item)
    {
        // The last tap counts: the loop below marks this button and clears the others, and nothing
        // is sent until the start button.
        _selectConfigItem = item;
        ShowPropDescText(Text(item.ContentKey));
        ShowStartBgAndText(true);
        foreach (var button in buttons)
            if (button.CurrentConfigItemModel == item)
                button.OnSelected();
            else
                button.UnSelected();
    }

    /// <summary>All have the same end, however long the board took to come.</summary>
    void InitCountDown()
    {
        // One less than the full time, since 0 is shown for a second as well. Somebody who
        // reconnects gets this value as it is.
        int duration = Model.ChosePropCountDownSeconds - 1;
        if (!Model.IsReconnectEntry)
        {
            int elapsed = (int)(Time.Now - LudoPlayingDataManager.StartTimeOfIMNewRound);
            // Counts from the start of the round, including the time allowed for loading. With 10
            // seconds to choose, 5 for loading and 8 gone, it starts at 6; with 20 gone it gives
            // -1 and closes below; with none gone, 14 is cut to 10.
            duration = Math.Min(Math.Max(Model.ChosePropCountDownSeconds + Model.NewRoundAssetSeconds - elapsed, 0) - 1, Model.ChosePropCountDownSeconds);
        }
        if (duration < 1)
        {
            CloseMySelf();
            return;
        }
        // Puts up the first number without waiting for the timer. From 6 it shows 6 down to 0, and
        // the call after that closes the panel.
        Show();
        this.Life.Every(1, Show);

        void Show()
        {
            // What the server has chosen instead arrives as anybody's choice.
            if (duration < 0)
                CloseMySelf();
            else
                viewRef.StartCountdownText.Text = LanguageManager.Instance.StringFormat("ludo_popup_propselect_button_start", duration.ToString());
            duration--;
        }
    }

    /// <summary>
    /// The content isn't read: a choice by any seat closes the panel.
    /// </summary>
    void OnReceiveIMPrepareProp(Chosen.Message told) => CloseMySelf();

    /// <summary>The back key asks as the board's button does.</summary>
    public override bool OnEscape()
    {
        // If the board's panel is no longer there, the key does nothing.
        UIManager.Instance.GetUI<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).Alive()?.ShowDialogForSecondRetain();
        return true;
    }

    void OnClickStartBtn()
    {
        // The item is held in a local, so the answer below speaks of the one that was sent, even
        // if another is tapped meanwhile.
        if (_selectConfigItem is not { } item || _isRequesting || _roomTurnInfo == null)
            return;
        _isRequesting = true;
        LudoMdu.Net.RequestPrepareProp(_roomTurnInfo.ToPbData(), item.PropId, this.Life.Guard<bool>(isDone =>
        {
            // Released before the result is looked at, so after a failure the panel stays open and
            // one can try again.
            _isRequesting = false;
            if (!isDone)
                return;
            Messenger.Broadcast(MsgType.LudoManualChosenPrepareProp, item);
            CloseMySelf();
        }));
    }
}
