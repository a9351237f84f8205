using System;
using System.Numerics;
using KivoroGame;

/// <summary>What one of the players says: in words, or as a wave that is as high as the voice is loud.</summary>
public class LudoChatBubble : Behaviour
{
    const float Beside = 96, Edge = 20, Growing = .2f, Quiet = .4f, Louder = 3, NameAbove = 8;

    public AutoResizeTextBox TextBubble;
    public Label TextNameSize;
    public Image NameBg;
    public RectTransform VoiceBubble, Wave1;

    /// <summary>Where words end, from the middle in heights of the picture: above the pawn's name, or between its feet and an open pocket.</summary>
    const float AbovePawn = .125f, BelowPawn = -.245f;

    Transform head;
    Camera view;
    int side;
    bool isAbove;

    public void SetMessage(string name, string content, int seat)
    {
        TextBubble.text = TextLooks.Plain(content);
        Show(name, seat, true);
    }

    public void SetVoice(string name, int seat)
    {
        VoiceBubble.LocalScale = new(1);
        Show(name, seat, false);
    }

    /// <summary>Not before the avatar is there.</summary>
    void Show(string name, int seat, bool isText)
    {
        (side, isAbove) = (LudoHugeAvatarCtrl.SideOf(seat), seat < 2);
        (TextNameSize.Text, NameBg.Color) = (TextLooks.Plain(LdRoomUserInfo.SplitNickName(name)), LudoGameSettlementCard.ColourOf(seat));
        TextBubble.SceneObject.SetActive(isText);
        VoiceBubble.SceneObject.SetActive(!isText);
        head = null;
        Transform.KillTweens();
        Transform.LocalScale = default;
        SceneObject.SetActive(true);
    }

    public void Follow(Transform head, Camera view)
    {
        (this.head, this.view) = (head, view);
        Transform.KillTweens();
        Transform.LocalScale = new(.6f);
        Transform.TweenScale(1, Growing).SetEase(Ease.OutBack);
        Place();
    }

    public void Hide(bool isSlow)
    {
        Transform.KillTweens();
        if (isSlow && SceneObject.ActiveSelf)
            Transform.TweenScale(0, Growing).SetEase(Ease.InBack).OnComplete(() => SceneObject.SetActive(false));
        else
            SceneObject.SetActive(false);
    }

    /// <summary>From a half loud voice on it grows.</summary>
    public void SetVolume(float volume)
    {
        VoiceBubble.LocalScale = new((volume - Quiet) / Louder + 1);
        Wave1.KillTweens();
        Wave1.TweenScale(new Vector3(1, .3f + volume, 1), Growing);
    }

    void LateUpdate() => Place();

    /// <summary>Beside the avatar, towards the middle of the screen, and always all of it.</summary>
    void Place()
    {
        if (view == null || head == null || Transform.Parent is not RectTransform canvas)
            return;
        var screen = view.WorldToScreen(head.Position);
        if (!canvas.ScreenToLocal(new(screen.X, screen.Y), out var local))
            return;
        var box = TextBubble.SceneObject.ActiveSelf ? TextBubble.rectTransform : VoiceBubble;
        NameBg.Rect.AnchoredPosition = new(0, box.Rect.Height / 2 + NameAbove);
        float half = box.Rect.Width / 2, most = Math.Max(0, canvas.Rect.Width / 2 - half - Edge);
        Transform.LocalPosition = new(Math.Clamp(local.X - side * (Beside + half), -most, most), canvas.Rect.Height * (isAbove ? AbovePawn : BelowPawn) + box.Rect.Height / 2, 0);
    }
}
