/*
 * Fills in the plate that tells a person's name, picture and online state, and whether the
 * operation icon is shown.
 */
using Extension;

/// <summary>Who somebody is, below their feet.</summary>
public class AvatarNameItem : UIPanelViewRef<APP.AvatarNameItemRef>
{
    public RectTransform rectTransform => (RectTransform)Transform;

    public void Init(string nickName, string profile, string onlineText, bool online, bool operation)
    {
        viewRef.TxtName.Text = nickName;
        viewRef.OnlineState.text = onlineText ?? "";
        _ = viewRef.ImgProfile.LoadImageFromUrlAsync(profile);
        viewRef.ImgOnline.SceneObject.SetActive(online);
        viewRef.OnlineState.SceneObject.SetActive(online);
        viewRef.ImgOperationIcon.SceneObject.SetActive(operation);
        // Comes last, because the sizes depend on the texts and on which parts are switched on;
        // the picture may still be loading.
        foreach (var fitter in GetAllInChildren<ContentSizeFitter>())
            Layout.Rebuild((RectTransform)fitter.Transform);
    }
}
