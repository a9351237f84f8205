using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using KivoroGame;

/// <summary>One of those who have played: where they came, what they are called for it, and who liked how they did it.</summary>
public class LudoGameSettlementCard : Behaviour
{
    /// <summary>What a card is made from.</summary>
    public class CardData
    {
        /// <summary>Keys: what they are called, and why.</summary>
        public string title, tipsContent;

        /// <summary>Whom the title names; null for nobody.</summary>
        public string specialUserName;

        public string name;
        public bool isMe, isBot;

        /// <summary>Somebody is called that for the first time.</summary>
        public bool isFirstGet;

        /// <summary>From 1; <see cref="slotInex"/> is the seat, <see cref="index"/> the place in the result.</summary>
        public int rank, index, slotInex;

        /// <summary>They and the user; and what the user thinks of them.</summary>
        public bool isLikeEachOther, isLike;

        /// <summary>1 for somebody whom the user follows.</summary>
        public int followRelation;

        public List<string> likeMeUidList = [];

        /// <summary>How often they did it.</summary>
        public int contentNum;
    }

    static readonly Color[] slotColorDic = [.. new[] { 0, 1, 2, 3 }.Select(seat => Color.Parse(((LudoPlatformMgr.PlayerId)seat).GetHtmlString()))];
    static readonly Color liked = Color.Parse("#F2776B"), mutual = Color.Parse("#FFD45E"), followed = Color.Parse("#7CCDB2"), plain = Color.Parse("#F6EFEA"), ink = Color.Parse("#3B2A3A");
    static readonly string[] medals = ["🥇", "🥈", "🥉", "🍀"];

    public Label NumTxt, NameTxt, TitleContent;
    public EmojiLabel Medal;
    public Image NameBg, LikeImg, FollowImg;

    /// <summary>Hearts for two who like each other, instead of one.</summary>
    public SceneObject LikeEachOtherImg, FirstGetIcon;

    /// <summary>Stands where others have their buttons.</summary>
    public SceneObject MeTag;

    public Button LikeBtn, FollowBtn, Tips;

    /// <summary>What the user wants: shown when it has arrived.</summary>
    [Runtime] public bool isLike, isFollows;

    CardData cardData;
    Action<int, bool> OnClickLikeBtnCallBack, OnClickFollowBtnCallBack;
    Action<LudoGameSettlementCard> OnClickTipsCallBack;

    public static Color ColourOf(int seat) => seat >= 0 && seat < slotColorDic.Length ? slotColorDic[seat] : Color.White;

    static string Text(string key) => string.IsNullOrEmpty(key) ? "" : LanguageManager.Instance.GetStringForKey(key);

    /// <param name="tips">Taps on what they are called.</param>
    public void SetData(CardData data, Action<int, bool> like, Action<int, bool> follow, Action<LudoGameSettlementCard> tips)
    {
        (cardData, OnClickLikeBtnCallBack, OnClickFollowBtnCallBack, OnClickTipsCallBack) = (data, like, follow, tips);
        LikeBtn.OnClick.Add(OnClickLikeBtn);
        FollowBtn.OnClick.Add(OnClickFollowBtn);
        Tips.OnClick.Add(OnClickTips);
        InitUI();
        SetTitleContent();
    }

    void InitUI()
    {
        (NameBg.Color, NameTxt.Text, Medal.Text) = (ColourOf(cardData.slotInex), TextLooks.Plain(cardData.name), medals[cardData.rank - 1]);
        (isLike, isFollows) = (cardData.isLike, cardData.followRelation == 1);
        MeTag.SetActive(cardData.isMe);
        LikeBtn.SceneObject.SetActive(!cardData.isMe);
        FollowBtn.SceneObject.SetActive(!cardData.isMe && !cardData.isBot);
        RefreshLikeIcon(cardData.isLikeEachOther);
        RefreshFollowIcon();
        ShowLikeNum();
    }

    void SetTitleContent()
    {
        TitleContent.Text = Text(cardData.title).Replace("%s", TextLooks.Plain(LdRoomUserInfo.SplitNickName(cardData.specialUserName ?? "")));
        FirstGetIcon.SetActive(cardData.isFirstGet && TitleContent.Text.Length > 0);
        Tips.SceneObject.SetActive(TitleContent.Text.Length > 0);
    }

    /// <summary>Why somebody is called that.</summary>
    public string Explanation => Text(cardData.tipsContent).Replace("%s", cardData.contentNum.ToString());

    void OnClickTips() => OnClickTipsCallBack(this);

    void OnClickLikeBtn()
    {
        ChangeLikeState();
        OnClickLikeBtnCallBack(cardData.index, isLike);
    }

    /// <summary>There is no way back here.</summary>
    void OnClickFollowBtn()
    {
        if (isFollows)
            return;
        ChangeFollowState();
        OnClickFollowBtnCallBack(cardData.index, true);
    }

    public void ChangeLikeState() => isLike = !isLike;

    public void ChangeFollowState() => isFollows = !isFollows;

    public void ChangeLikeNum(string uid, bool isLike)
    {
        cardData.likeMeUidList.Remove(uid);
        if (isLike)
            cardData.likeMeUidList.Add(uid);
        ShowLikeNum();
    }

    void ShowLikeNum()
    {
        int fans = cardData.likeMeUidList.Count;
        NumTxt.Text = fans.ToString();
        NumTxt.SceneObject.SetActive(fans > 0 && !cardData.isMe);
    }

    public void RefreshLikeIcon(bool isLikeEachOther)
    {
        LikeBtn.Get<Image>().Color = isLikeEachOther ? mutual : isLike ? liked : plain;
        LikeImg.Color = NumTxt.Color = isLike && !isLikeEachOther ? Color.White : ink;
        LikeEachOtherImg.SetActive(isLikeEachOther);
        LikeImg.SceneObject.SetActive(!isLikeEachOther);
    }

    public void RefreshFollowIcon()
    {
        FollowBtn.Get<Image>().Color = isFollows ? followed : plain;
        FollowImg.Color = isFollows ? Color.White : ink;
    }

    /// <summary>A small jump, for each new one.</summary>
    public void PlayLikeVfx() => Jump(.35f);

    public void PlayLikeEachOtherVfx() => Jump(.6f);

    void Jump(float strength)
    {
        LikeBtn.Transform.KillTweens(true);
        LikeBtn.Transform.TweenPunchScale(new(strength), .35f, 2, .5f);
    }
}
