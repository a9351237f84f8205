/*
 * Fills one row with a waiting visitor's nickname and picture, and passes clicks on its button to
 * callback.
 */
using App.Data.Models;

namespace KivoroFramework;

/// <summary>Somebody who waits to be let in.</summary>
public class RoomVisitorQueueingItem : UIItemViewRef<APP.RoomVisitorQueueingItemRef>
{
    [Runtime] public System.Action callback;
    /// <summary>
    /// Made by the first SetData, so it is still null if the row is destroyed unfilled.
    /// </summary>
    [Runtime] ImageLoader pictures;

    public override void Awake()
    {
        base.Awake();
        viewRef.VisitBtn.OnClick.Add(() => callback?.Invoke());
    }

    public void SetData(RoomVisitor visitor)
    {
        viewRef.NameTxt.Text = visitor.nick_name;
        (pictures ??= new()).SetImage(viewRef.IconImg, visitor.icon);
    }

    void OnDestroy() => pictures?.Dispose();
}
