/*
 * Shows the outcome of a round: players in order of rank, the pair most in step, and the titles
 * given to the players. SetData takes the end info and fills one cell for each seat, hiding the
 * cells left over. Titles may come later than the panel, so they are read from DataMgr both when a
 * cell is filled and when MedEndAIResult arrives. The back button, or a countdown when nobody
 * presses it, enters the state for choosing a topic.
 */
using System.Linq;
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.GameRoundResult;

namespace VoiceRooms;

/// <summary>Who has won, who thinks alike, and what each is called from now on.</summary>
public class MedResultPanel : UIPanelViewRef<APP.MedResultPanelRef>
{
    const float Back = 50;

    GameEndInfo gameEndInfo;
    float countDown = Back;

    static MedCore Core => MedCore.Instance;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ButtonBack.OnClick.Add(OnBtnBack);
        this.Life.Hear(MsgType.MedEndAIResult, ShowTitles);
        this.Life.Hear<string>(MsgType.MedResultShowLike, uid => UIManager.Instance.ShowMessage(LanguageManager.Instance.StringFormat("ludo_resultpage_toast_like", NameOf(uid))));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        gameEndInfo = (GameEndInfo)args[0];
        // An empty list is not stored, as it would wipe titles that have already arrived on their
        // own.
        if (gameEndInfo.playerResultAITags.Count > 0)
            Core.DataMgr.endAIResultInfo = gameEndInfo.playerResultAITags;
        MedGameLoadingState.IsSeen(gameEndInfo.roomRound.RoundId);
        Core.SoundMgr.PlayBgmByKey("sound_med_bgm4");
        var results = gameEndInfo.gameRoundResultInfo;
        // A winner stands above the others whatever the count: a winner with 2 comes before a
        // loser with 4. Among equals the order of the results is kept.
        var ranked = results.PlayerResultInfos.OrderByDescending(one => one.Winner).ThenByDescending(one => one.MedianAnwerCount).ToList();
        for (int i = 0; i < MedMap.Seats; i++)
            Show(viewRef.GroupMatch.Transform.GetChild(i).Get<CellMedMatcher>(), i < ranked.Count ? ranked[i] : null);
        var best = results.RoundInSyncPlayerInfos.FirstOrDefault();
        // Without a pair a general text is shown. A pair must have two entries in PlayerSeats, as
        // both are read by index.
        viewRef.TextTip.Text = best == null
            ? LanguageManager.Instance.GetStringForKey("kivshow_aftergame_info_result")
            : LanguageManager.Instance.StringFormat("kivshow_aftergame_info_partners", NameAt(best.PlayerSeats[0]), NameAt(best.PlayerSeats[1]));
    }

    string NameOf(string uid) => TextLooks.Plain(gameEndInfo.userInfo.Find(card => card.Uid == uid)?.NickName ?? "");

    /// <summary>
    /// A seat without a result gives a null uid, which finds no card and ends as an empty name.
    /// </summary>
    string NameAt(int seat) => NameOf(gameEndInfo.gameRoundResultInfo.PlayerResultInfos.FirstOrDefault(one => one.PlayerSeat == seat)?.PlayerUid);

    void Show(CellMedMatcher cell, PlayerResultInfo result)
    {
        cell.SceneObject.SetActive(result != null);
        if (result == null)
            return;
        // Watchers can't like, and players can't like themselves.
        bool canLike = !DataManager.IsMe(result.PlayerUid) && Core.CharacterMgr.MyIsPlayers;
        cell.Show(result, NameOf(result.PlayerUid), canLike, () => Core.Net.RequestPlayerLike(result.PlayerUid, MedNet.LikeType.Like, gameEndInfo.roomRound, cell.SetLiked));
        // Must follow cell.Show, which sets the Seat that the title is looked up by.
        ShowTitle(cell);
    }

    void ShowTitles()
    {
        for (int i = 0; i < MedMap.Seats; i++)
            ShowTitle(viewRef.GroupMatch.Transform.GetChild(i).Get<CellMedMatcher>());
    }

    static void ShowTitle(CellMedMatcher cell) => cell.ShowAITag(Core.DataMgr.endAIResultInfo.Find(tag => tag.PlayerSeat == cell.Seat));

    void Update()
    {
        if (countDown <= 0)
            return;
        countDown -= Time.Delta;
        viewRef.TextBack.Text = LanguageManager.Instance.StringFormat("kivshow_aftergame_info_back", ((int)System.Math.Max(0, countDown)).ToString());
        // The clock is at or below 0 from now on, so the check at the top keeps this from
        // happening again in the next frame.
        if (countDown <= 0)
            OnBtnBack();
    }

    void OnBtnBack()
    {
        // Stops the clock when the button was pressed early; otherwise it would enter the state a
        // second time when it ran out.
        countDown = 0;
        Core.GameMachine.Enter(MedGameStateMachine.StateType.MedGameChooseTopicState, gameEndInfo);
    }
}

/// <summary>One of the players after a round.</summary>
public class CellMedMatcher : Behaviour
{
    public Label Rank, Nick, Title, Why;
    public Button Like;
    public Image Back;

    /// <summary>
    /// Kept in a field so that Awake adds a single handler and Show merely swaps the action;
    /// filling a cell again doesn't send a like twice.
    /// </summary>
    System.Action like;

    [Runtime] public int Seat;

    void Awake() => Like.OnClick.Add(() => like?.Invoke());

    public void Show(PlayerResultInfo result, string name, bool canLike, System.Action like)
    {
        (Seat, this.like) = (result.PlayerSeat, like);
        (Rank.Text, Nick.Text) = (result.MedianAnwerCount.ToString(), name);
        Back.Color = result.Winner ? Color.Parse("#FFE7A8") : Color.White;
        Like.SceneObject.SetActive(canLike);
    }

    public void SetLiked(bool isLiked)
    {
        // The reply may come after the cell is destroyed. A refused like leaves the button there
        // for another try.
        if (isLiked && this != null)
            Like.SceneObject.SetActive(false);
    }

    /// <summary>
    /// No tag means that the title is still being made: the title stays empty and the reason shows
    /// a loading text.
    /// </summary>
    public void ShowAITag(PlayerResultAITag tag) =>
        (Title.Text, Why.Text) = (tag?.TagContent ?? "", tag?.TagDescription ?? LanguageManager.Instance.GetStringForKey("kivshow_ingame_talking_ailoading"));
}
