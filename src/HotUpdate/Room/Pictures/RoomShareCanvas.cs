/*
 * Puts the owners' names on a share card and tells the caller when its layout has settled. Fill
 * sets the text, lets the fitter size the name plate, waits some frames, narrows a plate that
 * became too wide and only then calls ready.
 */
using System.Linq;
using App.Common.Localization;

/// <summary>The card around a picture of one's room: whose it is.</summary>
public class RoomShareCanvas : Behaviour, IShareCard
{
    const int LongestName = 12, LayoutTicks = 3;
    const float Widest = 552;

    public Image LogoImg, UserNameImg;
    public Label UserNameTxt;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    public void Fill(System.Action ready)
    {
        if (Title() is { } title)
            UserNameTxt.Text = title;
        var fitter = UserNameImg.SceneObject.Get<ContentSizeFitter>();
        // An earlier Fill may have switched the fitter off for a long name.
        if (fitter != null)
            fitter.Enabled = true;
        CoroutineUtility.YieldFrameAction(LayoutTicks, () =>
        {
            // The card can be destroyed during the wait; ready is then not called.
            if (this == null)
                return;
            var rect = (RectTransform)UserNameImg.Transform;
            if (rect.Size.X > Widest)
            {
                // Left on, the fitter would set the width back at the next layout.
                if (fitter != null)
                    fitter.Enabled = false;
                // A plate 600 wide gets 552 here and keeps its height.
                rect.SizeDelta = rect.SizeDelta with { X = Widest };
            }
            ready();
        });
    }

    /// <summary>Others read it: nobody's own names for friends. Null when it stays as the template has it.</summary>
    static string Title()
    {
        if (Room.RoomType != App.RoomType.CoupleRoom)
            return LanguageManager.Instance.GetStringForKey("global_mine_general_someoneskzone").Replace("%s",
                Room.GetUserNickNameFromDynamic(Room.Uid));
        var owners = Room.GetRoomInfo<RoomInfoNew>()?.UserIdsList;
        // Of three owners the first two are named, as "A & B"; with one owner or no list the
        // result is null.
        return owners is { Count: > 1 }
            ? string.Join(" & ", owners.Take(2).Select(id => RoomHelper.TrimText(Room.GetUserNickNameFromDynamic(id), LongestName))) : null;
    }
}
