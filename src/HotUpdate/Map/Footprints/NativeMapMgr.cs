/*
 * Runs the host's map for one person's footprints by overriding the hooks of the general map
 * manager: service names, world, the reading of items and the focus messages. ReadItems turns the
 * host's list into the MapItems that the base class handles, with each post copied into a
 * Footprint, and the base then drives states and views as usual. ShowOffHistoryView is the view of
 * such a footprint, with its own tracking page, world and audio session.
 */
using System.Collections.Generic;
using System.Linq;
using NativeMap;

namespace ShowOffHistory;

/// <summary>One person's footprints on the host's map: they stand wherever they have told something, and say the latest of it again.</summary>
public class NativeMapMgr : NativeMap.NativeMapMgr
{
    class FootprintItems
    {
        public MapUIState map_ui_shot;
        public List<MapItem> show_off_list;
        public MapItems.Sky sky;
    }

    protected override string Served => "UnityFootMapSyncService";

    protected override string Called => "FootMapSyncService";

    protected override MapWorld World => Game.ShowOffHistoryMapWorld;

    /// <summary>
    /// A missing list counts as empty, and entries without a post are dropped. With no steps left,
    /// CLOSE_VIEW and FOCUS give null and the base keeps its state, while the two farther views
    /// still pass. The first step's id goes along as the one to focus.
    /// </summary>
    protected override MapItems ReadItems(ServiceBusCaller.Request request)
    {
        var items = Read<FootprintItems>(request);
        var steps = (items.show_off_list ?? []).Where(item => item?.show_off != null).Select(Footprint.Of).ToList();
        // There is nothing to come near to.
        if (steps.Count == 0 && items.map_ui_shot >= MapUIState.CLOSE_VIEW)
            return null;
        return new()
        {
            current_mapui_state = items.map_ui_shot, sky = items.sky, showoff_list = steps, type = (int)ItemViewBase.ItemType.History, id = steps.FirstOrDefault()?.show_off_id,
        };
    }

    protected override string FollowedPoint => "map_focus_camera";

    protected override void OnPublished(SingleShowOffData post) { }

    /// <summary>
    /// The state travels under map_ui_shot here, not new_mapui_state as in the base, and as the
    /// enum member's name, so renaming the member changes the message.
    /// </summary>
    public override void NotifyNativeUnFocus(FocusData data) => NativeManager.SendNativeService(Called, "refreshMainMapAsyncState", new Dictionary<string, object>
    {
        ["map_ui_shot"] = nameof(MapUIState.CLOSE_VIEW), ["id"] = data.Id, ["lon"] = data.Lon, ["lat"] = data.Lat,
    });

    public override void NotifyNativeFocus(ItemViewBase view) => NativeManager.SendNativeService(Called, "refreshMainMapAsyncState", new Dictionary<string, object>
    {
        ["map_ui_shot"] = nameof(MapUIState.FOCUS), ["type"] = (int)view.Type, ["id"] = view.Id, ["lon"] = view.Lon, ["lat"] = view.Lat,
    });
}

/// <summary>What somebody last told at one place. It is known by its post.</summary>
public class Footprint : SingleShowOffData
{
    /// <summary>
    /// The trip through JSON makes a separate object of the derived type, so setting its
    /// uniquely_id leaves the item's own post as it was.
    /// </summary>
    public static SingleShowOffData Of(MapItem item)
    {
        var step = Json.Read<Footprint>(Json.Write(item.show_off));
        step.uniquely_id = step.show_off_id;
        return step;
    }
}

public class ShowOffHistoryView(Footprint step) : SingleShowOffView(ItemType.History, step)
{
    protected override string Page => "PageShowoffMap";

    protected override BusinessTrackHelper.Builder Seen() =>
        new BusinessTrackHelper.Builder().SetPage(Page).SetFriendId(Data.userid).SetParam("page_type", "near_view");

    public override void PlayShowOff(bool playSelfBorn)
    {
        base.PlayShowOff(playSelfBorn);
        BusinessTrackHelper.ViewCard(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("center_showoff").SetParam("show_off_id", Id).SetFriendId(Data.userid));
    }

    private protected override MapFigure Stand(SquareShowOffInfo post, Transform place) => new(post, place, Game.ShowOffHistoryMapWorld, AudioSession.Footprint);
}
