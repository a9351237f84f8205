/*
 * Fills the parameters tag1 to tag3 of a tracking builder from a list of tags; a shorter or
 * missing list leaves null for the rest.
 */
using System.Collections.Generic;
using System.Linq;
using static BusinessTrackHelper;

static class SquareTrackTags
{
    const int Most = 3;

    /// <summary>The user's own tags are those they have now.</summary>
    public static Builder SetTags(this Builder builder, string userId, List<string> tags)
    {
        if (DataManager.IsMe(userId))
            tags = DataManager.GetMyModel().GetTagNames();
        for (int i = 0; i < Most; i++)
            builder.SetParam($"tag{i + 1}", tags?.ElementAtOrDefault(i));
        return builder;
    }
}
