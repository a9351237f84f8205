/*
 * Fills and moves the part of the panel that is for a couple. BuildCouple writes the texts, sets
 * what each button does and picks the greeting by the hour; when the panel is just opening, it
 * also starts the entrance. FollowCouple is called from outside in each frame and places names,
 * bubbles and the greeting button by the avatars on the screen. Greet sends the greeting and
 * stores that it was sent, and ShowGreeting reads that flag to choose between the button and the
 * hint.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

// Two who belong together: their days and points, what both say, and a greeting once a day.
public partial class IntimateSquareFocusPanel
{
    const string SquareScene = "MapSquareScene";
    const string Entrance = "0.32, 1.25, 0.2, 1";
    const int Missing = 2, Assistant = 9;

    /// <summary>
    /// The row is picked by number: 0 morning, 1 evening, 2 missing, so the order must fit the
    /// choice in BuildCouple, and Missing must stay the number of its row. Type is compared with
    /// the Type of the user's GreetInfos.
    /// </summary>
    static readonly (string Button, string Message, string Type)[] _dictInteractionText =
    [
        ("homepage_square_relationship_button_morning", "homepage_square_relationship_message_morning", "1"),
        ("homepage_square_relationship_button_evening", "homepage_square_relationship_message_evening", "3"),
        ("homepage_square_relationship_button_missing", "homepage_square_relationship_message_missing", "5"),
    ];

    string greetingText;

    CoupleUserMsg Partner => UserRecord.Partner;

    /// <summary>Until a greeting of the day was sent.</summary>
    static bool IsShowInteraction
    {
        // The key holds the local date, so the flag renews itself: after a greeting it reads false
        // until midnight, then nothing is stored under the new key and the default true applies.
        get => LocalStorage.GetBool(GreetingKey, true);
        set => LocalStorage.SetBool(GreetingKey, value);
    }

    const string Dusk = "#FDC4F8";

    static string GreetingKey => DataManager.MyKey($"IsShowInteraction{Time.Local:d}");

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static string Text(string key, string value) => LanguageManager.Instance.StringFormat(key, value);
    static string Number(long count) => FormatUtil.Instance.GetNumberFormat(count);

    void BuildCouple(bool isOpening)
    {
        // There must be a partner, but the couple may be null: that gives 0 days, 0 points and the
        // rank text without a number, as does a rank of 0.
        var (couple, partner) = (UserRecord.CoupleInfo.Couple, Partner);
        IntimateSquareTrackHelper.ExposePageIntimateSquare(2, partner.Userid, couple?.CoupleScore ?? 0);
        bool isDusk = SquareTimePeriodHelper.GetCurrentTimePeriod() == 1;
        string colour = isDusk ? Dusk : "#FB9CF3";
        viewRef.TxtCoupleTitle.Text = Text("homepage_square_relationship_title", $"<size=64><color={colour}>{Number(couple?.CoupleDays ?? 0)}</color></size>");
        viewRef.TxtCoupleScore.Text = Text("message_relationship_popup_choose_friendnumber", Number(couple?.CoupleScore ?? 0));
        viewRef.TxtCoupleRank.Text = couple is { CoupleRank: > 0 } ? Text("homepage_square_relationship_ranking", Number(couple.CoupleRank)) : Text("map_map_landmark_rank");
        if (isDusk)
        {
            var pink = Color.Parse(Dusk);
            viewRef.TxtCoupleScore.Color = viewRef.TxtCoupleRank.Color = pink;
            if (viewRef.TxtCoupleRank.GetInChildren<Image>(true) is { } sign)
                sign.Color = pink;
        }

        Say(viewRef.MyBubble, viewRef.ImgMyStatusImg, UserRecord.HasState, UserRecord.ContentText, UserRecord.ContentImageUrl, ShowMyStatus);
        Say(viewRef.OtherBubble, viewRef.ImgOtherStatusImg, partner.HasState, partner.FinalText, partner.VoiceIcon, () =>
        {
            Track("friend_show_off");
            NativeUtil.OpenRecommendDetailScene(partner.Userid, partner.ShowOffID, SquareScene);
        });
        viewRef.MyAvatarName.Init(DataManager.GetMyName(), DataManager.GetMyProfileUrl(), "", false, false);
        // A partner without an online status counts as offline: null?.Status == 1 is false, and
        // the new() only gives the text helper something to read.
        viewRef.OtherAvatarName.Init(
            partner.Nickname, partner.Profile, SquareHelper.GetOnlineStatusText(partner.OnlineStatus ?? new(), partner.Userid), partner.OnlineStatus?.Status == 1,
            partner.UserType == Assistant);

        viewRef.BtnMyAvatarName.onClick = () => NativeUtil.OpenProfilePage(DataManager.GetMyUid(), false, SquareScene);
        viewRef.BtnOtherAvatarName.onClick = () => NativeUtil.OpenProfilePage(partner.Userid, false, SquareScene);
        viewRef.BtnCoupleScore.onClick = () => NativeUtil.OpenTheIntimacyDetailsPage(IntimateSquareFocusNode.PageName, DataManager.GetMyUid());
        viewRef.BtnCoupleRank.onClick = () => NativeUtil.OpenHtmlPage("#/couple-rank", IntimateSquareFocusNode.PageName);
        viewRef.BtnAddStatusByCouple.onClick = () => AddStatus("goto_show_off");
        // Takes the place of the user's own bubble, which Say hides when there is no state, so
        // just one of the two is switched on.
        viewRef.BtnAddStatusByCouple.SceneObject.SetActive(!UserRecord.HasState);
        viewRef.BtnGift.onClick = () => Chat("send_gift", true);
        viewRef.BtnChat.onClick = () => Chat("chat", false);
        viewRef.BtnDressUp.onClick = DressUp;

        // 6:00 to 9:59 is morning and 20:00 to 23:59 evening; the rest, such as 10:00 or 0:30, is
        // Missing. The choice is made once per build, so the button's text and what it sends stay
        // together even when the hour changes.
        int when = Time.Local.Hour switch { >= 6 and < 10 => 0, >= 20 => 1, _ => Missing };
        greetingText = Text(_dictInteractionText[when].Button);
        viewRef.BtnInteraction.Get<AutoResizeTextBox>().text = greetingText;
        viewRef.BtnInteraction.onClick = () => Greet(when);
        ShowGreeting();
        if (isOpening)
            Enter();
    }

    void ShowGreeting()
    {
        viewRef.BtnInteraction.SceneObject.SetActive(IsShowInteraction);
        // Button and hint take turns: before the greeting the hint is shrunk to nothing,
        // afterwards it has its full size and the button is off.
        viewRef.FloatingHintBubble.Transform.LocalScale = IsShowInteraction ? Vector3.Zero : Vector3.One;
    }

    static void Say(CommonChatBubbleItem bubble, FigmaImage picture, bool hasState, string text, string pictureUrl, Action tapped)
    {
        bubble.SceneObject.SetActive(hasState);
        bool hasPicture = hasState && !string.IsNullOrEmpty(pictureUrl);
        picture.SceneObject.SetActive(hasPicture);
        if (!hasState)
            return;
        bubble.SetTextContent(text, true);
        // The panel can be built more than once on the same bubble; without this, one tap would
        // run the handlers of earlier builds too.
        bubble.onClickBackground.RemoveAll();
        bubble.onClickBackground.Add(tapped);
        if (hasPicture)
            _ = picture.LoadImageFromUrlAsync(pictureUrl);
    }

    void Chat(string action, bool withGifts)
    {
        Track(action);
        NativeUtil.OpenPrivateConversation(Partner.Userid, Partner.Nickname, Partner.Profile, SquareScene, false, withGifts);
    }

    async void Greet(int when)
    {
        var (_, message, type) = _dictInteractionText[when];
        // Without a greeting of this type nothing is sent, and the button stays as it was.
        if (UserRecord.GreetInfos?.FirstOrDefault(greeting => greeting.Type == type) is not { } greeting)
            return;
        greeting.GreetType = greeting.Type;
        // Kept from before the wait, so that the message after it goes to the same person even if
        // the record has changed meanwhile.
        string partner = Partner.Userid;
        // No second tap while the first greeting is under way; the handler comes back after the
        // answer.
        viewRef.BtnInteraction.onClick = null;
        var call = NativeUtil.SendQuickGreetingToSpaceId(partner, greeting);
        await call;
        if (call.IsValid)
        {
            // Stored only on success. After a failure the flag stays true, so ShowGreeting leaves
            // the button there for another try.
            IsShowInteraction = false;
            UIManager.Instance.ShowMessageWithKey("map_showoff_sayhi_popup_send");
            if (when == Missing)
                _ = NativeUtil.SendTxtMsgToUserId(partner, Text(message));
        }
        else
        {
            UIManager.Instance.ShowMessageWithKey("map_showoff_sayhi_popup_sendfailed");
        }
        // During the wait the panel may have been destroyed, or the two may no longer be a couple.
        // The flag is stored by then, and a later BuildCouple sets the handler anew.
        if (this == null || !IsCouple)
            return;
        viewRef.BtnInteraction.onClick = () => Greet(when);
        ShowGreeting();
        Track("interact_btn");
    }

    /// <summary>Names stay at their feet, and words over their heads, in windows of every shape.</summary>
    internal void FollowCouple(Camera camera, SquareCoupleView couple)
    {
        const float Button = -122, Other = -15, Mine = -10, Words = 35, Margin = 16;
        var (me, other) = (couple.AvatarGroup.Mine.Transform.Position, couple.AvatarGroup.Others.Transform.Position);
        var (myBounds, otherBounds) = couple.BoundsGroup;
        // Only the height of this button follows the partner; its place from left to right stays
        // as laid out. The names below may move both ways.
        Put(viewRef.BtnInteraction.rectTransform, other, Button, false);
        Put(viewRef.OtherAvatarName.rectTransform, other, Other);
        Put(viewRef.MyAvatarName.rectTransform, me, Mine);
        // Both get the same place, as only one of them is shown. Without bounds the height of the
        // head isn't known, and they stay where they were last.
        if (myBounds != null)
            foreach (var words in new[] { viewRef.MyBubble.rectTransform, viewRef.BtnAddStatusByCouple.rectTransform })
                Put(words, me + Vector3.UnitY * myBounds.Size.Y, Words);
        if (otherBounds != null)
            Put(viewRef.OtherBubble.rectTransform, other + Vector3.UnitY * otherBounds.Size.Y, Words);

        void Put(RectTransform what, Vector3 place, float above, bool goesAside = true)
        {
            var screen = camera.WorldToScreen(place);
            var parent = (RectTransform)what.Parent;
            // A point behind the camera would still give screen coordinates, but meaningless ones,
            // so the element keeps its last place.
            if (screen.Z < 0 || !parent.ScreenToLocal(new(screen.X, screen.Y), out var local))
                return;
            // How far the element may go from the parent's middle. With a parent 750 wide and an
            // element 200 wide it is 275 - 16 = 259 to either side. At 740 wide it would be -11,
            // and Math.Clamp throws when its lower limit is above the upper one; the 0 keeps the
            // element in the middle instead.
            float middle = parent.Rect.Center.X, room = MathF.Max((parent.Rect.Width - what.Rect.Width) / 2 - Margin, 0);
            what.LocalPosition = what.LocalPosition with
            {
                X = goesAside ? Math.Clamp(local.X, middle - room, middle + room) : what.LocalPosition.X, Y = local.Y + above,
            };
        }
    }

    /// <summary>All of it comes up, one after the other.</summary>
    void Enter()
    {
        CurveManager.TryGetCurvesByStr(Entrance, out var curve);
        Rise((RectTransform)viewRef.BtnGift.Transform.Parent, 296, .8f, 0);
        Appear(viewRef.BtnAddStatusByCouple.rectTransform, .42f);
        Appear(viewRef.MyBubble.rectTransform, .42f);
        Appear(viewRef.OtherBubble.rectTransform, .3f);

        void Rise(RectTransform what, float way, float seconds, float delay)
        {
            // The resting place is read before the shift. A second run halfway would take a lower
            // point for it, so this belongs to the opening alone and not to each build.
            var place = what.AnchoredPosition;
            what.AnchoredPosition = place - new Vector2(0, way);
            what.TweenAnchoredPosition(place, seconds).SetEase(curve).SetDelay(delay);
        }

        void Appear(RectTransform what, float delay)
        {
            // Only opacity and size are animated, not the place, because FollowCouple sets the
            // place of these elements in each frame. The partner's bubble starts after .3 seconds,
            // the user's own after .42.
            var group = what.SceneObject.GetOrAdd<CanvasGroup>();
            group.Alpha = 0;
            what.LocalScale = new(.9f);
            Tween.To(() => group.Alpha, alpha => group.Alpha = alpha, 1, .5f).SetDelay(delay).SetTarget(what);
            what.TweenScale(Vector3.One, .5f).SetEase(curve).SetDelay(delay);
        }
    }
}
