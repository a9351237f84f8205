using System;
using System.Collections.Generic;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.GameRoundResult;

/// <summary>One of those who have played: what they are called for it, and who liked how they did it.</summary>
public class LudoGameSettlementCard : Behaviour
{
    static readonly Color[] colours = [Color.Parse("#FDB0F6"), Color.Parse("#9BFFCB"), Color.Parse("#48C9F8"), Color.Parse("#FFF353")];
    static readonly Color liked = Color.Parse("#F2776B"), plain = Color.Parse("#F6EFEA"), ink = Color.Parse("#3B2A3A");

    public Label NumTxt, NameTxt, TitleContent;
    public Image NameBg, LikeImg, FollowImg;
    public Button LikeBtn, FollowBtn, Tips;

    readonly HashSet<string> likeMeUidList = [];

    public static Color ColourOf(int seat) => seat >= 0 && seat < colours.Length ? colours[seat] : Color.White;

    public string Uid { get; private set; }
    public bool IsLike { get; private set; }

    /// <param name="canFollow">False for oneself, for robots, and for whom one follows.</param>
    public void Show(PlayerRoundResult player, UserInfo user, string title, IEnumerable<string> fans, bool canFollow)
    {
        bool isMe = DataManager.IsMe(user.Uid);
        Uid = user.Uid;
        (NameTxt.Text, TitleContent.Text, NameBg.Color) = (TextLooks.Plain(user.NickName), title, ColourOf(player.PlayerSeat));
        FollowBtn.SceneObject.SetActive(canFollow && !isMe);
        LikeBtn.Interactable = !isMe;
        foreach (string fan in fans)
            ChangeLikeNum(fan, true);
        if (likeMeUidList.Count == 0)
            Refresh();
    }

    public void ChangeLikeNum(string uid, bool isLike)
    {
        if (isLike)
            likeMeUidList.Add(uid);
        else
            likeMeUidList.Remove(uid);
        if (DataManager.IsMe(uid))
            IsLike = isLike;
        Refresh();
    }

    void Refresh()
    {
        NumTxt.Text = likeMeUidList.Count > 0 ? likeMeUidList.Count.ToString() : "";
        bool isWarm = IsLike || DataManager.IsMe(Uid) && likeMeUidList.Count > 0;
        LikeBtn.Get<Image>().Color = isWarm ? liked : plain;
        LikeImg.Color = NumTxt.Color = isWarm ? Color.White : ink;
    }

    /// <summary>A small jump, for each new one.</summary>
    public void PlayLikeVfx()
    {
        const float bigger = 1.3f, seconds = .14f;
        LikeBtn.Transform.KillTweens();
        LikeBtn.Transform.TweenScale(bigger, seconds).OnComplete(() => LikeBtn.Transform.TweenScale(1, seconds));
    }

    public void ShowFollowed() => FollowBtn.SceneObject.SetActive(false);
}
