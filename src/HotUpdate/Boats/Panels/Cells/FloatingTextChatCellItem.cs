using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>One line of the talk: one's own on the right, the other's on the left.</summary>
public class FloatingTextChatCellItem : UIItemViewRef<APP.FloatingTextChatCellItemRef>
{
    static readonly Color mine = Color.Parse("#F2776BF0"), theirs = Color.Parse("#FFFFFFEB"), ink = Color.Parse("#3B2A3A");

    public void SetData(FloatingChatModel message)
    {
        bool isMe = message.IsMe;
        viewRef.VLayoutGroup.Alignment = isMe ? ChildAlignment.MiddleRight : ChildAlignment.MiddleLeft;
        viewRef.ImgBG.Color = isMe ? mine : theirs;
        viewRef.TxtMessage.Color = isMe ? Color.White : ink;
        viewRef.TxtMessage.Text = message.Content.MessageContent?.Trim() ?? "";
        viewRef.TxtBox.UpdateTextBoxSize();
        Layout.Rebuild((RectTransform)Transform);
    }
}

/// <summary>What nobody has said: whom one talks to, and what has happened.</summary>
public class FloatingNoteCellItem : UIItemViewRef<APP.FloatingNoteCellItemRef>
{
    public void SetData(string text)
    {
        viewRef.TxtBox.text = text;
        viewRef.TxtBox.UpdateTextBoxSize();
        Layout.Rebuild((RectTransform)Transform);
    }
}
