/*
 * Runs two things on the panel that expire by server time: the merchant's limited shop and a
 * top-three badge for the room. Both are read from the same reward data and redrawn through
 * EverySecond, which calls a refresh at once and repeats it while it returns true. The merchant's
 * button carries an effect that loads on first use and afterwards only changes its animation.
 * MysteriousMerchant_OnSetData starts the merchant part and Initialize_Ranking the badge.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

// The merchant who comes by, and the ranking of rooms.
public partial class RoomOperateStatePanel
{
    public enum EMerchantEffectType { None, Idle, New }

    const string MysteriousMerchantEffectPath = "Assets/IncludeRes/ExportBundle/ui/aba_ui_effect/prefab/vfx_npc_idle.prefab";

    static readonly Dictionary<int, string> _rankKeyDictionary = new()
    {
        [1] = "mine_kzone_rank_kzonecard_noone", [2] = "mine_kzone_rank_kzonecard_notwo", [3] = "mine_kzone_rank_kzonecard_nothree",
    };

    EMerchantEffectType merchantEffectType;
    SceneObject _merchantEffectGo;
    bool isMerchantSetUp;

    static long Now => ServerTimeTool.GetServerTimeMilliseconds();
    static SpaceRewardInfo Rewards => Room.PersonalRoomData?.RewardInfo;
    /// <summary>
    /// Without reward data the comparison with null is false, so the shop counts as closed. The end
    /// moment itself still counts as open.
    /// </summary>
    static bool IsSecretShopOpen => Rewards?.SecretShopEndTime >= Now;
    static bool HasBadge => Rewards is { Rank: >= 1 and <= 3 } rewards && rewards.SpaceBadgeEndTime >= Now;

    // The panel gets new data while it is open; what ticks and asks goes on from the first time.
    void MysteriousMerchant_OnSetData()
    {
        if (isMerchantSetUp)
            return;
        // Without this mark a further SetData would add the click handler again, so that one tap
        // opens the page twice, and start another chain of timers.
        isMerchantSetUp = true;
        InitMysteriousMerchant();
        EverySecond(HandleLimitTimeStoreView);
    }

    void InitMysteriousMerchant()
    {
        Show(IsMeRoom, viewRef.MysteriousMerchantBtn.SceneObject);
        viewRef.MysteriousMerchantBtn.OnClick.Add(OnClickMysteriousMerchantBtn);
        ShowMysteriousMerchantEffect(EMerchantEffectType.Idle);
        InitMysteriousMerchantNetRequest();
    }

    void RemoveMysteriousMerchant() => viewRef.MysteriousMerchantBtn.OnClick.Remove(OnClickMysteriousMerchantBtn);

    /// <summary>Once now, and on as long as it is true.</summary>
    void EverySecond(Func<bool> refresh)
    {
        // The call that returns false has already drawn the closed state. With 2.5 seconds left
        // the refresh is true at 0, 1 and 2 and false at 3, and nothing more is scheduled.
        if (refresh())
            Life.After(1, () => EverySecond(refresh));
    }

    public void ShowMysteriousMerchantEffect(EMerchantEffectType type)
    {
        // Kept before the load begins, because PlayMerchant reads the field and not the argument:
        // if New is asked for while the Idle call still loads, the effect starts with "new".
        merchantEffectType = type;
        if (!IsMeRoom)
            return;
        if (_merchantEffectGo != null)
        {
            PlayMerchant();
            return;
        }
        ResourcesMgr.Instantiate(MysteriousMerchantEffectPath, made =>
        {
            if (made == null)
                return;
            // Two calls during one load each make an effect; the first to arrive stays and the
            // other is destroyed, as is one that finds the panel closed.
            if (this == null || IsClosed() || _merchantEffectGo != null)
            {
                SceneObject.Destroy(made);
                return;
            }
            _merchantEffectGo = made;
            made.Transform.SetParent(viewRef.MysteriousMerchantBtn.Transform, keepWorld: false);
            made.Transform.SetFirst();
            var rect = made.Rect;
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0.5f, 1), new(0.5f, 1), new(0.5f, 1));
            (rect.AnchoredPosition, rect.LocalScale) = (default, new(1));
            // The effect lies inside the button, so its images must not catch the taps.
            foreach (var image in made.GetAllInChildren<Image>(includeInactive: true))
                image.RaycastTarget = false;
            PlayMerchant();
        });
    }

    void PlayMerchant()
    {
        if (_merchantEffectGo.GetInChildren<Animator>() is { } animator && animator != null)
            animator.Play(merchantEffectType == EMerchantEffectType.Idle ? "idle" : "new");
    }

    void InitMysteriousMerchantNetRequest()
    {
        if (IsMeRoom)
            Net.GetRequestRefreshMysteriousMerchantUrl(Life, () => ShowMysteriousMerchantEffect(EMerchantEffectType.New));
    }

    void OnClickMysteriousMerchantBtn()
    {
        Track("shop_card");
        ShowMysteriousMerchantEffect(EMerchantEffectType.Idle);
        NativeUtil.OpenHtmlPage($"#/merchant?shopType={(IsSecretShopOpen ? 1 : 0)}", "PersonalSpaceScene", "", true, 4, "", false, null,
            null);
    }

    bool HandleLimitTimeStoreView()
    {
        // Read once, so that the two entries can't disagree: one is shown, the other hidden, and
        // the same value decides whether the tick goes on.
        bool isOpen = IsSecretShopOpen;
        Show(!isOpen, viewRef.StoreEntry.SceneObject);
        Show(isOpen, viewRef.LimitedTimeStoreEntry.SceneObject);
        return isOpen;
    }

    void Initialize_Ranking()
    {
        Show(IsMeRoom, viewRef.SelfRankingsBtn.SceneObject);
        OnRankingRedDotChange(IsMeRoom && Room.PersonalRoomData?.like_red_point == true);
        viewRef.SelfRankingsBtn.OnClick.Add(OnRankingBtnClick);
        Life.Hear<bool>(MsgType.RoomRankingRedDotChange, OnRankingRedDotChange);
        Show(false, viewRef.BubbleSpaceRank.SceneObject);
        RaycastUtility.IsPointerOverUIObject(viewRef.BubbleSpaceRank, () => Show(false, viewRef.BubbleSpaceRank.SceneObject),
            [viewRef.FriendMiddle]);
        EverySecond(HandleRankView);
    }

    void Dispose_Ranking()
    {
        viewRef.SelfRankingsBtn.OnClick.Remove(OnRankingBtnClick);
    }

    void OnRankingRedDotChange(bool isShown) => Show(isShown, viewRef.RankingRedTag);

    bool HandleRankView()
    {
        bool hasBadge = HasBadge;
        if (!hasBadge)
            Show(false, viewRef.BubbleSpaceRank.SceneObject);
        Show(hasBadge, viewRef.ImgRank1.SceneObject, viewRef.ImgRank2.SceneObject);
        // Assigned and not added, since this can run every second and added handlers would pile
        // up.
        if (viewRef.FriendMiddle.Get<CustomButton>() is { } title && title != null)
            title.onClick = hasBadge ? OnClickFriendMiddle : null;
        // HasBadge lets only ranks 1 to 3 through, so the default arm means 3.
        if (hasBadge)
            viewRef.ImgRank1.Sprite = viewRef.ImgRank2.Sprite = Rewards.Rank switch { 1 => viewRef.BgRank1, 2 => viewRef.BgRank2, _ =>
                viewRef.BgRank3 };
        return hasBadge;
    }

    void OnClickFriendMiddle()
    {
        // Missing data becomes rank 0, which has no key, and the tap does nothing.
        if (!_rankKeyDictionary.TryGetValue(Rewards?.Rank ?? 0, out string key))
            return;
        Show(!viewRef.BubbleSpaceRank.SceneObject.ActiveSelf, viewRef.BubbleSpaceRank.SceneObject);
        viewRef.BubbleSpaceRank.SetTextContent(LanguageManager.Instance.GetX7FLanguage(key));
    }

    void OnRankingBtnClick()
    {
        Track("rank_card");
        if (Room.PersonalRoomData is { } room)
            room.like_red_point = false;
        Messenger.Broadcast(MsgType.RoomRankingRedDotChange, false);
        NativeUtil.OpenHtmlPage("#/k-zone-ranking-list", "", "", false, 0, "", false, null, "dark");
    }
}
