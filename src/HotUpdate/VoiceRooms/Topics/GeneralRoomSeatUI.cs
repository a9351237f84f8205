/*
 * Draws the two signs that a seat can show, one for a free seat and one with the name and
 * microphone of whoever sits there. The seat controller calls Init with the colour type right
 * after creating them, and the seat object then fills, hides and places them. The name plate
 * remembers the uid it shows and uses it to pick its own out of the microphone messages that it
 * hears. Selecting swaps its colours, and deselecting brings back those that Init chose.
 */
using App.Common.Localization;

namespace VoiceRooms;

/// <summary>Says that a seat is free.</summary>
public class GeneralRoomSeatEmptyUI : Behaviour
{
    public SceneObject seatNoneLark, seatNoneLight;

    [Runtime] public RectTransform rectTransform;

    void Awake() => rectTransform = SceneObject.Rect;

    public void Init(int colorType)
    {
        // A type that is neither Lark nor Light hides both pictures, whereas the name plate treats
        // all but Lark as light.
        seatNoneLark.SetActive(colorType == (int)ETemplateColorType.Lark);
        seatNoneLight.SetActive(colorType == (int)ETemplateColorType.Light);
    }

    public void SetTransform(float x, float y, float scale) => (Transform.LocalPosition, Transform.LocalScale) = (new(x, y, 0), new(scale));

    /// <summary>
    /// The longer side, so 80 by 60 gives 80. The seat works out the scale of the sign from it.
    /// </summary>
    public float GetMaxSize() => System.Math.Max(SceneObject.Rect.Size.X, SceneObject.Rect.Size.Y);
}

/// <summary>Who sits there, and whether they speak.</summary>
public class GeneralRoomSeatNameUI : UIItemViewRef<APP.GeneralRoomNameBgRef>
{
    const string ROOM_OWNER = "kivshow_roompage_top_roomowner", Mint = "#87FFC1", Dark = "#0B0B0BCF";
    const int MicrophoneOn = 1;
    /// <summary>
    /// The right padding is 8 beside a shown microphone icon and 24 without one. A volume of
    /// exactly 0.2 does not count as speaking yet.
    /// </summary>
    const float Speaks = 0.2f, PaddingOn = 8, PaddingOff = 24;

    public Sprite nameBgLark, nameBgLight, nameBgSelect;
    public float nameBgAlphaLark = 0.15f, nameBgAlphaLight = 0.8f, micAlphaLark = 0.4f, micAlphaLight = 1;

    AutoFixMaxWidth autoFixMaxWidth;
    HorizontalLayout layoutGroup;
    Image imageBgMic;
    string uid = "", playerName = "";
    bool isOwner;
    Sprite usedBgSprite;
    Color usedBgColor;

    public override void Awake()
    {
        base.Awake();
        (autoFixMaxWidth, layoutGroup, imageBgMic) = (viewRef.ImageBg.Get<AutoFixMaxWidth>(), viewRef.ImageBg.Get<HorizontalLayout>(), viewRef.ImageBgMic.Get<Image>());
        this.Life.Hear<string, int>(MsgType.MedUpdateMic, OnUpdateMic);
        this.Life.Hear<string, float>(MsgType.MedMicVolumeChange, OnMicVolumeChange);
    }

    public void Init(int colorType)
    {
        bool isLark = colorType == (int)ETemplateColorType.Lark;
        // Kept in fields, not just applied, because SetSelected has to return to them.
        usedBgSprite = isLark ? nameBgLark : nameBgLight;
        usedBgColor = Color.White.WithAlpha(isLark ? nameBgAlphaLark : nameBgAlphaLight);
        ShowPlate(usedBgSprite, usedBgColor);
        imageBgMic.Color = imageBgMic.Color.WithAlpha(isLark ? micAlphaLark : micAlphaLight);
    }

    void ShowPlate(Sprite sprite, Color color) => (viewRef.ImageBg.Sprite, viewRef.ImageBg.Color) = (sprite, color);

    /// <summary>
    /// Changes only the alpha, so the plate's object stays active while it cannot be seen.
    /// </summary>
    public void SetVisible(bool isVisible) => viewRef.Cg.Alpha = isVisible ? 1 : 0;

    /// <summary>
    /// Dropping the uid keeps messages about the person who left from changing this plate.
    /// </summary>
    public void ClearData() => (uid, isOwner, playerName) = ("", false, "");

    /// <summary>
    /// Needs a taken seat, since it reads the user without a check. RefreshSeatStatus calls
    /// ClearData for a free one.
    /// </summary>
    public void SetData(MicrophoneSeatObject seat)
    {
        var user = seat.SeatUserData.UserInfo;
        (uid, isOwner, playerName) = (user.Uid, seat.SeatUserData.IsRoomHost, user.NickName);
        ShowName(Mint);
        // Shown as on first. The loop then offers the known states to OnUpdateMic, which takes up
        // the one for this uid; somebody without an entry keeps the icon, in line with GetMicOpen.
        viewRef.IconMic.SetActive(true);
        if (seat.RoomMdu.Model.MultiMicInfo is { } microphones)
            foreach (var microphone in microphones.MicInfoMap.Values)
                OnUpdateMic(microphone.Uid, microphone.MicType);
        // Needed even after the loop, because OnUpdateMic may have returned before fitting the
        // plate to the new name.
        Fit();
    }

    /// <summary>What people call themselves stays text.</summary>
    void ShowName(string hostColor) => viewRef.Name.Text =
        (isOwner ? $"<color={hostColor}>{LanguageManager.Instance.GetStringForKey(ROOM_OWNER)}</color> " : "") + TextLooks.Plain(playerName);

    void Fit()
    {
        if (autoFixMaxWidth == null)
            return;
        // The order matters: the text is taken up, the size is set, and then the layout is rebuilt
        // with it.
        autoFixMaxWidth.UpdateText();
        autoFixMaxWidth.SetSize();
        Layout.Rebuild(viewRef.ImageBg.SceneObject.Rect);
    }

    public void OnUpdateMic(string userId, int micType)
    {
        if (userId != uid)
            return;
        bool isOn = micType == MicrophoneOn;
        // Leaves early when everything fits already. With the microphone on, that includes a lit
        // background, so a repeated message does not put out the light of somebody who is
        // speaking.
        if (viewRef.IconMic.ActiveSelf == isOn && !isOn == !viewRef.ImageBgMic.ActiveSelf && layoutGroup != null && layoutGroup.Padding.Right == (isOn ? PaddingOn : PaddingOff))
            return;
        viewRef.IconMic.SetActive(isOn);
        // The light goes out with the change. The next volume message lights it again if the icon
        // is shown and the volume is above Speaks.
        viewRef.ImageBgMic.SetActive(false);
        if (layoutGroup != null)
            layoutGroup.Padding = layoutGroup.Padding with { Right = isOn ? PaddingOn : PaddingOff };
        Fit();
    }

    public void OnMicVolumeChange(string userId, float volume)
    {
        if (userId == uid)
            viewRef.ImageBgMic.SetActive(viewRef.IconMic.ActiveSelf && volume > Speaks);
    }

    /// <summary>
    /// The selected plate is drawn in full white, so the name turns black and the owner's mark dark
    /// to stay readable.
    /// </summary>
    public void SetSelected(bool isSelected)
    {
        ShowPlate(isSelected ? nameBgSelect : usedBgSprite, isSelected ? Color.White : usedBgColor);
        ShowName(isSelected ? Dark : Mint);
        viewRef.Name.Color = isSelected ? Color.Black : Color.White;
    }

    public string GetUid() => uid;
}
