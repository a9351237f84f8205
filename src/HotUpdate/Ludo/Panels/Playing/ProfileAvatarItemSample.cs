/*
 * Draws one player's avatar and shows whether they are chosen, on turn, grey or hurt. SetData
 * comes first; a click then only reports the member and the wished state, and isChecked changes
 * when OnSelected or UnSelected is called. Size changes go through DoScaleItem on HeadRoot, while
 * EnterAnim works on the outer Transform, so the entrance and the choice don't break off each
 * other's tweens.
 */
using System;
using Extension;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

/// <summary>Somebody whom one may choose for a prop.</summary>
public class ProfileAvatarItemSample : Behaviour
{
    const float _scaleBigger = 1 / .7f, Growing = .167f, Between = .067f, Punch = .1f, OnTurn = 1.5f, HurtSeconds = 3;

    /// <summary>Ring and picture, which grow.</summary>
    public Transform HeadRoot;

    public Image RoundImage, CircleRoot, PropSelectImage;
    public Label NameText;
    public Button ProfilePicItemBtn;

    Material ownMaterial;
    bool isChecked;

    public AvatarProfileMemberModel CurrentItemModel { get; private set; }

    /// <param name="clicked">With whether they are to be chosen.</param>
    public void SetData(AvatarProfileMemberModel member, Action<AvatarProfileMemberModel, bool> clicked)
    {
        CurrentItemModel = member;
        CircleRoot.Color = LudoGameSettlementCard.ColourOf(member.PlayerInfo.PlayerSeatIndex);
        NameText.Text = member.IsMe ? App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_avatar_name_me") : TextLooks.Plain(member.UserInfo.NickNameBySplit);
        if (member.UserInfo.Profile is { Length: > 0 } face)
            _ = RoundImage.LoadImageFromUrlAsync(face);
        ProfilePicItemBtn.OnClick.Add(() => clicked(member, !isChecked));
        UnSelected();
    }

    public bool IsChecked() => isChecked;

    public void OnSelected() => Select(true);

    public void UnSelected() => Select(false);

    void Select(bool isTarget)
    {
        ShowCircle(isTarget);
        // A repeat leaves the size alone: somebody on turn at 1.5 who isn't checked stays so when
        // UnSelected comes. A change to chosen grows to 1 / .7, about 1.43.
        if (isChecked != isTarget)
            DoScaleItem(isTarget ? _scaleBigger : 1, Growing);
        isChecked = isTarget;
    }

    public void ShowCircle(bool isTarget) => PropSelectImage.Enabled = isTarget;

    /// <summary>Larger, and in a ring, while they are on turn.</summary>
    public void OnReceiveTurnChange(bool isMyTurn)
    {
        ShowCircle(isMyTurn);
        DoScaleItem(isMyTurn ? OnTurn : 1, 0);
    }

    public void ProfilePicGrey(bool isGrey)
    {
        // Copied at the first call, so that grey stays with this picture and doesn't reach others
        // that share the material; OnDestroy has to free the copy.
        if (ownMaterial == null)
            RoundImage.Material = ownMaterial = new Material(RoundImage.Material);
        ownMaterial.SetFloat("_Luminance", isGrey ? 1 : 0);
    }

    /// <summary>Something has hit them.</summary>
    public void HurtShake(bool begin)
    {
        // Comes first because it kills the tweens on HeadRoot, an older shake too. With begin
        // false, stopping and going back to size 1 is all.
        DoScaleItem(1, 0);
        if (begin)
            HeadRoot.TweenShake(new(5, -5, 0), HurtSeconds, 20, false);
    }

    void OnDestroy()
    {
        if (ownMaterial != null)
            Destroy(ownMaterial);
    }

    void DoScaleItem(float scale, float duration)
    {
        HeadRoot.KillTweens();
        HeadRoot.TweenScale(scale, duration).SetEase(Ease.OutBack);
    }

    /// <summary>One after the other.</summary>
    public void EnterAnim(int index)
    {
        Transform.KillTweens();
        Transform.LocalScale = new(.2f);
        // Index 3 waits 3 × .067, about .2 seconds, before it grows.
        Transform.TweenScale(1, Growing).SetDelay(index * Between).OnComplete(() => Transform.TweenPunchScale(new(Punch), Growing, 2, .5f));
    }
}
