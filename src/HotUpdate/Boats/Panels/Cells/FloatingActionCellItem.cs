using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>What somebody has done, as its picture.</summary>
public class FloatingActionCellItem : UIItemViewRef<APP.FloatingActionCellItemRef>
{
    WebPicture icon;

    public void SetData(FloatingChatModel message)
    {
        viewRef.HLayoutGroup.Alignment = message.IsMe ? ChildAlignment.MiddleRight : ChildAlignment.MiddleLeft;
        icon ??= new(viewRef.ImgContent);
        icon.Show(GlobalNet.imageDomain, message.Content.ActionIcon);
    }

    void OnDestroy() => icon?.Dispose();
}
