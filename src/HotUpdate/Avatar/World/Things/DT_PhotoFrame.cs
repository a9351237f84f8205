/*
 * Adds a photo frame's own parameters and scene tag to DT_PhotoProp, which loads the model and the
 * picture. PhotoFrameParams is read by Link and the picture setup once the model is there, so it
 * has to be set earlier.
 */
using System;

public enum DT_PhotoFrameType { Pos, Rotation }

public class DT_PhotoFrame(int skinId, string assetId) : DT_PhotoProp(skinId, assetId)
{
    public CM_PhotoFrame com => (CM_PhotoFrame)Component;
    public PhotoParams PhotoFrameParams { get; set; }

    protected override PhotoParams Params => PhotoFrameParams;
    protected override float CacheTime => com.skinCachTime;

    protected override void Link(SceneObject handle)
    {
        var tag = handle.GetOrAdd<PhotoFrame>();
        (tag.DTPhotoFrame, tag.PhotoFrameParams) = (this, PhotoFrameParams);
    }

    /// <summary>
    /// Plays with the frame where it stands: unlike CM_PhotoFrame.PlayAni it leaves the parent
    /// alone, and it checks the asset id of the frame passed in, not its own.
    /// </summary>
    public void PlayAni(ET_Avatar avatar, ET_PhotoFrame furniture, Action completeCallback)
    {
        if (furniture != null && !string.IsNullOrEmpty(furniture.AnimatedData.assetId))
            furniture.PlayWith(avatar, completeCallback);
    }
}

public class CM_PhotoFrame : CM_FixedThing<DT_PhotoFrame>
{
    public float skinCachTime { get; set; } = 10;

    /// <summary>The avatar carries the frame from now on.</summary>
    public void PlayAni(ET_Avatar etAvatar, ET_PhotoFrame et, Action completeCallback)
    {
        if (et == null || string.IsNullOrEmpty(data.assetId))
            return;
        et.Transform.SetParent(etAvatar.Transform, true);
        et.PlayWith(etAvatar, completeCallback);
    }
}
