/*
 * Runs the answering of a quiz: it shows the question, takes a number from an on-screen pad, then
 * shows answers, scores and who is ready to go on. ShowQuestion starts a turn and opens the pad
 * after a short time for reading; uploading or the end of the turn closes it again. The
 * TurnEndProcess methods are separate steps for a caller to run in turn, and the last one opens
 * the talk. Plates and players are paired by position in listName and ListPlayer, so both must
 * keep the same order.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Kivoro.Medgame.Protobuf.MedGameInfo;

namespace VoiceRooms;

/// <summary>Answering at a quiz without the real server. Answers are decimals with two places.</summary>
public class MedPlayingPanel : UIPanelViewRef<APP.MedPlayingPanelRef>
{
    const int CountDownLimit = 25, NextCountDownLimit = 60, Whole = 6, Places = 2, Hundredths = 100;
    const float ToRead = 2;
    /// <summary>
    /// Codes for keys that are not plain digits; 1 to 9 stand for themselves, so these values must
    /// stay clear of that range.
    /// </summary>
    const int Clear = 999, TwoZeros = 1000, Zero = 1001, Point = 1002, Delete = -1;

    List<MedNameBg> listName = [];
    int countDown, countDownNext;
    float duration;
    bool isFirstQuestion = true;
    string answerNum = "";
    Lifetime reading;

    static MedCore Core => MedCore.Instance;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.TxtAnswer.Text = "";
        // Codes are matched to buttons by their order among the children: the tenth button types
        // two zeros, the twelfth the point. Moving a button in the layout changes what it types.
        Wire(viewRef.GroupKey, [1, 2, 3, 4, 5, 6, 7, 8, 9, TwoZeros, Zero, Point]);
        Wire(viewRef.GroupKeySpecial, [Clear, Delete]);
        viewRef.ButtonUpload.OnClick.Add(OnButtonUpload);
        viewRef.ButtonNext.OnClick.Add(OnButtonNext);
        listName = viewRef.RootName.GetAllInChildren<MedNameBg>(true);
        this.Life.Hear<MedGameScore>(MsgType.MedTurnEnd, OnMedTurnEnd);
        this.Life.Hear<MedGameInfo>(MsgType.MedReadyList, OnUpdateReady);
        this.Life.Hear<MedGameInfo>(MsgType.MedDisconnectList, UpdateDisconnectList);
        this.Life.Hear<bool>(MsgType.MedShowPlayer, OnShowPlayer);
    }

    void Wire(SceneObject group, int[] codes)
    {
        foreach (var (key, code) in group.GetAllInChildren<Button>(true).Zip(codes))
            key.OnClick.Add(() => OnButtonKey(code));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args.Length > 0)
            answerNum = "";
    }

    /// <summary>Up to six places before the point and two behind it.</summary>
    public void OnButtonKey(int code)
    {
        // There is no last character to cut off, and the slice below would throw on an empty text.
        if (code == Delete && answerNum == "")
            return;
        string typed = code switch
        {
            Clear => "",
            TwoZeros => answerNum + "00",
            Zero => answerNum + "0",
            Delete => answerNum[..^1],
            Point => answerNum.Contains('.') ? answerNum : answerNum == "" ? "0." : answerNum + ".",
            _ => answerNum + code,
        };
        string[] parts = typed.Split('.');
        // Drops leading zeros but keeps one if nothing else is left: "07" becomes "7", "00"
        // becomes "0". A single "0" passes untouched.
        string whole = parts[0].Length > 1 && parts[0].TrimStart('0') is var trimmed ? trimmed == "" ? "0" : trimmed : parts[0];
        // Cut after the zeros are gone, so that they don't use up places: "0123456" keeps all of
        // its six digits, "1234567" loses the 7.
        whole = whole[..Math.Min(whole.Length, Whole)];
        // Places past the second are dropped, not rounded: "3.5" and the key for two zeros give
        // "3.500", kept as "3.50". A trailing point stays, so that typing can go on behind it.
        viewRef.TxtAnswer.Text = answerNum = parts.Length > 1 ? whole + "." + parts[1][..Math.Min(parts[1].Length, Places)] : whole;
    }

    /// <summary>
    /// Gives whole hundredths: "3.14" becomes 314 and "5." becomes 500. The largest text,
    /// 999999.99, gives 99999999 and fits an int. An empty text would throw, so callers check for
    /// it first.
    /// </summary>
    int Typed => (int)(decimal.Parse(answerNum, CultureInfo.InvariantCulture) * Hundredths);

    void OnButtonUpload()
    {
        if (answerNum == "")
            return;
        // Sent before EndUploadClear, which empties answerNum.
        Core.NetMgr.SendAnswer(Typed);
        EndUploadClear();
        MedCore.CurMap?.CamController.SetCameraState(MedCamController.CameraState.Default);
    }

    void EndUploadClear() => EndUpload(0, false);

    /// <summary>One's own answer moves to one's plate.</summary>
    void EndUpload(int score, bool showsOthers)
    {
        // Ends the wait begun in ShowQuestion, or the pad would open again after the turn is over.
        reading?.End();
        viewRef.PanelAnswerInput.SetActive(false);
        foreach (var (player, plate) in Core.CharacterMgr.ListPlayer.Zip(listName))
        {
            // After an upload answerNum is already empty, so the end of the turn leaves the answer
            // on the plate alone. A number typed but not uploaded is put there now.
            if (player.IsMe && answerNum != "")
                plate.ShowAnswer(new() { Uid = player.Uid, Score = score, CurAnswerScore = Typed }, false);
            plate.viewRef.GroupScore.SetActive(player.IsMe || showsOthers);
        }
        viewRef.TxtAnswer.Text = answerNum = "";
    }

    void Update()
    {
        // One timer serves both countdowns. They are lowered before they are shown, so 25 is
        // followed by 24 after a little more than a second; reaching 0 stops the text and triggers
        // nothing else.
        if ((duration += Time.Delta) <= 1)
            return;
        duration = 0;
        if (countDown > 0)
            viewRef.TxtCountDown.Text = $"   请在倒计时内答题！ （ {--countDown}s ）";
        if (countDownNext > 0)
            viewRef.TxtNextCountDown.Text = $"讨论环节  （ {--countDownNext}s )";
    }

    public void ShowQuestion(int turnId, string question)
    {
        viewRef.TxtNum.Text = turnId + "/10";
        viewRef.DigitDisplay.DisplayDigits(viewRef.TxtNum.Text);
        viewRef.TxtQuestion.Text = question;
        viewRef.PanelQuestion.SetActive(true);
        viewRef.GoCountDown.SetActive(true);
        viewRef.PanelAnswerInput.SetActive(false);
        // Instead puts this wait in the place of an earlier one, so a question that follows
        // quickly gets its full two seconds of reading.
        this.Life.Instead(ref reading).After(ToRead, () => viewRef.PanelAnswerInput.SetActive(true));
        viewRef.GroupNext.SetActive(false);
        viewRef.TxtCountDown.Text = (countDown = CountDownLimit).ToString();
        foreach (var (player, plate) in Core.CharacterMgr.ListPlayer.Zip(listName))
        {
            plate.SetData(player);
            plate.SetIsReady(false);
            plate.ShowQuestion();
        }
    }

    void OnMedTurnEnd(MedGameScore score)
    {
        viewRef.GoCountDown.SetActive(false);
        // The score comes from the user's own character, not from the message. Its fraction is cut
        // off, and a missing or unreadable one counts as 0.
        EndUpload(float.TryParse(Core.CharacterMgr.GetMe()?.Score, CultureInfo.InvariantCulture, out float mine) ? (int)mine : 0, true);
    }

    /// <summary>
    /// Finds a player's record by Uid, so the records may come in any order. A player without one
    /// keeps the plate as it was.
    /// </summary>
    void Each(IEnumerable<PlayerInfo> records, Action<MedNameBg, PlayerInfo> show)
    {
        foreach (var (player, plate) in Core.CharacterMgr.ListPlayer.Zip(listName))
            if (records.FirstOrDefault(one => one.Uid == player.Uid) is { } record)
                show(plate, record);
    }

    public void TurnEndProcessShowAllAnswer(MedGameScore score) => Each(score.GameInfo.PlayerInfo, static (plate, one) => plate.ShowAnswer(one, true));

    public async Task TurnEndProcessShowAddScore(MedGameScore score)
    {
        Each(score.GameInfo.PlayerInfo, static (plate, one) => plate.ShowMatchScore(one));
        // Holds the task back, so a caller that awaits it lets the scores be seen before the next
        // step.
        await this.Life.Wait(4200);
    }

    public void TurnEndProcessUpdateScore(MedGameScore score) => Each(score.GameInfo.PlayerInfo, static (plate, one) => plate.UpdateScoreAndMatch(one));

    public void TurnEndProcessEnd() => OnMedTalkState();

    /// <summary>People talk until all are ready.</summary>
    void OnMedTalkState()
    {
        // From here on OnUpdateReady takes the ready lists; those arriving before the first talk
        // are ignored.
        isFirstQuestion = false;
        viewRef.GroupNext.SetActive(true);
        viewRef.PanelQuestion.SetActive(true);
        viewRef.ButtonNext.SceneObject.SetActive(true);
        viewRef.ImageNextSelect.SetActive(false);
        viewRef.TxtNextCountDown.Text = (countDownNext = NextCountDownLimit).ToString();
        viewRef.TxtNextCount.Text = "0/0";
    }

    void OnButtonNext()
    {
        Core.ReqAnswer();
        viewRef.ImageNextSelect.SetActive(true);
    }

    void OnUpdateReady(MedGameInfo info)
    {
        if (isFirstQuestion)
            return;
        var (ready, alive) = (0, 0);
        Each(info.PlayerInfo, (plate, one) =>
        {
            plate.SetIsReady(one.IsReady == 1);
            ready += one.IsReady == 1 ? 1 : 0;
            // Those with a score above 0 make up the total, while ready counts whoever is ready:
            // with four scores above 0 and three players ready it reads "3/4".
            alive += one.Score > 0 ? 1 : 0;
        });
        viewRef.TxtNextCount.Text = $"{ready}/{alive}";
    }

    void UpdateDisconnectList(MedGameInfo info) => Each(info.PlayerInfo, static (plate, one) => plate.SetIsOffline(one.IsDisconnect));

    void OnShowPlayer(bool areShown)
    {
        // One's own plate is left out and keeps its state.
        foreach (var (player, plate) in Core.CharacterMgr.ListPlayer.Zip(listName).Where(static one => !one.First.IsMe))
            plate.SceneObject.SetActive(areShown);
    }

    public void UpdateMatchHeart(string uid1, string uid2)
    {
        foreach (var (player, plate) in Core.CharacterMgr.ListPlayer.Zip(listName).Where(one => one.First.Uid == uid1 || one.First.Uid == uid2))
            plate.OnShowMatchHeart();
    }
}
