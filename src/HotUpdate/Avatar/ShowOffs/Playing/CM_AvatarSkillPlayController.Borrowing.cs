using System.Collections.Generic;
using System.Linq;

// Avatars that act together use what one of them has loaded. Its own animations wait meanwhile.
public partial class CM_AvatarSkillPlayController
{
    System.Collections.Generic.OrderedDictionary<string, DT_SkillAnimGroupAbs> ownGroups;

    internal void Borrow(CM_AvatarSkillPlayController lead)
    {
        if (data.skillAnimGroup == lead.data.skillAnimGroup)
            return;
        ownGroups ??= data.skillAnimGroup;
        ReplaceSkillGroup(lead.data.skillAnimGroup);
    }

    internal void GiveBack()
    {
        if (ownGroups == null)
            return;
        foreach (var graph in skillGraphs.Except(ownGroups.Values.SelectMany(g => g.skillGraphGroup.skillGraphs.Values)).ToArray())
            RemoveGraph(graph, graph.skillTimelines.Values.All(n => n.skill != null));
        ReplaceSkillGroup(ownGroups);
        ownGroups = null;
    }
}
