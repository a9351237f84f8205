using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>One writes to each other, and can read the whole talk.</summary>
public partial class FloatingTextChatPanel : FloatingChatPanel<FloatingTextChatRoomSubNode>
{
    /// <summary>The phone's request to show or hide the conversation.</summary>
    const string ShowOrHideFloatingChatList = "showOrHideFloatingChatList";

    /// <summary>What recalls a message; any other answer leaves it.</summary>
    const int Recalled = 0, RecalledForAll = 2;

    /// <summary>As the template has it: there is that much room when both know each other.</summary>
    System.Numerics.Vector2 _originMessagePanelPosition, _originMessagePanelSizeDelta;

    /// <summary>What the whole talk has or is about to have: there may be a countdown over it, or what the seagull asks.</summary>
    float height;

    float PanelHeight => Ctrls.FloatingNpcCtrl.IsAsking ? BelowTheSeagull : Meeting.Stage == FloatingStateInfo.Public ? _originMessagePanelSizeDelta.Y : BelowTheCountdown;

    protected override void OnSetData()
    {
        viewRef.TextBar.SetActive(true);
        viewRef.VoiceBar.SetActive(false);
        (_originMessagePanelPosition, _originMessagePanelSizeDelta) = (MessagePanel.rectTransform.AnchoredPosition, MessagePanel.rectTransform.SizeDelta);
        MessagePanel.SceneObject.SetActive(false);
        viewRef.DefaultFloatingTextChatCellItem.SceneObject.SetActive(true);
    }

    protected override void AddMessageHandlers()
    {
        Life.Hear(Room.OnKeyboardHeight, OnKeyboardHeight);
        Life.Hear(Room.OnMessageRecallUpdate, recall => OnMessageRecallUpdate(recall.MsgId, recall.RecallResult));
        Life.Hear(Room.OnPublicIdentity, MessagePanel.Refresh);
        Life.HearHost(ShowOrHideFloatingChatList, body => ShowList((bool?)body?["show"] == true));
        viewRef.TogIMMessage.OnValueChanged.Add(OnTogIMMessage);
        viewRef.BtnInput.OnClick.Add(Room.OnClickBtnInput);
        viewRef.BtnExchangeImage.OnClick.Add(() => _isClickBtnExchangeImage = true);
        base.AddMessageHandlers();
    }

    protected override void OnStageChange(int stage)
    {
        // Whoever writes has the list between the boats and the keyboard.
        if (stage == FloatingStateInfo.Public && !IsTyping)
            ResizePanel(PanelHeight, Curve("TagMove"));
        base.OnStageChange(stage);
    }

    /// <summary>Whoever reads the whole talk goes back to the boats first.</summary>
    public override bool OnEscape()
    {
        if (ActionMenu.ActiveSelf || !viewRef.TogIMMessage.IsOn)
            return base.OnEscape();
        viewRef.TogIMMessage.IsOn = false;
        return true;
    }

    /// <summary>The whole talk over the boats, or only its latest lines.</summary>
    void OnTogIMMessage(bool isOn)
    {
        Count("chatting_switch");
        ShowList(isOn);
        MessageArea.SetIsShowByCanvasGroup(!isOn);
        ShowNames(!isOn);
        ShowSmallNext(!isOn);
        if (!isOn)
            return;
        MessagePanel.rectTransform.AnchoredPosition = _originMessagePanelPosition;
        MessagePanel.rectTransform.SizeDelta = _originMessagePanelSizeDelta with { Y = height = PanelHeight };
        MessagePanel.RefillCellsFromEnd();
        ScriptPanel?.ShowCampaignScript(false);
    }

    void ShowList(bool isShown)
    {
        MessagePanel.SceneObject.SetActive(isShown);
        MessagePanel.SetIsShowByCanvasGroup(isShown);
    }

    protected override void CloseActionPanel()
    {
        base.CloseActionPanel();
        // The conversation is back if it was open before.
        bool isOpen = viewRef.TogIMMessage.IsOn;
        ShowList(isOpen);
        MessageArea.SetIsShowByCanvasGroup(!isOpen);
        ShowNames(!isOpen);
    }

    void OnMessageRecallUpdate(string msgId, int recallResult)
    {
        if (recallResult is Recalled or RecalledForAll && Find(msgId) is { } recalled)
            Remove(recalled);
    }
}
