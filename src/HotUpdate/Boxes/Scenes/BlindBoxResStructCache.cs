/*
 * Walks the tree below a root at construction and files each child under the keywords its name
 * contains, so that later lookups need no search.
 */
using System.Collections.Generic;

/// <summary>The parts of a box by words in their names.</summary>
public class BlindBoxResStructCache
{
    readonly Dictionary<string, List<Transform>> keywordLookup = [];

    public BlindBoxResStructCache(Transform root, IEnumerable<string> keywords)
    {
        // The walk adds to these lists without checking, so they must exist before it. A keyword
        // without a match keeps an empty list; Get gives null for one that was not passed in.
        foreach (string keyword in keywords)
            keywordLookup[keyword] = [];
        CacheKeywordsRecursive(root, keywords);
    }

    public void CacheKeywordsRecursive(Transform current, IEnumerable<string> keywords)
    {
        for (int i = 0; i < current.ChildCount; i++)
        {
            var child = current.GetChild(i);
            // A child is filed before its own children and its later siblings, which decides what
            // First returns.
            foreach (string keyword in keywords)
                if (child.SceneObject.Name.Contains(keyword))
                    keywordLookup[keyword].Add(child);
            CacheKeywordsRecursive(child, keywords);
        }
    }

    public List<Transform> Get(string keyword) => keywordLookup.GetValueOrDefault(keyword);

    /// <summary>Null when there is none.</summary>
    public Transform First(string keyword) => Get(keyword) is [var first, ..] ? first : null;
}
