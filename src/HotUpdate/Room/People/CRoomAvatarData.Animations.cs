/*
 * Reads and edits the two maps of an avatar's record that hold its expressions and its poses.
 * Without Info the changes do nothing, and the maps are made when first needed. The "first"
 * getters give the entry that CPersistentAnim and CPoseAnim compare with what they play. Only data
 * changes here; starting and stopping the animation is up to those components.
 */
using System.Collections.Generic;

// What it plays by itself, by asset id: expressions that go on, and poses.
public partial class CRoomAvatarData
{
    /// <summary>
    /// An asset that is already listed gets a new entry with the new index; other assets stay.
    /// </summary>
    public void StartPersistentAnim(string assetId, int animIndex)
    {
        if (!string.IsNullOrEmpty(assetId) && Info != null)
            (Info.PersistentAnimation ??= [])[assetId] = new() { anim_index = animIndex };
    }

    public void StartPoseAnim(string assetId, int animIndex)
    {
        // Earlier poses stay in the map too, and the first getter may go on answering with one of
        // them. Who wants only this pose has to remove the others.
        if (!string.IsNullOrEmpty(assetId) && Info != null)
            (Info.PoseAnimation ??= [])[assetId] = new() { anim_index = animIndex };
    }

    public void StopPersistentAnim(string assetId)
    {
        // Logged only when there is a map without this asset. With no map at all the comparison is
        // null == false, which is not true.
        if (!string.IsNullOrEmpty(assetId) && Info?.PersistentAnimation?.Remove(assetId) == false)
            YLog.Debug("the asset with ID " + assetId + " is not contained in the persistent anim, it may have already been removed");
    }

    public void StopPoseAnim(string assetId)
    {
        if (!string.IsNullOrEmpty(assetId) && Info?.PoseAnimation?.Remove(assetId) == false)
            YLog.Error("error ,do not contains assetId" + assetId + "in pose anim");
    }

    /// <summary>
    /// An index for an asset that isn't listed is dropped; no entry is made for it.
    /// </summary>
    public void SetPersistentAnimIndex(string assetId, int index)
    {
        if (assetId != null && Info?.PersistentAnimation?.GetValueOrDefault(assetId) is { } played)
            played.anim_index = index;
    }

    public void SetPoseAnimIndex(string assetId, int index)
    {
        if (assetId != null && Info?.PoseAnimation?.GetValueOrDefault(assetId) is { } played)
            played.anim_index = index;
    }

    public void SetPoseAnimIndex(int index)
    {
        if (GetFirstPoseAnimationParam(out _) is { } played)
            played.anim_index = index;
    }

    /// <summary>
    /// This is the record's own map, not a copy, and null if none was made: ClearPersistentAnim
    /// empties it for whoever kept it.
    /// </summary>
    public Dictionary<string, PersistentAnimationParam> GetPersistentAnim() => Info?.PersistentAnimation;
    public Dictionary<string, PoseAnimationParam> GetPoseAnimation() => Info?.PoseAnimation;
    public void ClearPersistentAnim() => Info?.PersistentAnimation?.Clear();
    public void ClearPoseAnim() => Info?.PoseAnimation?.Clear();

    /// <summary>
    /// Takes the given map as it is, null included, and shares it with the caller from then on.
    /// </summary>
    public void RestorePersistent(Dictionary<string, PersistentAnimationParam> saved)
    {
        if (Info != null)
            Info.PersistentAnimation = saved;
    }

    public void RestorePose(Dictionary<string, PoseAnimationParam> saved)
    {
        if (Info != null)
            Info.PoseAnimation = saved;
    }

    public string GetFirstEmoteByParam() => FirstOf(Info?.PersistentAnimation).Key;
    /// <summary>
    /// 0 means either the first animation or no expression at all; only the key tells them apart.
    /// </summary>
    public int GetFirstEmoteValueByParam() => FirstOf(Info?.PersistentAnimation).Value?.anim_index ?? 0;

    public PoseAnimationParam GetFirstPoseAnimationParam(out string assetId)
    {
        var first = FirstOf(Info?.PoseAnimation);
        // Without a pose the id is empty and the result null, so callers test the result.
        assetId = first.Key ?? "";
        return first.Value;
    }
}
