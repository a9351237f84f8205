using System;
using Extension;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

/// <summary>Somebody whom one may choose for a prop.</summary>
public class ProfileAvatarItemSample : Behaviour
{
    const float _scaleBigger = 1 / .7f, Growing = .167f, Between = .067f, Punch = .1f;

    /// <summary>Ring and picture, which grow.</summary>
    public Transform HeadRoot;

    public Image RoundImage, CircleRoot, PropSelectImage;
    public Label NameText;
    public Button ProfilePicItemBtn;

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
        if (isChecked != isTarget)
            DoScaleItem(isTarget ? _scaleBigger : 1, Growing);
        isChecked = isTarget;
    }

    public void ShowCircle(bool isTarget) => PropSelectImage.Enabled = isTarget;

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
        Transform.TweenScale(1, Growing).SetDelay(index * Between).OnComplete(() => Transform.TweenPunchScale(new(Punch), Growing, 2, .5f));
    }
}
