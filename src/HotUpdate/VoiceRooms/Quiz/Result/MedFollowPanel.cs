/*
 * Shows the players whom the round's result pairs with the local user, a swipe page for each
 * partner, with a button to follow the one in view. SetData makes a CellMedFollow per partner and
 * fills listItem and listUserInfo in step, so that one index fits both. UpdateTip sets curIndex,
 * which the tip, the follow button, the settling scroll and the click tracking go by. A cell
 * stands a dressed character at a spot of its own in the world and shows a still picture of it
 * once it is ready.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Kivoro.Base.Protobuf;
using Kivoro.Kivshow.Protobuf.GameRoundResult;

namespace VoiceRooms;

/// <summary>Who thinks like oneself, a page for each, and the way to follow them.</summary>
public class MedFollowPanel : UIPanelViewRef<APP.MedFollowPanelRef>
{
    const string Page = "PageKivShowInRoom", Card = "in_step_card", Cell = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/medGame/CellMedFollow.prefab";
    /// <summary>
    /// Rate per second at which a page glides to rest: at 12 the distance left shrinks to about 37%
    /// every 1/12 second.
    /// </summary>
    const float Settling = 12;

    GameEndInfo gameEndInfo;
    readonly List<CellMedFollow> listItem = [];
    readonly List<UserInfo> listUserInfo = [];
    /// <summary>
    /// Partners followed from this panel. The round's result is not changed by a follow here, so
    /// without this set the button would come back after swiping away and back.
    /// </summary>
    readonly HashSet<string> followed = [];
    int curIndex;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnFollow.OnClick.Add(OnClickFollow);
        viewRef.BtnQuit.OnClick.Add(OnBtnQuit);
        this.Life.Back(OnBtnQuit);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        gameEndInfo = (GameEndInfo)args[0];
        // Keeps the pairs that include oneself and looks up the partner's user card. Partners
        // without a card drop out here, so page numbers count only those left.
        var mine = gameEndInfo.gameRoundResultInfo.RoomInSyncPlayerInfos.Where(static pair => pair.PlayerUids.Any(DataManager.IsMe))
            .Select(pair => (Pair: pair, User: gameEndInfo.userInfo.Find(card => card.Uid == Partner(pair)))).Where(static one => one.User != null).ToList();
        // UpdateTip(0) needs at least one entry, so an empty result closes the panel first.
        if (mine.Count == 0)
        {
            Close();
            return;
        }
        for (int i = 0; i < mine.Count; i++)
        {
            var cell = ResourcesMgr.InstantiateSync(Cell).Get<CellMedFollow>();
            cell.Transform.SetParent(viewRef.Content.Transform, false);
            cell.SetData(mine[i].User, i, mine[i].Pair.InSyncCount);
            listItem.Add(cell);
            listUserInfo.Add(mine[i].User);
        }
        viewRef.ScrollView.Horizontal = mine.Count > 1;
        viewRef.DotNavigation.SceneObject.SetActive(mine.Count > 1);
        if (mine.Count > 1)
        {
            viewRef.DotNavigation.GenerateDots(mine.Count);
            viewRef.DotNavigation.actionChangeIndex = UpdateTip;
        }
        UpdateTip(0);
    }

    /// <summary>
    /// Takes the first uid that isn't one's own, and falls back on the second entry when that is
    /// missing or empty. ["me", "b"] gives "b"; a lone "me" gives null.
    /// </summary>
    static string Partner(RoomInSyncPlayerInfo pair) => pair.PlayerUids.FirstOrDefault(static uid => !DataManager.IsMe(uid)) is { Length: > 0 } other ? other : pair.PlayerUids.ElementAtOrDefault(1);

    public void UpdateTip(int index)
    {
        curIndex = index;
        viewRef.TextTip.Text = LanguageManager.Instance.StringFormat("kivshow_aftergame_info_follow", TextLooks.Plain(listUserInfo[index].NickName), listItem[index].syncNum.ToString());
        ShowFollowed(HasFollowed(listUserInfo[index].Uid));
    }

    void ShowFollowed(bool isFollowed)
    {
        viewRef.BtnFollow.SceneObject.SetActive(!isFollowed);
        viewRef.BtnFollowed.SetActive(isFollowed);
    }

    /// <summary>
    /// The set of this panel is asked first, then the partner's own result, whose map is keyed by
    /// the follower's uid. A missing result, a missing key or a status other than 1 counts as not
    /// followed.
    /// </summary>
    public bool HasFollowed(string uid) => followed.Contains(uid)
        || gameEndInfo.gameRoundResultInfo.PlayerResultInfos.FirstOrDefault(one => one.PlayerUid == uid) is { } result && result.FollowedStatusMap.TryGetValue(DataManager.GetMyUid(), out int status) && status == 1;

    /// <summary>A page that is let go half-way comes to rest.</summary>
    void Update()
    {
        // A single page has nowhere to glide and would make the divisor below zero; while the
        // pointer is held, the drag has the say.
        if (listItem.Count < 2 || Input.IsPointerHeld)
            return;
        // The scroll position runs from 0 to 1 across the pages: of three, page 1 rests at 1 / 2 =
        // 0.5 and page 2 at 1.
        float now = viewRef.ScrollView.HorizontalNormalizedPosition, wanted = curIndex / (listItem.Count - 1f);
        // The exponential step keeps the speed the same at any frame rate: at 60 frames a second
        // each covers 1 - e^(-0.2), about 18% of what is left.
        if (MathF.Abs(now - wanted) > 1e-4f)
            viewRef.ScrollView.HorizontalNormalizedPosition = float.Lerp(now, wanted, 1 - MathF.Exp(-Settling * Time.Delta));
    }

    void OnClickFollow()
    {
        // Kept for the callback, as another page may be in view when the answer comes. The follow
        // is then still remembered, but the button changes only if this partner is the one shown.
        string uid = listUserInfo[curIndex].Uid;
        (MedCore.Instance.MedNode as MedianGameNode)?.FollowUser(uid, isGood =>
        {
            if (!isGood || this == null)
                return;
            followed.Add(uid);
            if (listUserInfo[curIndex].Uid == uid)
                ShowFollowed(true);
        });
        BusinessTrackClick("follow");
    }

    void OnBtnQuit()
    {
        Close();
        BusinessTrackClick("return_room");
    }

    void BusinessTrackClick(string action) => BusinessTrackHelper.ClickDialog(MedCore.Instance.GetCommonTrackParam(Page, gameEndInfo.roomRound).SetCard(Card).SetActionID(action)
        .SetParam("in_step_num", listItem[curIndex].syncNum).SetFriendId(listUserInfo[curIndex].Uid));

    public override void OnClose()
    {
        base.OnClose();
        // The characters stand at places outside the panel's own hierarchy, so each cell has to
        // destroy its own.
        foreach (var cell in listItem)
            cell.OnClose();
    }
}

/// <summary>A picture of somebody who thinks alike.</summary>
public class CellMedFollow : UIItemViewRef<APP.CellMedFollowRef>
{
    /// <summary>
    /// Milliseconds: how long a dressed character gets to take up its pose, and how long to wait
    /// for the clothes.
    /// </summary>
    const int Posing = 500, Limit = 8000;

    MedCharacter character;

    [Runtime] public int syncNum, index;

    public override void Awake()
    {
        base.Awake();
        // Starts from nothing, so that the tween makes the cell pop up.
        Transform.LocalScale = default;
        Transform.TweenScale(1, 0.5f).SetEase(Ease.OutBack);
    }

    public void SetData(UserInfo userInfo, int index, int syncCount)
    {
        (syncNum, this.index) = (syncCount, index);
        viewRef.Name.Text = TextLooks.Plain(userInfo.NickName);
        viewRef.RawImage.SceneObject.SetActive(false);
        bool isDressed = false;
        var core = MedCore.Instance;
        BusinessTrackHelper.ViewDialog(core.GetCommonTrackParam("PageKivShowInRoom").SetCard("in_step_card").SetFriendId(userInfo.Uid).SetParam("in_step_num", syncCount));
        // The page number also picks the spot in the world, which keeps the partners out of each
        // other's pictures.
        character = new(core, new() { Uid = userInfo.Uid, NickName = userInfo.NickName, DressDataGzip = userInfo.DressDataGzip }, 0, core.CharacterMgr.World, viewRef.Renderer.Place(index), () => isDressed = true);
        character.Play(AnimState.anim_med_end_idle, true, null, null);
        this.Life.Play(async () =>
        {
            // If the clothes don't come in time, the picture stays hidden and the cell shows just
            // the name.
            if (!await this.Life.Until(() => isDressed, Limit))
                return;
            await this.Life.Wait(Posing);
            viewRef.RawImage.Texture = viewRef.Renderer.GetFollowTexture(character.Avatar.SceneObject, index);
            viewRef.RawImage.SceneObject.SetActive(true);
        });
    }

    public void OnClose() => character?.Destroy();
}
