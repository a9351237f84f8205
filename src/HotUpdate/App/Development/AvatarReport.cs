/*
 * Writes a line of text for each avatar in the scene. OfAll reaches them through the owner of each
 * EntityDestroyChecker and leaves out owners that are no ET_Avatar. Of then gathers dressing,
 * playing skills and active sequence skills into one line.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>What avatars are doing. One that stands still for no reason says here what it waits for.</summary>
public static class AvatarReport
{
    public static IEnumerable<string> OfAll() => Scene.FindAll<EntityDestroyChecker>().Select(c => c.owner).OfType<ET_Avatar>().Select(Of);

    public static string Of(ET_Avatar avatar)
    {
        var skills = avatar.GetCom<CM_AvatarSkillPlayController>()?.GetAllSkillGraph() ?? [];
        var post = avatar.GetCom<CM_AvatarSequenceSkillPlayController>()?.GetSkillDataList() ?? [];
        string[] parts =
        [
            avatar.IsSkinComplete() ? null : "is being dressed",
            .. skills.Where(g => g.GetCurPlayNode() != null).Select(Of),
            .. post.Where(s => s.isActive).Select(s => $"{s.type} for {s.invokeTimeData.duration - s.invokeTimeData.curTime:0} s"),
        ];
        // The nulls go first, so that an avatar with nothing to report is left empty and gets
        // "does nothing".
        var said = parts.Where(p => p != null).DefaultIfEmpty("does nothing");
        return $"{avatar.data.name}: {string.Join(", ", said)}";
    }

    /// <summary>
    /// Needs a graph with a current node; the caller filters out the others.
    /// </summary>
    static string Of(SkillGraph graph)
    {
        var skill = graph.GetCurPlayNode().skill;
        return $"{graph.GetCurPlayNode().timelineName} {skill.RunningTime:0.0}/{skill.duration:0.0} on {graph.Layer}";
    }
}
