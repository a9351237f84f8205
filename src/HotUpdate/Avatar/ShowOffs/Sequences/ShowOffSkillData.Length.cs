/*
 * Gives the seconds after which a phase ends, which Start hands to the timer. A planned length
 * from the configuration or switchTime comes first, and the timeline's own duration is used when
 * that isn't above 0. The base pose is stretched to whole rounds that cover the action over it,
 * and loopCount is written on the way.
 */
using System;

// How long a phase lasts.
public partial class ShowOffSkillData
{
    const float UnknownPreceding = 15, UnknownResident = 16, EnterOverlap = 0.2f;

    public float CalSequenceDuration() => CalSequenceDuration(Skills.FindSkillTimeByEqumented(nodeId));

    float CalSequenceDuration(SkillTimeline node)
    {
        float seconds = Planned();
        if (seconds > 0 || node == null)
            return seconds;
        // An Enter animation of 1.5 seconds counts as 1.3, so its phase ends before the animation
        // does.
        return node.GetDuration() - (type == SequenceSkillType.Enter ? EnterOverlap : 0);
    }

    float Planned()
    {
        var preceding = showOffSequence.GetSequenceSkillData(SequenceSkillType.Preceding);
        switch (type)
        {
            case SequenceSkillType.Preceding:
                return Known(preceding, UnknownPreceding);
            case SequenceSkillType.Resident:
            case SequenceSkillType.Prop when !showOffSequence.isPropMaskCheck:
                // Filled by ProcessShowOffMask, which must have run before.
                var main = showOffSequence.residentMaskData;
                if (!showOffSequence.isLoop && showOffSequence.audioSession == AudioSession.EchoRecord)
                    return GameUtility.GetAssetConfArtDuration(main.assetId, main.nodeId);
                return CoverPreceding(Known(main, UnknownResident), preceding, preceding?.assetId == main.assetId);
            default:
                return switchTime;
        }
    }

    /// <summary>Whole rounds of the base pose, as many as the action over it needs.</summary>
    float CoverPreceding(float round, ShowOffSkillData preceding, bool isSameAnimation)
    {
        loopCount = 1;
        int rounds = 1;
        // A round of 4 seconds under an action of 15 gives Ceiling(3.75), so 4 rounds and 16
        // seconds.
        if (preceding != null && Known(preceding, UnknownPreceding) is var over && over > round)
            rounds = loopCount = (int)MathF.Ceiling(over / round);
        // When both use the same asset the phase gets one more round, but loopCount isn't raised
        // with it.
        if (isSameAnimation)
            rounds = loopCount + 1;
        return showOffSequence.isARPlay ? round : round * rounds;
    }

    static float Known(ShowOffSkillData skill, float otherwise) =>
        GameUtility.GetAssetConfArtDuration(skill.assetId, skill.nodeId) is var seconds and > 0 ? seconds : otherwise;
}
