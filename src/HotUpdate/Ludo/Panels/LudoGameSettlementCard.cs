using System;
using System.Collections.Generic;
using App.Common.Localization;
using KivoroGame;

/// <summary>One of those who have played: where they came, what they are called for it, and who liked how they did it.</summary>
public class LudoGameSettlementCard : Behaviour
{
    /// <summary>What a card is made from.</summary>
    public class CardData
    {
        public string uid, name, title, tipsContent, specialUserName;

        /// <summary>From 1; <see cref="slotInex"/> is the seat.</summary>
        public int rank, slotInex, contentNum;

        /// <summary>Somebody is called that for the first time.</summary>
        public bool isFirstGet;

        /// <summary>One follows them, or can't.</summary>
        public bool isFollows;

        public bool isMe;
        public HashSet<string> likeMeUidList = [];
    }

    static readonly Color[] colours = [Color.Parse("#FDB0F6"), Color.Parse("#9BFFCB"), Color.Parse("#48C9F8"), Color.Parse("#FFF353")];
    static readonly Color liked = Color.Parse("#F2776B"), plain = Color.Parse("#F6EFEA"), ink = Color.Parse("#3B2A3A");
    static readonly string[] medals = ["🥇", "🥈", "🥉", "🍀"];

    public Label NumTxt, NameTxt, TitleContent;
    public EmojiLabel Medal;
    public Image NameBg, LikeImg;

    /// <summary>Hearts for two who like each other, instead of one.</summary>
    public SceneObject LikeEachOtherImg, FirstGetIcon;

    public Button LikeBtn, FollowBtn, Tips;

    CardData cardData;

    public static Color ColourOf(int seat) => seat >= 0 && seat < colours.Length ? colours[seat] : Color.White;

    public string Uid => cardData.uid;

    /// <summary>By oneself.</summary>
    public bool isLike { get; private set; }

    static string Text(string key) => string.IsNullOrEmpty(key) ? "" : LanguageManager.Instance.GetStringForKey(key);

    public void SetData(CardData data, Action<LudoGameSettlementCard> likes, Action<LudoGameSettlementCard> follows, Action<LudoGameSettlementCard> asks)
    {
        cardData = data;
        isLike = data.likeMeUidList.Contains(DataManager.GetMyUid());
        (NameTxt.Text, NameBg.Color, Medal.Text) = (TextLooks.Plain(data.name), ColourOf(data.slotInex), medals[data.rank - 1]);
        TitleContent.Text = Text(data.title).Replace("%s", TextLooks.Plain(LdRoomUserInfo.SplitNickName(data.specialUserName)));
        FirstGetIcon.SetActive(data.isFirstGet && TitleContent.Text.Length > 0);
        Tips.Interactable = Explanation.Length > 0;
        LikeBtn.Interactable = !data.isMe;
        FollowBtn.SceneObject.SetActive(!data.isMe && !data.isFollows);
        LikeBtn.OnClick.Add(() => likes(this));
        FollowBtn.OnClick.Add(() => follows(this));
        Tips.OnClick.Add(() => asks(this));
        RefreshLikeIcon(false);
    }

    /// <summary>Why somebody is called that.</summary>
    public string Explanation => Text(cardData.tipsContent).Replace("%d", cardData.contentNum.ToString()).Replace("%s", TextLooks.Plain(cardData.specialUserName ?? ""));

    public void ChangeLikeNum(string uid, bool isLike)
    {
        if (isLike)
            cardData.likeMeUidList.Add(uid);
        else
            cardData.likeMeUidList.Remove(uid);
        if (DataManager.IsMe(uid))
            this.isLike = isLike;
    }

    public void RefreshLikeIcon(bool isLikeEachOther)
    {
        int fans = cardData.likeMeUidList.Count;
        NumTxt.Text = fans.ToString();
        NumTxt.SceneObject.SetActive(fans > 0);
        bool isWarm = isLike || cardData.isMe && fans > 0;
        LikeBtn.Get<Image>().Color = isWarm ? liked : plain;
        LikeImg.Color = NumTxt.Color = isWarm ? Color.White : ink;
        LikeEachOtherImg.SetActive(isLikeEachOther);
        LikeImg.SceneObject.SetActive(!isLikeEachOther);
    }

    /// <summary>A small jump, for each new one.</summary>
    public void PlayLikeVfx()
    {
        LikeBtn.Transform.KillTweens(true);
        LikeBtn.Transform.TweenPunchScale(new(.3f), .35f, 2, .5f);
    }

    public void RefreshFollowIcon()
    {
        cardData.isFollows = true;
        FollowBtn.Transform.TweenScale(0, .2f).OnComplete(() => FollowBtn.SceneObject.SetActive(false));
    }
}
