/*
 * Makes, finds and removes the views on a square, with one display for each kind of item. The
 * shared generic base keeps the views by key under a named root, and each class here supplies Make
 * to choose the view. The Create methods go through that base and then, depending on the kind,
 * announce the new view or report it for statistics. Agents look their view up by id on each use
 * and remove it when they end, so a view must be filed under the id that is later asked for.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Friends without a post.</summary>
public class SquareUserDisplay(SquareMdu squareMdu) : SquareViewsDisplay<SquareUserInfo, SquareUserView>(squareMdu, "SquareUserRoot")
{
    protected override SquareUserView Make(SquareUserInfo item, Transform root) => new(item, root, SquareMdu);

    public SquareUserView CreateSquareUserView(SquareUserInfo item, Vector3 position, Quaternion rotation)
    {
        var view = Create(item.UniqueId, item, position, rotation);
        // Sent after Create has returned, so listeners don't run in the middle of making the view.
        Messenger.Broadcast(MsgType.SquareCreatItemsFinish);
        // Only map squares count this. A friend whose online status is missing is reported with
        // status 0.
        if (SquareMdu.MduType == SquareMduType.MapSquare)
            MapSquareBusinessTrackHelper.ShowSquareUser(SquareMdu, item.OnlineStatus?.Status ?? 0, item.Lon, item.Lat);
        return view;
    }

    public bool TryGetSquareUserView(string id, out SquareUserView view) => TryGet(id, out view);
    public void RemoveSquareUserView(string id) => Remove(id);

    /// <summary>
    /// Goes over a copy, since a view that adds to the dictionary while it pauses would otherwise
    /// break the loop with an exception.
    /// </summary>
    public override void OnPause() => _views.Values.ToList().ForEach(v => v.OnPause());
    public override void OnResume() => _views.Values.ToList().ForEach(v => v.OnResume());
}

/// <summary>People with their posts.</summary>
public class SquareShowOffDisplay(SquareMdu squareMdu) : SquareViewsDisplay<SquareShowOffInfo, SquareShowOffView>(squareMdu, "SquareShowOffRoot")
{
    protected override SquareShowOffView Make(SquareShowOffInfo item, Transform root) => new(item, root, SquareMdu);

    public SquareShowOffView CreateSquareShowOffView(SquareShowOffInfo item, Vector3 position, Quaternion rotation)
    {
        var view = Create(item.UniqueId, item, position, rotation);
        Messenger.Broadcast(MsgType.SquareCreatItemsFinish);
        Report(item);
        return view;
    }

    /// <summary>
    /// What is reported depends on the kind of square. A map square sends place and status, with an
    /// empty text for a missing status. An echo square sends whether this is the post through which
    /// the user entered, and an empty reason if the item carries none. A show-off square reports
    /// only items that are EchoListInfo, and any other square reports nothing.
    /// </summary>
    void Report(SquareShowOffInfo item)
    {
        if (SquareMdu.MduType == SquareMduType.MapSquare)
            MapSquareBusinessTrackHelper.ShowShowoff(
                item.UserId, item.ShowOffId, item.FiveFlag.ToString(), item.OnlineStatus?.Status.ToString() ?? "", item.Lon, item.Lat);
        else if (SquareMdu.MduType == SquareMduType.EchoSquare)
            EchoSquareBusinessTrackHelper.ShowEchoSquareShowoff(item.ShowOffId == SquareMdu.Model.EnterEchoSquareParameters?.ShowOffId,
                item.ShowOffId, item.UserId, (item as EchoSquareShowOffInfo)?.MatchReason ?? "");
        else if (SquareMdu.MduType == SquareMduType.ShowOffSquare && item is EchoListInfo echo)
            MapSquareBusinessTrackHelper.ViewCardEchoList(echo);
    }

    public bool TryGetSquareShowOffView(string id, out SquareShowOffView view) => TryGet(id, out view);
    public void RemoveSquareShowOffView(string id) => Remove(id);
    public void RemoveSquareShowOffView(SquareShowOffInfo item) => Remove(item.UniqueId);
    /// <summary>
    /// Hands out the live dictionary, not a copy. Changes made by a caller change this display, and
    /// whoever removes views while looping should loop over a copy.
    /// </summary>
    public Dictionary<string, SquareShowOffView> GetAllShowOff() => _views;

    public void ShowViewsRoot() => Root.SceneObject.SetActive(true);
    /// <summary>
    /// Switches off the common root only. The views stay in the dictionary and can still be found,
    /// and no OnPause is called on them.
    /// </summary>
    public void HideViewsRoot() => Root.SceneObject.SetActive(false);
    public bool GetViewsRootIsShow() => Root.SceneObject.ActiveSelf;

    public override void OnPause() => _views.Values.ToList().ForEach(v => v.OnPause());
    public override void OnResume() => _views.Values.ToList().ForEach(v => v.OnResume());
}

/// <summary>People with a status, alone or with a partner.</summary>
public class SquareStatePostDisplay(SquareMdu squareMdu) : SquareViewsDisplay<SquareStatePostInfo, SquareStatePostView>(squareMdu, "SquareStatePostRoot")
{
    /// <summary>
    /// The choice is made once, when the view is made. If somebody gains or loses a partner, the
    /// old view must be taken away and a new one created.
    /// </summary>
    protected override SquareStatePostView Make(SquareStatePostInfo item, Transform root) =>
        item.HaveCouple ? new SquareCoupleView(item, root, SquareMdu) : new SquareStatePostView(item, root, SquareMdu);

    public SquareStatePostView CreateSquareStatePostView(SquareStatePostInfo item, Vector3 position, Quaternion rotation)
    {
        // The key is the UserId here, not the item's UniqueId as for friends and posts, so lookups
        // must pass that same value.
        var view = Create(item.UserId, item, position, rotation);
        Messenger.Broadcast(MsgType.SquareCreatItemsFinish);
        return view;
    }

    public bool TryGetSquareStatePostView(string id, out SquareStatePostView view) => TryGet(id, out view);

    public bool TryGetSquareCoupleView(string id, out SquareCoupleView view)
    {
        // False in two cases: nobody is there under this id, or the person there stands alone.
        view = TryGet(id, out var any) ? any as SquareCoupleView : null;
        return view != null;
    }

    public void RemoveSquareStatePostView(string id) => Remove(id);

    /// <summary>It stays in the picture, and whoever takes it ends it. Null when nobody is there.</summary>
    public SquareStatePostView TakeSquareStatePostView(string id) => _views.Remove(id, out var view) ? view : null;

    /// <summary>
    /// The live dictionary again. Views that were taken out by TakeSquareStatePostView are no
    /// longer in it, though they may still be standing on the square, so they get no pause or
    /// resume from here either.
    /// </summary>
    public Dictionary<string, SquareStatePostView> GetAllSquareStatePostView() => _views;

    public override void OnPause() => _views.Values.ToList().ForEach(v => v.OnPause());
    public override void OnResume() => _views.Values.ToList().ForEach(v => v.OnResume());
}

/// <summary>There is one at most.</summary>
public class SquareFloatingDisplay(SquareMdu squareMdu) : SquareViewsDisplay<SquareFloatingInfo, SquareFloatingView>(squareMdu, "SquareFloatingRoot")
{
    /// <summary>
    /// The boat is filed under this fixed text instead of an id from its item, so the id given to
    /// the lookup and removal below must equal it.
    /// </summary>
    const string Key = "SquareFloating";

    protected override SquareFloatingView Make(SquareFloatingInfo item, Transform root) => new(item, root, SquareMdu);

    public SquareFloatingView CreateSquareFloatingView(SquareFloatingInfo item, Vector3 position, Quaternion rotation)
    {
        var view = Create(Key, item, position, rotation);
        // Reported whatever the kind of square, and no finish message is broadcast.
        MapSquareBusinessTrackHelper.ShowFloating();
        return view;
    }

    public bool TryGetSquareFloating(string id, out SquareFloatingView view) => TryGet(id, out view);
    public void RemoveSquareFloatingView(string id) => Remove(id);
}

public class SquarePlimmoDisplay(SquareMdu squareMdu) : SquareViewsDisplay<SquarePlimmoInfo, SquarePlimmoView>(squareMdu, "SquarePlimmoRoot")
{
    protected override SquarePlimmoView Make(SquarePlimmoInfo item, Transform root) => new(item, root, SquareMdu);
    /// <summary>
    /// Neither broadcasts nor reports anything, so nobody who waits for SquareCreatItemsFinish
    /// hears of a new creature from here.
    /// </summary>
    public SquarePlimmoView CreateSquarePlimmoView(SquarePlimmoInfo item, Vector3 position, Quaternion rotation) => Create(item.UniqueId, item, position, rotation);
    public bool TryGetSquarePlimmo(string id, out SquarePlimmoView view) => TryGet(id, out view);
    public void RemoveSquarePlimmoView(string id) => Remove(id);
}
