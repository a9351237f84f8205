/*
 * One cell of the action list: shows an action's name and picture, and on a tap broadcasts the
 * action, or a notice if this client doesn't support it. CommonIMActionPanel fills cells through
 * Init and hears the broadcast.
 */
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Something that the user's avatar can do.</summary>
public class CommonActionItem : UIItemViewRef<APP.CommonActionItemRef>
{
    [Runtime] AssetData data;
    WebPicture picture;

    public override void Awake()
    {
        base.Awake();
        viewRef.Button.OnClick.Add(OnBtnClick);
    }

    /// <summary>
    /// Cells may be filled again with another action, so the picture loader is kept and the icon
    /// stays hidden until the new picture is there. Null leaves the cell as it was.
    /// </summary>
    public void Init(AssetData shown, int index)
    {
        if (shown == null)
            return;
        data = shown;
        viewRef.Icon.SceneObject.SetActive(false);
        viewRef.Name.Text = data.show_name;
        picture ??= new(viewRef.Icon);
        picture.Show(GlobalNet.imageDomain, data.thumbPath, () => viewRef.Icon.SceneObject.SetActive(true));
        viewRef.UnSupport.SetActive(!data.GetIsSupport(UIType.CommonIMActionPanel));
    }

    void OnDestroy() => picture?.Dispose();

    void OnBtnClick()
    {
        // Asks the same question as the mark set in Init, so a cell marked as unsupported never
        // broadcasts.
        if (data.GetIsSupport(UIType.CommonIMActionPanel))
            Messenger.Broadcast(MsgType.CommonActionItemClick, data);
        else
            UIManager.Instance.ShowMessage(LanguageManager.Instance.GetStringForKey("mine_ootd_cloth_toast_update"));
    }
}
