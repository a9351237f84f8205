/*
 * Shows likes and dislikes on the players' panels, and the effects that go with them.
 * LikeOrTrample takes running counts by seat, while LikeOrTrampleReconnection rebuilds the same
 * display from lists of uids. PlayEffect is the common way to start an effect, and the last two
 * methods clear panels and hearts.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Show = Kivoro.Kivshow.Protobuf;

namespace VoiceRooms;

// What people think of each other's answers.
public partial class MedCore
{
    /// <param name="seconds">Below 0 it stays until it is handed back.</param>
    /// <param name="parent">The stage without one.</param>
    public void PlayEffect(string key, Vector3 place, float seconds, Transform parent = null, float scale = 1, Action<SceneObject> loaded = null)
    {
        // A key without a path, or a Life that has ended, starts nothing, and loaded isn't passed
        // on either.
        if (DataMgr.GetAssetPathByKey(key) is { Length: > 0 } path && !Life.HasEnded)
            MedEffectManager.Instance.PlayEffectSetScale(key, path, place, default, new(scale), parent, seconds, loaded);
    }

    public void LikeOrTrample(Show.IMTurnPlayerLikeDisLike.Message obj)
    {
        // Nobody is counted as judging themselves: among five players, four likes are all there
        // can be.
        int others = CharacterMgr.ListPlayer.Count - 1;
        foreach (var player in CharacterMgr.ListPlayer)
        {
            bool isJudged = obj.BeLikeCount.ContainsKey(player.SeatIndex) || obj.BeDisLikeCount.ContainsKey(player.SeatIndex);
            if (!isJudged || Answers.GetEvaluationPanelById(player.SeatIndex) is not { } panel)
                continue;
            // A seat missing from the map leaves the count at 0, and the comparisons below use it
            // as it is.
            if (obj.BeLikeCount.TryGetValue(player.SeatIndex, out int likes) && likes > 0)
                panel.ThumbCount(likes, true);
            if (obj.BeDisLikeCount.TryGetValue(player.SeatIndex, out int dislikes) && dislikes > 0)
                panel.ThumbCount(dislikes, false);
            // The flag keeps the effect from starting again when a later message brings the full
            // count once more.
            if (likes >= others && !player.m_allZang)
            {
                player.m_allZang = true;
                PlayEffect("vfx_valuation_up02", player.Avatar.Transform.Position, 3);
            }
            if (dislikes >= others && !player.m_allcai)
            {
                player.m_allcai = true;
                PlayEffect("vfx_valuation_down02", player.Avatar.Transform.Position, 3);
            }
        }
    }

    /// <summary>As it stood before one came back.</summary>
    void LikeOrTrampleReconnection(IEnumerable<TurnPlayerLikeInfo> l_turnLikeInfo)
    {
        foreach (var info in l_turnLikeInfo)
        {
            if (CharacterMgr.GetPlayerFromUid(info.PlayerUid) is not { } player || Answers.GetEvaluationPanelById(player.SeatIndex) is not { } panel)
                continue;
            if (info.LikeUids.Count > 0)
                panel.ThumbCount(info.LikeUids.Count, true);
            if (info.DisLikeUids.Count > 0)
                panel.ThumbCount(info.DisLikeUids.Count, false);
            // If my uid is in either list, my judgement has been given and the panel is switched
            // off.
            if (info.LikeUids.Concat(info.DisLikeUids).Any(DataManager.IsMe))
                panel.SetEnable(false);
        }
    }

    public void ResetEvaluationPanel()
    {
        Answers.ResetPanels();
        Answers.HideAll();
    }

    public void RemoveAllHePaiHearts()
    {
        foreach (var player in CharacterMgr.ListPlayer)
            ShowHearts(player, 0);
    }
}
