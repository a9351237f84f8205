/*
 * Holds the first animation of an action's list and answers questions about it: whether it may
 * walk, how long it lasts and which way it faces. The constructor picks it once; the getters then
 * look up config data by its asset and node id. When the list is null or empty, an error is
 * logged, the animation stays null and the getters work with null ids.
 */
using System.Numerics;
using App.Data.Models;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>The main animation of a post on a square.</summary>
public class AvatarShowOffAnim
{
    const int Walkable = 1;

    readonly AnimIdsInfo main;
    readonly bool isMoveable;

    public AvatarShowOffAnim(AIMatchResult_Action action, ShowData showData)
    {
        (Action, ShowData) = (action, showData);
        if (action.GetActionList(null) is not [var first, ..])
        {
            YLog.Error("ShowOff info error :" + Json.Write(action));
            return;
        }
        main = first;
        isMoveable = SkillGraphUtility.AnimDressupSlots.TryGetActiveStateNodeData(first.NodeId, out var row) && row.Walkable == Walkable;
    }

    public AIMatchResult_Action Action { get; }
    public ShowData ShowData { get; }

    public bool GetShowOffMoveable() => isMoveable;

    /// <summary>-1 when nobody knows.</summary>
    public float GetShowOffDuration() => GameUtility.GetAssetConfArtDuration(main?.AssetId, main?.NodeId);

    public Quaternion GetShowOffDefaultDirection(bool isIdea, Quaternion source)
    {
        var euler = Angles.FromRotation(source);
        // The helper compares plain differences, so the angles must be on the 0 to 360 scale: with
        // 90 and 270 to choose from, a Y of -90 would pick 90, while as 270 it picks 270.
        euler = new(Positive(euler.X), Positive(euler.Y), Positive(euler.Z));
        return Angles.ToRotation(ShowOffPlayHelper.GetAnimDefaultDirection(main?.AssetId, main?.NodeId, isIdea, euler));
    }

    static float Positive(float degrees) => degrees < 0 ? degrees + 360 : degrees;

    public Quaternion GetShowOffAnimRotationY() =>
        AssetConfig<AssetConfArtItem>.Get(main?.AssetId)?.State is { } state ? Angles.ToRotation(0, state.RotationY, 0) : Quaternion.Identity;
}
