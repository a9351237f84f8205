/*
 * Adds a photo board's own parameters and scene tag to DT_PhotoProp, which loads the model and the
 * picture. PhotoBoardParams has to be set before the model has loaded, because Link and the
 * picture setup read it then.
 */
using System;

public enum DT_PhotoBoardType { Pos, Rotation }

public class DT_PhotoBoard(int skinId, string assetId) : DT_PhotoProp(skinId, assetId)
{
    public CM_PhotoBoard com => (CM_PhotoBoard)Component;
    public PhotoParams PhotoBoardParams { get; set; }

    protected override PhotoParams Params => PhotoBoardParams;
    protected override float CacheTime => com.skinCachTime;

    protected override void Link(SceneObject handle)
    {
        var tag = handle.GetOrAdd<PhotoBoard>();
        (tag.DtPhotoBoard, tag.PhotoBoardParams) = (this, PhotoBoardParams);
    }
}

public class CM_PhotoBoard : CM_FixedThing<DT_PhotoBoard>
{
    public float skinCachTime { get; set; } = 10;

    /// <summary>The avatar carries the board from now on.</summary>
    public void PlayAni(ET_Avatar etAvatar, ET_PhotoBoard et, Action completeCallback)
    {
        if (et == null || string.IsNullOrEmpty(data.assetId))
            return;
        // The true keeps the board's place in the world, so it does not jump when its parent
        // changes.
        et.Transform.SetParent(etAvatar.Transform, true);
        et.PlayWith(etAvatar, completeCallback);
    }
}
