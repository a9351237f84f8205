/*
 * Pairs the renderers of a model with their coarser siblings by name, and can force one of the two
 * levels to show. GetLodMap does the collecting, and both GetLodRender and ForceShowLod start from
 * its two results: the coarse renderers, and all renderers grouped by name. FineOf then finds the
 * partners of a coarse one in those groups.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>For models whose coarser parts are siblings named "..._LOD1".</summary>
public static class LODUtil
{
    const string Coarse = "_LOD1";

    public static (List<Renderer>, Dictionary<string, List<Renderer>>) GetLodMap(Transform root)
    {
        List<Renderer> coarse = [.. root.SceneObject.GetAllInChildren<MeshRenderer>(true), .. root.SceneObject.GetAllInChildren<SkinnedRenderer>(true)];
        var byName = new Dictionary<string, List<Renderer>>();
        // Goes backwards because RemoveAt shifts only entries that were already visited. The
        // groups keep what is removed here, so fine parts can still be found.
        for (int i = coarse.Count - 1; i >= 0; i--)
        {
            string name = coarse[i].Name;
            if (!byName.TryGetValue(name, out var alike))
                byName.Add(name, alike = []);
            alike.Add(coarse[i]);
            if (name.EndsWith(Coarse))
                continue;
            coarse.RemoveAt(i);
            if (name.EndsWith("_LOD"))
                YLog.Error(name + " is invalid!");
        }
        return (coarse, byName);
    }

    /// <summary>Two lists of one length: the fine part of each pair, and the coarse one.</summary>
    public static (List<Renderer>, List<Renderer>) GetLodRender(Transform root)
    {
        var (coarse, byName) = GetLodMap(root);
        // A coarse part with two fine siblings of one name gives two pairs, so equal indexes in
        // both lists belong together.
        var pairs = coarse.SelectMany(c => FineOf(c, byName).Select(f => (f, c))).ToArray();
        return ([.. pairs.Select(p => p.f)], [.. pairs.Select(p => p.c)]);
    }

    /// <summary>
    /// One name may occur in several branches, so the parent decides. An unknown name gives no
    /// partners.
    /// </summary>
    static IEnumerable<Renderer> FineOf(Renderer coarse, Dictionary<string, List<Renderer>> byName) =>
        byName.GetValueOrDefault(FineName(coarse), []).Where(f => f.Transform.Parent == coarse.Transform.Parent);

    /// <summary>
    /// "Hat_LOD1" gives "Hat". The name must contain the suffix, or the range throws.
    /// </summary>
    static string FineName(Renderer coarse) => coarse.Name[..coarse.Name.IndexOf(Coarse, System.StringComparison.Ordinal)];

    public static void ForceShowLod(Transform root, int level)
    {
        if (level is not (0 or 1))
        {
            YLog.Error($"ForceShowLod lod : {level} is Unknown!");
            return;
        }
        var (coarse, byName) = GetLodMap(root);
        foreach (var part in coarse)
        {
            if (level == 0)
            {
                part.SceneObject.SetActive(false);
                continue;
            }
            if (!byName.ContainsKey(FineName(part)))
                YLog.Error(part.Name + " lod0 obj is missing!");
            foreach (var fine in FineOf(part, byName))
            {
                part.SceneObject.SetActive(true);
                fine.SceneObject.SetActive(false);
            }
        }
    }
}
