/*
 * Describes what an avatar is doing, through a StatusConf with a default flag and a post, and can
 * compare and copy it. AvatarInfo holds a StatusInfo and clones it along with itself.
 */
namespace App.Data.Models;

public enum AvatarStatusType { NotSet, Normal, StrawMan, SuperKiv }

public class StatusConf : DataCloneable
{
    /// <summary>1 for the status of someone who set none.</summary>
    public int isDefault;
    /// <summary>
    /// Never null at the start, which Clone relies on when it copies into the post of a new
    /// StatusConf.
    /// </summary>
    public PostModelProxy post = new();
}

/// <summary>What a user's avatar is doing.</summary>
public class StatusInfo : DataCloneable
{
    public StatusConf statusConf;

    /// <summary>
    /// Needs a statusConf, and throws without one. It yields just NotSet or Normal.
    /// </summary>
    public AvatarStatusType GetStatusType() => statusConf.isDefault == 1 ? AvatarStatusType.NotSet : AvatarStatusType.Normal;

    /// <summary>A status without animations equals one with any.</summary>
    public bool IsEqualsToOther(StatusInfo other, bool ignoreFromType)
    {
        // Without a statusConf on either side the answer is false, even when both lack it.
        if (other?.statusConf == null || statusConf == null || other.statusConf.isDefault != statusConf.isDefault)
            return false;
        PostModelProxy mine = statusConf.post, others = other.statusConf.post;
        // Asks whether this side's AnimGroup is null, not the other's, so swapping the two can
        // change the answer.
        return mine.IsCustom == others.IsCustom
            && (mine.AnimGroup == null || mine.AnimGroup.AllEquals(others.AnimGroup))
            && (ignoreFromType || mine.FromType == others.FromType);
    }

    public override object Clone()
    {
        var copy = (StatusInfo)base.Clone();
        if (statusConf == null)
            return copy;
        // The copy gets its own StatusConf and post, so changing them leaves this one alone. A
        // field added to StatusConf must be copied here too.
        copy.statusConf = new StatusConf { isDefault = statusConf.isDefault };
        copy.statusConf.post.CopyFrom(statusConf.post);
        return copy;
    }
}
