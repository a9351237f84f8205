/*
 * Shows a seat's picture, tag and microphone, and decides what a tap does. Init empties the seat
 * and connects the button, SetData puts a member on it, and Reset frees it again. CurrentMember
 * and _currentRole tell what is shown, so that SetData can skip repeated data. The picture's
 * texture serves as state too: taps are judged by whether it is one of the two placeholders.
 */
using System;
using App.Common.Localization;
using Kivoro.Liveroom.Protobuf;

namespace KivoroFramework;

/// <summary>A seat of a game's room: who sits there, whether they are ready, and their voice.</summary>
public class LudoAvatarStateItem : UIPanelViewRef<APP.LudoAvatarStateItemRef>
{
    const int Owner = 1, Guest = 0;
    const float VolumeSeconds = 0.3f;

    static readonly Color readyGround = Rgb(255, 249, 169), waitingGround = Rgb(246, 246, 246), readyText = Rgb(153, 144, 24), waitingText = Rgb(11, 11, 11, 102);

    ImageLoader _imageLoader = new();
    int _currentRole = -1;
    float _lastTimeFlag;

    public MemberProxy CurrentMember { get; private set; }

    /// <summary>
    /// Also true for a member whose picture failed to load, as the empty face is one of the two.
    /// </summary>
    bool IsPlaceholder => viewRef.RImgAvatar.Texture is var shown && (shown == viewRef.TextureAdd || shown == viewRef.TextureAvatar);

    /// <summary>A picture can be tapped at any time, a free seat only every so many milliseconds; taps in between run the other action.</summary>
    public void Init(Action clickAction, float throttle, Action throttledAction)
    {
        if (viewRef == null)
            OnAwake();
        Reset(true);
        // The waiting time begins here, so a tap on a free seat right after Init already counts as
        // too early.
        _lastTimeFlag = Now;
        // Init can be called again without a tap running two actions.
        viewRef.BtnItem.OnClick.RemoveAll();
        viewRef.BtnItem.OnClick.Add(() => Click(clickAction, throttle, throttledAction));
    }

    static float Now => (float)Time.Now;

    /// <summary>
    /// Time is in seconds and throttle in milliseconds: 0.5 s after the last accepted tap is 500,
    /// too early for 1000. An early tap on a placeholder runs throttledAction unless the seat is
    /// the player's own; there, the empty face still runs clickAction, and the sign to add does
    /// nothing.
    /// </summary>
    void Click(Action clickAction, float throttle, Action throttledAction)
    {
        if (IsPlaceholder && (Now - _lastTimeFlag) * 1000 >= throttle)
        {
            _lastTimeFlag = Now;
            clickAction?.Invoke();
        }
        else if (IsPlaceholder && CurrentMember?.Uid != DataManager.GetMyUid())
            throttledAction?.Invoke();
        else if (viewRef.RImgAvatar.Texture != viewRef.TextureAdd)
            clickAction?.Invoke();
    }

    public void Reset() => Reset(true);

    /// <summary>Without the sign that invites, the seat shows an empty face.</summary>
    public void Reset(bool showAddIcon)
    {
        // With no member set, SetData accepts the next one even if Uid and role are the same as
        // before.
        CurrentMember = null;
        ForgetPicture();
        viewRef.RImgAvatar.Texture = showAddIcon ? viewRef.TextureAdd : viewRef.TextureAvatar;
        viewRef.RImgAvatar.Color = Color.White;
        viewRef.RImgAvatar.SceneObject.SetActive(true);
        viewRef.TBoxTag.SceneObject.SetActive(false);
        viewRef.RImgMic.SceneObject.SetActive(false);
    }

    /// <summary>What is still on its way is somebody else's.</summary>
    void ForgetPicture()
    {
        _imageLoader.Dispose();
        _imageLoader = new();
    }

