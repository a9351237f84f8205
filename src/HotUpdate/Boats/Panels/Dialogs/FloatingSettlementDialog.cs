/*
 * Shows the card after a conversation, with its length, the other one's name and face, a rating
 * and a greeting to send. OnAwake wires the buttons and closes other dialogs; SetData keeps the
 * parameter that nearly everything else reads, and fills the card through InitUI and LoadHead.
 * IsKnown decides whether name and face are shown or hidden. Update lets the time run and presses
 * BtnClose at the end, unless a rating page holds it up. The close button and the back key both
 * end in Leave, each with its own action.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using Extension;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>The card at the end: how long it was, and who it was, if that is known. It goes on by itself.</summary>
public partial class FloatingSettlementDialog : UIPanelViewRef<APP.FloatingSettlementDialogRef>
{
    public class DialogFloatingSettlementParam : ActionParam
    {
        public Action ReportAction, PositiveFeedbackAction;

        /// <summary>Enough for today: in place of <see cref="ActionParam.Action"/> for who presses the back key.</summary>
        public Action BackAction;

        /// <summary>Seconds.</summary>
        public uint Duration;

        /// <summary>Texts; where one is missing, the template's own stays.</summary>
        public string DescKey, NoteKey, ReportKey;

        public FloatingStateInfo FloatingStateInfo;
    }

    const int _countDown = 15, ShownFrom = 5, Man = 1, Woman = 2, Unsaid = 3;

    DialogFloatingSettlementParam _dialogFloatingSettlementParam;
    List<string> _messageTemplate = [];
    int _currentTemplateIndex;
    /// <summary>
    /// Seconds that Update has counted, not seconds since the card opened: it stands still while
    /// Update returns early, and a report sets it back to 0.
    /// </summary>
    float passed;
    /// <summary>
    /// True from a press on BtnDislike until the phone says its page is closed. Update counts
    /// nothing in between.
    /// </summary>
    bool isRating;
    WebImagePool.ImageRCResource head;
    /// <summary>
    /// ApplyBlur hands this over to the caller, so it is destroyed here when the card's life ends.
    /// </summary>
    RenderTexture blurred;

    FloatingStateInfo Meeting => _dialogFloatingSettlementParam.FloatingStateInfo;

    /// <summary>Who wants to see a face shows their own.</summary>
    bool IsKnown => Meeting.OtherInfo.IsPublic && (!Meeting.MySelfInfo.DiscloseSelf || Meeting.MySelfInfo.IsPublic);

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Hear(MsgType.CloseFloatingEvaluationPopUps, OnCloseFloatingEvaluationPopUps);
        viewRef.BtnLike.OnClick.Add(OnBtnLikeClick);
        viewRef.BtnDislike.OnClick.Add(OnBtnDislikeClick);
        viewRef.BtnRefresh.OnClick.Add(OnBtnRefreshClick);
        viewRef.BtnSend.OnClick.Add(OnBtnSendClick);
        viewRef.BtnClose.OnClick.Add(OnBtnCloseClick);
        // Other dialogs go first, so that no question from the conversation stays open beside the
        // card.
        UIManager.Instance.CancelAllDialog();
        foreach (var type in new[] { UIType.FloatingPublicWarningDialog, UIType.FloatingInviteDialog, UIType.EnableVipDialog })
            UIManager.Instance.CloseUI(type);
        ShowSending(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without a meeting _dialogFloatingSettlementParam stays null. Update then counts nothing,
        // but the close button and the back key still work, as they allow for null.
        if (args is not [DialogFloatingSettlementParam { FloatingStateInfo: not null } parameter, ..])
        {
            YLog.Error("DialogFloatingSettlementParam is null");
            return;
        }
        _dialogFloatingSettlementParam = parameter;
        _messageTemplate = Meeting.MessageTemplates ?? [];
        InitUI();
        viewRef.TxtCloseDes.Text = "";
        FloatingBusinessTrackHelper.ViewDialogFloatingSettlementDialog(Meeting.RouteType, Meeting.RouteLeftNum, Meeting.FloatingId, Meeting.OtherInfo.Uid, Meeting.OtherInfo.IsPublic);
    }

    void InitUI()
    {
        var other = Meeting.OtherInfo;
        // Any other route type keeps the template's pictures.
        if (Meeting.RouteType is FloatingConst.Voice or FloatingConst.Text)
        {
            bool isVoice = Meeting.RouteType == FloatingConst.Voice;
            viewRef.ImgBackground.Sprite = isVoice ? viewRef.ImgVoiceBg : viewRef.ImgTextBg;
            viewRef.ImgAvatarGrain.Sprite = isVoice ? viewRef.FloatingVoiceGrain : viewRef.FloatingTextGrain;
        }
        // 754 seconds are shown as 00:12:34. The length is only put behind a text from DescKey;
        // without that key the label stays as it is.
        Fill(viewRef.TxtTime, _dialogFloatingSettlementParam.DescKey, $" {TimeSpan.FromSeconds(_dialogFloatingSettlementParam.Duration):c}");
        Fill(viewRef.TxtMsgDes1, _dialogFloatingSettlementParam.NoteKey);
        Fill(viewRef.TxtMsgDes2, _dialogFloatingSettlementParam.ReportKey);
        // A nickname is a user's own text, and tags in it would otherwise change how the label is
        // drawn.
        viewRef.TxtAvatarName.Markup = false;
        viewRef.TxtAvatarName.Text = IsKnown ? other.NickName : Text("world_floating_matching_nickname_secrecy");
        viewRef.ImgSex.SceneObject.SetActive(IsKnown && other.Gender != Unsaid);
        if (other.Gender is Man or Woman)
            viewRef.ImgSex.Sprite = other.Gender == Man ? viewRef.ImgSexMan : viewRef.ImgSexWoman;
        LoadHead(other.Profile);
        viewRef.ChatArea.SetActive(IsKnown && _messageTemplate.Count > 0);
        viewRef.TxtChatDes.Text = Text(IsKnown ? "world_floating_matching_end_popup_known" : "world_floating_matching_end_popup_hidden");
        if (IsKnown)
            FloatingMdu.GetInstance().FloatingNet?.AreFriends(Life, other.Uid, areFriends =>
            {
                // The answer may be null, which changes nothing. It may also come after a greeting
                // was sent; ImgChat is hidden by then, and the closing words in TxtChatDes have to
                // stay.
                if (areFriends == true && viewRef.ImgChat.ActiveSelf)
                    viewRef.TxtChatDes.Text = Text("world_floating_matching_end_popup_message_tips");
            });
        if (_messageTemplate.Count > 0)
        {
            // Begins anywhere in the list; BtnRefresh goes on from there.
            _currentTemplateIndex = Random.Shared.Next(_messageTemplate.Count);
            viewRef.TxtMessage.Text = Text(_messageTemplate[_currentTemplateIndex]);
        }
        viewRef.TxtFeedbackDes.Text = Text("world_floating_matching_end_popup_appraise");
        viewRef.BtnMsgDes2.onClick = () =>
        {
            Count("report");
            // Time to say what was wrong.
            passed = 0;
            viewRef.TxtCloseDes.Text = "";
            _dialogFloatingSettlementParam.ReportAction?.Invoke();
        };

        static void Fill(Label label, string key, string behind = "")
        {
            if (!string.IsNullOrEmpty(key))
                label.Text = Text(key) + behind;
        }
    }

    void LoadHead(string address)
    {
        if (string.IsNullOrEmpty(address))
            return;
        var size = viewRef.ImgHead.Rect.Rect.Size;
        head = ImageCache.Instance.LoadWebRCImage(address, "astc", (int)size.X, (int)size.Y);
        // Set up before the picture is there, so the load is let go even if the card closes first.
        // The field blurred is read when the life ends, so a picture made later is destroyed too.
        Life.OnEnd(() =>
        {
            head.Dispose();
            if (blurred != null)
                EngineObject.Destroy(blurred);
        });
        head.completed += Life.Guard(() =>
        {
            if (head.Result is not { } face)
                return;
            if (IsKnown)
            {
                viewRef.ImgHead.Sprite = new(face);
                return;
            }
            // The blur needs its material before ApplyBlur, which gives null without one. The
            // template's picture then stays, and the clear face isn't shown in its place.
            viewRef.BlurHeadShot.blurMaterial = viewRef.BlurHeadshotMaterial;
            blurred = viewRef.BlurHeadShot.ApplyBlur(face);
            if (blurred != null)
                viewRef.ImgHead.Sprite = new(blurred);
        });
    }

    void OnBtnRefreshClick()
    {
        Count("change");
        // An empty list would make the remainder below a division by zero. Otherwise it goes
        // round: of three templates, index 2 is followed by (2 + 1) % 3 = 0.
        if (_messageTemplate.Count == 0)
            return;
        _currentTemplateIndex = (_currentTemplateIndex + 1) % _messageTemplate.Count;
        viewRef.TxtMessage.Text = Text(_messageTemplate[_currentTemplateIndex]);
    }

    void OnBtnSendClick()
    {
        // Taken before the question goes out, since BtnRefresh still works and could change the
        // label before the answer comes.
        string words = viewRef.TxtMessage.Text;
        ShowSending(true);
        // It goes on asking after trouble, but one greeting is enough.
        var asking = Life.Part();
        FloatingMdu.GetInstance().FloatingNet.AreFriends(asking, Meeting.OtherInfo.Uid, areFriends =>
        {
            asking.End();
            // Only a clear no holds the greeting back. With null it isn't known whether they are
            // friends, and the greeting is tried all the same.
            if (areFriends != false)
            {
                SendImMessage(Meeting.OtherInfo.Uid, words);
                return;
            }
            ShowSending(false);
            UIManager.Instance.ShowMessageWithKey("message_chat_bottom_textfeild_onlyfriend");
        });
        FloatingBusinessTrackHelper.ClickDialogFloatingSettlementDialog("send", Meeting.FloatingId, words);
    }

    void ShowSending(bool isSending)
    {
        viewRef.BtnSendTxt.SetActive(!isSending);
        viewRef.BtnSendCircle.SetActive(isSending);
        viewRef.BtnSendCircle.Transform.Spin(isSending);
        // No second press until there is an answer, or the same greeting could go out twice.
        viewRef.BtnSend.Interactable = !isSending;
    }

    void SendImMessage(string targetId, string msg) =>
        FloatingMdu.GetInstance().FloatingCtrlGroup.FloatingChatCtrl.SendGreeting(targetId, msg, Life.Guard<bool>(isSent =>
        {
            // The button is free again either way, so after a failure one can try once more.
            ShowSending(false);
            if (!isSent)
            {
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
                return;
            }
            viewRef.ImgChat.SetActive(false);
            viewRef.TxtChatDes.Text = Text("world_floating_matching_end_popup_message_finish");
        }));

    /// <summary>It goes on by itself, but not while a page of the phone lies over it.</summary>
    void Update()
    {
        if (_dialogFloatingSettlementParam == null || IsCloseing || isRating || !FloatingMdu.GetInstance().MduRunning)
            return;
        passed += Time.Delta;
        // Only whole seconds count: after 9.9 seconds 6 are left and nothing shows, after 10 there
        // are 5 and the text appears. A long frame past 15 still gives 0.
        int left = Math.Max(_countDown - (int)passed, 0);
        if (left <= ShownFrom)
            viewRef.TxtCloseDes.Text = Text("world_floating_matching_end_popup_close_tips").Replace("%s", left.ToString());
        // Pressing the button makes the end of the time the same as a tap: tracked as "goon", with
        // Action to follow. Once Leave has closed the card, the check on IsCloseing keeps Update
        // from pressing again.
        if (left == 0)
            viewRef.BtnClose.OnClick.Invoke();
    }

    void OnBtnCloseClick() => Leave("goon", _dialogFloatingSettlementParam?.Action);

    /// <summary>Whoever goes back doesn't look for anybody else.</summary>
    public override bool OnEscape()
    {
        Leave("back", _dialogFloatingSettlementParam?.BackAction);
        return true;
    }

    void Leave(string action, Action then)
    {
        // The first way out wins. A back key pressed just as the time runs out must not run
        // BackAction after Action.
        if (IsCloseing)
            return;
        Count(action);
        Close();
        // Runs after Close, so what it opens doesn't come while this card still counts as open.
        then?.Invoke();
    }

    void Count(string action) => FloatingBusinessTrackHelper.ClickDialogFloatingSettlementDialog(action, _dialogFloatingSettlementParam?.FloatingStateInfo.FloatingId, "");
}
