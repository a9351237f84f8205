/*
 * Fills a note card with an event's title, description, member count and end time, and connects
 * its buttons to the caller's actions. SetData may be called again with new data, as it replaces
 * the handlers instead of adding to them. Whether the card is folded is read from the event data
 * itself, so unfolding it by OnClickShowBtn is remembered there. A sprite loaded for the light
 * button is held through _handle until the next load or OnDestroy.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>The note card of an event. One that is still being looked through begins folded.</summary>
public class PostItNotes : UIComponentRef<APP.PostItNotesRef>
{
    const string Leaving = "Eff_Ani_ui_posters_close_dz", LightButton = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_common_sprites/commonBtn/Common_alert_cancel.png";
    /// <summary>
    /// InReview is the audit status in which a card can be folded.
    /// </summary>
    const int InReview = 3, TapMilliseconds = 2000;

    PostItNotesParam _postItNotesParam;
    EventPostRequestParam theData;
    AssetHandleWrapper _handle;

    /// <summary>
    /// Both conditions must hold. When theData is null, because the detail is of another type, the
    /// card is never folded.
    /// </summary>
    bool IsFolded => theData is { EventAuditStatus: InReview, isFirstFolded: true };

    /// <param name="args">One <see cref="PostItNotesParam"/>.</param>
    public void SetData(params object[] args)
    {
        // Anything but exactly one PostItNotesParam is ignored, and the card stays as it was.
        if (args is not [PostItNotesParam param])
            return;
        _postItNotesParam = param;
        theData = param.PostItNoteDetail as EventPostRequestParam;
        viewRef.BtnCancel.SceneObject.SetActive(param.ButtonType is PostItNotesBtnType.Left or PostItNotesBtnType.Both);
        viewRef.BtnSure.SceneObject.SetActive(param.ButtonType is PostItNotesBtnType.Right or PostItNotesBtnType.Both);
        // The note's tap is limited to one in two seconds and made to depend on the card being
        // unfolded. Both lambdas read the fields at the time of the tap, so unfolding takes effect
        // without connecting the handler again.
        var tap = new ThrottleUnityAction(() => _postItNotesParam.PostItNoteClick?.Invoke(), TapMilliseconds, () => !IsFolded);
        Listen(viewRef.BtnPostItNote, tap.OnClick);
        Set(viewRef.BtnSure, viewRef.TxtSure, param.RightBlackBtn);
        Set(viewRef.BtnCancel, viewRef.TxtCancel, param.LeftWhiteBtn);
        if (param.RightBlackBtn is { } right && right.BtnColor == Color.White)
            Lighten();
        if (param.PostItNoteDetail is { } detail)
            SetPostItNotes(detail);
        Listen(viewRef.BtnShow, OnClickShowBtn);
        Fold(IsFolded);
    }

    static void Listen(Button button, Action action)
    {
        // Clears all handlers of the button, also those that others have added.
        button.OnClick.RemoveAll();
        button.OnClick.Add(action);
    }

    static void Set(Button button, Label text, ActionParam param)
    {
        // Without a param, the button keeps its text and handler; only ButtonType decides whether
        // it shows.
        if (param == null)
            return;
        Listen(button, () => param.Action?.Invoke());
        (text.Text, text.Color) = (LanguageManager.Instance.GetStringForKey(param.Key), param.TextColor);
    }

    void Lighten()
    {
        // The former handle must be released before the field is overwritten, or nothing could
        // release it later.
        ReleaseSprite();
        _handle = ResourcesMgr.LoadAssetSyncByHandle<Sprite>(LightButton);
        if (_handle.GetAssetObject<Sprite>() is { } sprite)
            (viewRef.BtnSure.Get<Image>().Sprite, viewRef.BtnSure.Get<Image>().Color) = (sprite, Color.White);
    }

    void SetPostItNotes(PostItNoteDetail detail)
    {
        Write(viewRef.TxtMsgTitle, detail.TitleDetail, "map_stage_activityview_title");
        Write(viewRef.TxtMsgDesc, detail.DescribeDetail, "map_stage_activityview_introduce");
        Write(viewRef.TxtMsgPlayerCount, detail.MemberDetail, "map_stage_activityview_numberofparticipants", "map_stage_activityview_numberofparticipants_post");
        Write(viewRef.TxtMsgEndTime, detail.EndTimeDetail, "map_stage_activityview_endtime", "map_stage_activityview_endtime_post");
    }

    /// <param name="around">A text that the value stands in.</param>
    static void Write(Label label, string value, string otherwise, string around = null)
    {
        var texts = LanguageManager.Instance;
        // Markup is off so that the event's own text is not read as formatting.
        label.Markup = false;
        // A blank value shows the text of otherwise. A value of "5" is shown as it is, or, if
        // around is given, set into that key's text.
        label.Text = string.IsNullOrWhiteSpace(value) ? texts.GetStringForKey(otherwise)
            : around == null ? value : TextUtility.FormatNativeString(texts.GetStringForKey(around), (object)value) ?? "";
    }

    void Fold(bool isFolded)
    {
        viewRef.Content.SetActive(!isFolded);
        viewRef.FoldedContent.SetActive(isFolded);
    }

    public void OnClickShowBtn()
    {
        if (theData == null)
            return;
        // Changes the caller's object, so a later SetData with the same event shows it unfolded.
        theData.isFirstFolded = false;
        Fold(false);
    }

    void ReleaseSprite()
    {
        if (_handle != null)
            ResourcesMgr.ReleaseAssetHandle(_handle, nameof(PostItNotes));
        _handle = null;
    }

    void OnDestroy()
    {
        // The view may be unbound or its animator already destroyed by now, so both are checked.
        if (viewRef?.Ani is { } animator && animator != null)
            animator.Play(Leaving, 0, 0);
        ReleaseSprite();
    }
}