    /// <param name="args">The member, as the room's model or as its message.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Only the first argument counts. No argument or one of another type gives null, and the
        // seat stays as it is.
        MemberProxy member = args is not [var first, ..] ? null : first switch { MemberProxy known => known, Member message => message, _ => null };
        // The same member in the same role is skipped, whatever else differs; readiness alone is
        // shown through SetPlayerTag(bool).
        if (member == null || CurrentMember != null && CurrentMember.Uid == member.Uid && _currentRole == member.Role)
            return;
        // Set before loading, because the failure callback and SetPlayerTag read it.
        CurrentMember = member;
        _currentRole = member.Role;
        ForgetPicture();
        try
        {
            _imageLoader.SetRawImage(viewRef.RImgAvatar, member.UserInfo.Profile, failed: () =>
            {
                // A failure may be reported after somebody else has taken the seat, whose picture
                // must stay.
                if (CurrentMember == member)
                    ShowEmptyFace();
            });
        }
        catch (Exception e)
        {
            // An exception while asking for the picture costs only the picture; the tag is still
            // set below.
            YLog.Error(e, "the picture of a seat");
            ShowEmptyFace();
        }
        SetPlayerTag(member.Role);
    }

    void ShowEmptyFace()
    {
        viewRef.RImgAvatar.Texture = viewRef.TextureAvatar;
        viewRef.RImgAvatar.Color = Color.White;
        viewRef.RImgAvatar.SceneObject.SetActive(true);
    }

    public void SetPlayerTag(int role)
    {
        viewRef.TBoxTag.text = role == Owner ? LanguageManager.Instance.GetStringForKey("ludo_roompage_top_roomowner") : "";
        // An owner counts as ready without Player being read. Both overloads need a CurrentMember.
        SetPlayerTag(CurrentMember.Role == Owner || CurrentMember.Player.IsPrepare);
    }

    public void SetPlayerTag(bool isReady)
    {
        int role = CurrentMember.Role;
        viewRef.TxtTag.SceneObject.SetActive(role == Owner);
        if (viewRef.TxtTag.Get<TextScrollHelper>() is { } scroll)
            scroll.needReset = true;
        // Only guests get one of these two signs; the owner has the text instead.
        viewRef.ImgTagReady.SceneObject.SetActive(isReady && role == Guest);
        viewRef.ImgTagWaiting.SceneObject.SetActive(!isReady && role == Guest);
        viewRef.TBoxTag.Get<Image>().Color = isReady ? readyGround : waitingGround;
        viewRef.TxtTag.Color = isReady ? readyText : waitingText;
        viewRef.TBoxTag.SceneObject.SetActive(true);
    }

    public void SetIsOpenMic(bool isOpen) => viewRef.RImgMic.SceneObject.SetActive(isOpen);

    public void SetVoiceVolume(float volume)
    {
        var fill = viewRef.ImgMicAmount;
        // Two animations would both write the amount. SetTarget ties the new one to the fill, so
        // that the next call can stop it here.
        fill.KillTweens();
        Tween.Between(fill.FillAmount, volume, VolumeSeconds, amount => fill.FillAmount = amount).SetTarget(fill);
    }

    Material ownMaterial;

    public void SetMonochrome(bool isGrey)
    {
        // Copied on first use, since a value written to the template's material would show
        // wherever else it is used. The copy belongs to this seat, and OnDestroy destroys it.
        if (ownMaterial == null)
            viewRef.RImgAvatar.Material = ownMaterial = new Material(viewRef.RImgAvatar.Material);
        ownMaterial.SetFloat("_Luminance", isGrey ? 1 : 0);
    }

    protected override void OnDestroy()
    {
        _imageLoader.Dispose();
        if (ownMaterial != null)
            Destroy(ownMaterial);
        base.OnDestroy();
    }

    /// <summary>
    /// Takes channels from 0 to 255; an alpha of 102 becomes 0.4.
    /// </summary>
    static Color Rgb(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);
}
