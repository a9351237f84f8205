/*
 * Shows a player's answer, points and matches on their plate. Every change of the answer area goes
 * through Show, which picks one of three looks: the number, no answer, or out. ShowMatchScore and
 * UpdateScoreAndMatch pass on the text already in TxtCurScore, so the answer that ShowAnswer wrote
 * stays until ShowQuestion empties it.
 */
using System.Globalization;
using Kivoro.Medgame.Protobuf.MedGameInfo;

namespace VoiceRooms;

// Points and answers on the plates: only a quiz without the real server has them.
public partial class MedNameBg
{
    /// <summary>
    /// Marks a missing value, both in Score and in CurAnswerScore.
    /// </summary>
    const int None = -1;

    public string GetUid() => uid;

    public void ShowQuestion() => Show("", false, false);

    public void SetIsReady(bool isReady) => viewRef.ImageSelect.SetActive(isReady);

    public void SetIsOffline(bool isOffline) => viewRef.IconOffline.SetActive(isOffline);

    /// <summary>Whoever had nothing left before, and hasn't won anything.</summary>
    public static bool IsOut(PlayerInfo playerInfo) =>
        (float.TryParse(MedCore.CurCharacterMgr.GetPlayerFromUid(playerInfo.Uid)?.Score, CultureInfo.InvariantCulture, out float score) ? score : 0) <= 0 && playerInfo.Score < 1;

    public static bool IsAnswerNull(PlayerInfo playerInfo) => playerInfo.Score == None;

    void Show(string answer, bool isNull, bool isOut)
    {
        viewRef.GroupScore.SetActive(true);
        // A Score of -1 is also below 1, so somebody can be both without answer and out; here out
        // wins.
        viewRef.GoNull.SetActive(isNull && !isOut);
        viewRef.GoOut.SetActive(isOut);
        viewRef.TxtCurScore.SceneObject.SetActive(!isNull && !isOut);
        viewRef.TxtCurScore.Text = answer;
    }

    public void ShowAnswer(PlayerInfo playerInfo, bool needJudgeMe)
    {
        SetIsReady(false);
        // IsOut takes the earlier score from the character, and 0 if it is unknown or unreadable.
        // Earlier 0 and now 0 is out; earlier 0 and now 5 isn't, nor is earlier 20 and now 0.
        bool isNull = IsAnswerNull(playerInfo) || playerInfo.CurAnswerScore == None, isOut = IsOut(playerInfo);
        // The answer comes in hundredths: 1250 becomes "12.5" and 1200 becomes "12". For a missing
        // one the text is meaningless, but Show hides it.
        Show((playerInfo.CurAnswerScore / 100m).ToString("0.##", CultureInfo.InvariantCulture), isNull, isOut);
        // With needJudgeMe one's own answer appears without the jump.
        if (!isNull && !isOut && !(needJudgeMe && DataManager.IsMe(playerInfo.Uid)))
            Pop(viewRef.TxtCurScore.SceneObject);
    }

    public void OnShowMatchHeart() => PopOnce(viewRef.GoHeart.Get<Image>());

    public void ShowMatchScore(PlayerInfo playerInfo)
    {
        Show(viewRef.TxtCurScore.Text, IsAnswerNull(playerInfo), IsOut(playerInfo));
        bool hasChanged = playerInfo.CurAddScore != 0 && !IsOut(playerInfo) && !IsAnswerNull(playerInfo);
        viewRef.TxtAddScore.SceneObject.SetActive(hasChanged);
        // 5 reads "+5" and -5 reads "-5"; a zero is written too but stays hidden.
        viewRef.TxtAddScore.Text = playerInfo.CurAddScore.ToString("+0;-0", CultureInfo.InvariantCulture);
        if (!hasChanged)
            return;
        viewRef.GoHeart.SetActive(false);
        PopOnce(viewRef.TxtAddScore);
    }

    public void UpdateScoreAndMatch(PlayerInfo playerInfo)
    {
        viewRef.TxtAddScore.SceneObject.SetActive(false);
        viewRef.GoHeart.SetActive(false);
        viewRef.TxtScore.Text = playerInfo.Score.ToString();
        // Unlike in the other calls, a missing score takes precedence over being out here.
        Show(viewRef.TxtCurScore.Text, IsAnswerNull(playerInfo), IsOut(playerInfo) && !IsAnswerNull(playerInfo));
        if (!IsAnswerNull(playerInfo))
            viewRef.TxtHeart.Text = playerInfo.PlayerMatchCount.ToString();
    }

    /// <summary>
    /// Waits 0.5 s at size zero, grows to 3 and falls back to 1, 1.1 s in all. The sequence is
    /// returned so that a caller can append to it.
    /// </summary>
    static Sequence Pop(SceneObject what)
    {
        what.SetActive(true);
        Tween.KillAll(what);
        what.Transform.LocalScale = default;
        var popping = new Sequence().AppendInterval(0.5f).Append(what.Transform.TweenScale(3, 0.3f)).Append(what.Transform.TweenScale(1, 0.3f).SetEase(Ease.OutBack));
        popping.SetTarget(what);
        return popping;
    }

    /// <summary>It goes again by itself.</summary>
    static void PopOnce(Graphic what)
    {
        // The last run left the alpha at 0. After the jump it stays for 2 s and fades in 0.15 s,
        // though its object remains active.
        what.Color = what.Color.WithAlpha(1);
        Pop(what.SceneObject).AppendInterval(2).Append(what.TweenAlpha(0, 0.15f));
    }
}
