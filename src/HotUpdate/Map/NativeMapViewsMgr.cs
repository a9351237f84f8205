/*
 * Stands the host's places and posts on the ground under the screen points it sends, and picks the
 * one that speaks. UpdateCloseViewItems makes or updates views; OnReceiveItemPositions only stores
 * points, which ApplyPositions later hands to Place. Place builds layers when they are first
 * needed, hides what is out of sight and moves the middle. Init has to run first, and items have
 * to arrive before their points, as a point without a view is logged and skipped.
 */
using AppBoot.AppBootTasks;
using System;
using System.Collections.Generic;
using System.Numerics;

namespace NativeMap;

/// <summary>Stands the map's items where the host's streets have them. Whoever comes near the middle speaks, alone.</summary>
public partial class NativeMapViewsMgr
{
    /// <summary>
    /// A view can take the middle within the inner radius; whoever has it is let go only beyond the
    /// outer one, unless another takes over. At a scale factor of 2 these are 120 and 180 pixels,
    /// so a centred view 150 pixels away goes on speaking.
    /// </summary>
    const float InnerCircleRadiusDp = 60, OuterCircleRadiusDp = 90, BandDp = 56, GoldenPart = 0.618f;
    const int MaxCacheCount = 6;
    const double BornSeconds = 3;

    /// <summary>
    /// Cached views are hidden but keep their layers, longest hidden first; they stay in _views as
    /// well.
    /// </summary>
    readonly List<ItemViewBase> _views = [], _cachedViews = [];
    readonly Dictionary<string, ItemViewBase> byUniqId = [];
    readonly HashSet<string> listed = [];
    NativeMapMgr _mgr;
    int _groundLayerMask;
    MapItemPositions _mapItemPositions;
    bool _newPositionsReceived;

    /// <summary>Until then whoever has just come keeps the middle.</summary>
    double bornUntil;

    public ItemViewBase CurrentCenterView { get; private set; }

    /// <summary>
    /// UnCenter leaves bornUntil alone, so the null check ends the lock when the middle empties
    /// early.
    /// </summary>
    public bool BornIsLocking => CurrentCenterView != null && Time.UnscaledNow < bornUntil;

    public bool IsViewCenter(ItemViewBase view) => view != null && view == CurrentCenterView;

    bool IsKept(ItemViewBase view) => BornIsLocking && IsViewCenter(view);

    public void Init(NativeMapMgr mgr)
    {
        _mgr = mgr;
        _groundLayerMask = Layers.Mask("NativeMapGround");
    }

    public void Destroy()
    {
        UnCenter();
        foreach (var view in _views)
            view.Destroy();
        _views.Clear();
        _cachedViews.Clear();
        byUniqId.Clear();
        CurrentFocusView = HighLightView = null;
        _mgr = null;
    }

    /// <summary>Applied in the next frame; a later one takes its place.</summary>
    public void OnReceiveItemPositions(MapItemPositions list) => (_mapItemPositions, _newPositionsReceived) = (list, true);

    public ItemViewBase GetView(ItemViewBase.ItemType type, string id) => _views.Find(view => view.Type == type && view.Id == id);

    public ItemViewBase GetView(string uniqId) => string.IsNullOrEmpty(uniqId) ? null : byUniqId.GetValueOrDefault(uniqId);

    /// <summary>Null for data of another kind.</summary>
    public ItemViewBase CreateView(object data)
    {
        ItemViewBase view = data switch
        {
            ShowOffHistory.Footprint step => new ShowOffHistory.ShowOffHistoryView(step),
            SingleShowOffData post => new SingleShowOffView(post),
            POIData place => new POIView(place),
            _ => null,
        };
        if (view == null)
            return null;
        _views.Add(view);
        if (!string.IsNullOrEmpty(view.UniqId))
            byUniqId.TryAdd(view.UniqId, view);
        return view;
    }

    public void CreateViewShowLayer(ItemViewBase view, bool hide)
    {
        if (view.IsCreated)
            return;
        var layer = new SceneObject(view.Name);
        layer.Transform.SetParent(_mgr.ItemsRoot.Transform, keepWorld: false);
        // OnClick reads type and id back from this component to find the view that was hit.
        var item = layer.Add<NativeMapItem>();
        (item.type, item.id) = ((int)view.Type, view.Id);
        view.Create(layer);
        if (hide)
            HideAndTryCache(view);
    }

    /// <summary>
    /// Takes away the layer only: the view stays in _views and byUniqId, so Place can build it
    /// again.
    /// </summary>
    public void DestroyViewShowLayer(ItemViewBase view)
    {
        if (!view.IsCreated)
            return;
        view.Destroy();
        _cachedViews.Remove(view);
    }

    public void UpdateCloseViewItems(MapItems items)
    {
        foreach (var place in items.poi_space_list ?? [])
            Bring(place, place.uniquely_id);
        foreach (var post in items.showoff_list ?? [])
            Bring(post, post.uniquely_id);
    }

    /// <summary>
    /// An unknown id gets a new view, a standing view is updated, and one without a layer just
    /// takes the data, which Create reads later.
    /// </summary>
    void Bring(object data, string uniqId)
    {
        if (GetView(uniqId) is not { } view)
            CreateView(data);
        else if (view.IsCreated)
            UpdateView(view, data);
        else
            view.SetData(data);
    }

    static void UpdateView(ItemViewBase view, object data)
    {
        // One item that fails is logged, so that the rest of the list still gets its turn.
        try
        {
            view.UpdateData(data);
        }
        catch (Exception e)
        {
            YLog.Error(e, view.Name);
        }
    }

