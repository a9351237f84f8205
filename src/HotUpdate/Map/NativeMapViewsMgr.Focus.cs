using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace NativeMap;

// Looking at one item, taps, and the place where the user is.
public partial class NativeMapViewsMgr
{
    const string Bubble = "Bubble", Recommendation = "ShowOffRecomandBubble";

    /// <summary>Between which one has gone to and fro meanwhile.</summary>
    readonly List<string> _switchPOIList = [];

    public ItemViewBase CurrentFocusView { get; private set; }

    /// <summary>As it was when one began to look at it, or has moved since.</summary>
    public FocusData CurrentFocusData { get; private set; }

    public ItemViewBase HighLightView { get; private set; }

    /// <summary>It comes to the middle of the screen, where the host moves its place meanwhile.</summary>
    public void FocusView(ItemViewBase view)
    {
        if (view == null || view == CurrentFocusView)
            return;
        (CurrentFocusView, CurrentFocusData) = (view, new(view.Type, view.Id, view.Lon, view.Lat));
        if (_mgr.TabMgr != null)
            _mgr.TabMgr.Hide();
        UnCacheAndShow(view);
        if (view.IsCreated && GetScreenCenterGroundPos(out var middle))
            view.TweenPosition(middle, () =>
            {
                if (CurrentFocusView == view)
                    view.Focus();
            });
        else
            view.Focus();
    }

    bool GetScreenCenterGroundPos(out Vector3 place)
    {
        bool isFound = Physics.Raycast(_mgr.MapCamera.ScreenRay(new(Screen.Width / 2, Screen.Height / 2)), out var ground, mask: _groundLayerMask);
        place = isFound ? ground.Point : default;
        return isFound;
    }

    /// <summary>The host looks at the whole map again.</summary>
    public void UnfocusViewByNa()
    {
        if (CurrentFocusView == null)
            return;
        CurrentFocusView.Unfocus();
        CurrentFocusView = null;
        if (_mgr.TabMgr != null)
            _mgr.TabMgr.Show();
    }

    /// <summary>Asks the host to look at the whole map again.</summary>
    /// <param name="deleteSingleShowoff">The post is gone for good.</param>
    public void UnfocusViewByUnity(bool deleteSingleShowoff)
    {
        if (CurrentFocusView is not { } view)
        {
            NativeMapLog.LogError("[NativeMapViewsMgr.UnfocusViewByUnity]CurrentFocusView is null");
            return;
        }
        foreach (string id in _switchPOIList)
            if (GetView(view.Type, id) is { } seen)
                DestroyViewShowLayer(seen);
        if (deleteSingleShowoff)
            _mgr.NotifyDelete(CurrentFocusData, view.UniqId);
        _mgr.NotifyNativeUnFocus(CurrentFocusData);
    }

    /// <summary>It has gone somewhere else: the host's map follows.</summary>
    public void OnFocusDataChanged(FocusData data)
    {
        if (CurrentFocusView is not { } view || view.Type != data.Type || string.IsNullOrEmpty(data.Id))
        {
            NativeMapLog.LogError($"[NativeMapViewsMgr.OnFocusDataChanged]nobody looks at {data}");
            return;
        }
        CurrentFocusData = data;
        _mgr.NotifyNativeChangeLonLat(data.Lon, data.Lat);
    }

    public void OnSwitchFocusPOI(string spaceId)
    {
        if (!_switchPOIList.Contains(spaceId))
            _switchPOIList.Add(spaceId);
    }

    public void ClearSwitchFocusPOI() => _switchPOIList.Clear();

    public void OnBelongPOI(POIData place)
    {
        HighLightView?.UnHighLight();
        HighLightView = place == null ? null : GetView(place.uniquely_id) ?? CreateView(place);
        HighLightView?.HighLight();
    }

    /// <summary>In pixels from the top left.</summary>
    public void OnClick(float x, float y)
    {
        if (_mgr.State != MapState.CloseView || x < 0 || x > Screen.Width || y < 0 || y > Screen.Height)
        {
            YLog.Notice($"[NativeMapViewsMgr.OnClick] nothing to tap at {x}, {y}, {_mgr.State}");
            return;
        }
        // A bubble of the user's avatar: the finger is for that.
        if (RaycastUtility.IsPointerOverUIObject(new Vector2(x, Screen.Height - y)))
            return;
        var ray = _mgr.MapCamera.ScreenRay(new(x, Screen.Height - y));
        if (!Physics.Raycast(ray, out var hit) || hit.Transform.Name.StartsWith(Recommendation, StringComparison.Ordinal))
            return;
        // Whoever is behind a bubble is meant, too.
        var item = IsBubble(hit)
            ? Physics.RaycastAll(ray).Where(other => !IsBubble(other)).Select(Item).FirstOrDefault(found => found != null) ?? Item(hit)
            : Item(hit);
        if (item == null || GetView((ItemViewBase.ItemType)item.type, item.id) is not { } view)
            return;
        _mgr.NotifyNativeFocus(view);
        var card = new BusinessTrackHelper.Builder().SetPage("PageMapFind").SetParam("map_level", "near");
        BusinessTrackHelper.ClickCard(view is SingleShowOffView { Data: var post }
            ? card.SetCard("show_off_icon_card").SetParam("show_off_id", view.Id).SetFriendId(post.userid)
            : card.SetCard("space_icon_card").SetParam("poi_space_id", view.Id));
    }

    static bool IsBubble(RaycastHit hit) => hit.Transform.Parent?.Parent is { } above && above.Name == Bubble;

    static NativeMapItem Item(RaycastHit hit)
    {
        for (var at = hit.Transform; at != null; at = at.Parent)
            if (at.SceneObject.Get<NativeMapItem>() is { } item && item != null)
                return item;
        return null;
    }
}
