using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Brings animation to the bones: once a frame for all players, and at once for whoever needs to know where things are.
/// </summary>
public static class Posing
{
    static readonly List<PoseBuffer> waiting = [];
    static readonly List<AnimationPlayer> players = [];

    static Posing() => Loop.Add(FramePhase.Pose, Frame);

    internal static void Wait(PoseBuffer pose) => waiting.Add(pose);

    internal static void Join(AnimationPlayer player)
    {
        int at = players.Count;
        while (at > 0 && players[at - 1].Rank > player.Rank)
            at--;
        players.Insert(at, player);
    }

    internal static void Leave(AnimationPlayer player) => players.Remove(player);

    static void Frame()
    {
        for (int i = 0; i < players.Count; i++)
        {
            var player = players[i];
            try
            {
                player.Frame(Time.Delta);
            }
            catch (Exception e)
            {
                Log.Exception(e, player.Name);
            }
            // An event may have taken players away.
            if (i < players.Count && players[i] != player)
                i--;
        }
        Apply();
    }

    /// <summary>Writes what has changed since the last time. Rays, pictures on demand and baking do it themselves.</summary>
    public static void Apply()
    {
        for (int i = 0; i < waiting.Count; i++)
        {
            try
            {
                waiting[i].Compose();
            }
            catch (Exception e)
            {
                Log.Exception(e, "animation");
            }
        }
        waiting.Clear();
    }
}
