namespace App.Common.Avatar.Controller
{
    /// <summary>Who an avatar's plates belong to, and who hears their taps.</summary>
    public interface IAvatarBubbleController
    {
        AvatarInfo AvatarInfo { get; }
        void BubbleClicked();
    }
}

namespace App.Common.Avatar.Bubble
{
    public interface IPopUpBubble
    {
        void DelayShow();
        void SetReadStatus(bool unRead);
    }

    public class SwitchIconPopupText : Behaviour
    {
        public Image iconImage;
        public Label textView;
    }
}