    /// <summary>Each frame; does nothing until the host has said where the items are.</summary>
    public void ApplyPositions()
    {
        if (!_newPositionsReceived)
            return;
        // Cleared before anything else, so a list that throws isn't tried again each frame, and
        // one that comes in another state is dropped.
        _newPositionsReceived = false;
        if (_mgr.State != MapState.CloseView)
            return;
        try
        {
            Place(_mapItemPositions.map_screen_point ?? []);
        }
        catch (Exception e)
        {
            YLog.Error(e, "[NativeMapViewsMgr.ApplyPositions]");
        }
    }

    void Place(List<MapItemPositions.MapItemPosition> points)
    {
        int width = Screen.Width, height = Screen.Height, half = width / 2;
        // Distances stay squared. least starts at the inner radius, so nobody outside it can
        // become nearest; fromCentred starts at the maximum, so a centred view that isn't met
        // below counts as too far away.
        float unit = GetNaInitDataTask.ScaleFactor, least = Squared(InnerCircleRadiusDp * unit), fromCentred = float.MaxValue;
        var centre = GetScreenCenter();
        string awaited = _mgr.PendingUniqId;
        ItemViewBase nearest = null, born = null;
        listed.Clear();
        foreach (var point in points)
        {
            if (GetView(point.uniquely_id) is not { } view)
            {
                NativeMapLog.LogError("[NativeMapViewsMgr.ApplyPositions]view is null. uniqId: " + point.uniquely_id);
                continue;
            }
            listed.Add(point.uniquely_id);
            // The host counts y from the top, the camera's ray from the bottom: at a height of
            // 2000, 300 becomes 1700.
            var at = new Vector2(point.screen_x, height - point.screen_y);
            // The margin is half the screen's width on all four sides: at a width of 1080, x may
            // run from -540 to 1620.
            if (at.X < -half || at.X > width + half || at.Y < -half || at.Y > height + half)
            {
                if (!IsKept(view))
                    HideAndTryCache(view);
                continue;
            }
            if (!string.IsNullOrEmpty(awaited) && awaited == point.uniquely_id)
                born = view;
            CreateViewShowLayer(view, false);
            if (Physics.Raycast(_mgr.MapCamera.ScreenRay(at), out var ground, mask: _groundLayerMask))
            {
                view.ShowLayer.Transform.Position = ground.Point;
                UnCacheAndShow(view);
            }
            else
            {
                NativeMapLog.LogError($"no ground at {at}");
                HideAndTryCache(view);
            }
            float away = Vector2.DistanceSquared(at, centre);
            if (view == CurrentCenterView)
                fromCentred = away;
            if (away > least || nearest != null && away == least)
                continue;
            (nearest, least) = (view, away);
        }
        foreach (var view in _views)
            if (!listed.Contains(view.UniqId ?? "") && !IsKept(view))
                HideAndTryCache(view);
        // A newcomer goes before the lock, and the lock before the nearest. The pending id is
        // consumed only here, so a post whose point lies outside the margin goes on waiting.
        if (born != null)
        {
            _mgr.ConsumeShowoffRet();
            CenterView(born, true);
        }
        else if (BornIsLocking)
            return;
        else if (nearest != null)
            CenterView(nearest, false);
        else if (fromCentred > Squared(OuterCircleRadiusDp * unit))
            UnCenter();
    }

    static float Squared(float value) => value * value;

    /// <summary>Whoever is nearest to it speaks: by the golden section above the lower edge.</summary>
    public static Vector2 GetScreenCenter()
    {
        // Measured from the lower edge. With a height of 2000, bars of 200 below and 100 above and
        // a scale factor of 2, free is 1588 and y about 807.
        float below = BaiscService.TabBarHeight;
        float free = Screen.Height - BaiscService.StatusBarHeight - BandDp * GetNaInitDataTask.ScaleFactor - below;
        return new(Screen.Width * 0.5f, below + free - GoldenPart * free);
    }

    /// <param name="playBorn">It has only just come, and keeps the middle for a moment.</param>
    public void CenterView(ItemViewBase view, bool playBorn)
    {
        // The same view isn't started twice, except as a newcomer, which begins anew.
        if (view == null || !playBorn && view == CurrentCenterView)
            return;
        bornUntil = playBorn ? Time.UnscaledNow + BornSeconds : 0;
        UnCenter();
        SquareVibrateHelper.PlayVibrate();
        CurrentCenterView = view;
        _mgr.TabMgr.Alive()?.newUserBubbleMgr.Alive()?.OneSquareAvatarShowed();
        view.PlayShowOff(playBorn);
    }

    public void UnCenter()
    {
        CurrentCenterView?.StopShowOff();
        CurrentCenterView = null;
    }

    /// <summary>The last six that left keep what stands there.</summary>
    public void HideAndTryCache(ItemViewBase view)
    {
        // Place may ask this again for every list; a cached view keeps its turn in the queue.
        if (view == null || _cachedViews.Contains(view))
            return;
        view.Hide();
        if (!view.IsCreated)
            return;
        if (_cachedViews.Count >= MaxCacheCount)
        {
            _cachedViews[0].Destroy();
            _cachedViews.RemoveAt(0);
        }
        _cachedViews.Add(view);
    }

    public void HideViewsAndTryCache(string exceptUniqId)
    {
        foreach (var view in _views)
            if (string.IsNullOrEmpty(view.UniqId) || view.UniqId != exceptUniqId)
                HideAndTryCache(view);
    }

    public void UnCacheAndShow(ItemViewBase view)
    {
        // Left in the cache, a visible view could be destroyed as the oldest, and the next
        // HideAndTryCache would skip it.
        _cachedViews.Remove(view);
        view.Show();
    }
}
