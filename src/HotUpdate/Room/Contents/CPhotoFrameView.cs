/*
 * Publishes a given picture through CPictureView and reports only whether that worked, without the
 * audit id.
 */
using System;

/// <summary>A frame or a poster.</summary>
public class CPhotoFrameView(string uid) : CPictureView(uid)
{
    /// <summary>
    /// True also while a picture is still loading.
    /// </summary>
    public bool IsUsingDefaultImage() => GetRemoteImageTexture() == null;

    public void PublishContent(string path, bool isPure = false, Action<bool> onFinish = null) => Publish(path, (isDone, _) => onFinish?.Invoke(isDone), isPure);
}
