/*
 * Shows the newest data of one place as a row of figures and lets one of them speak at each call
 * of PlayShowOff. SetData works without a layer; Create then builds the figures from the stored
 * data through Gather, and UpdateData builds them again only if the posts have changed. Part
 * clears them before each rebuild and before the layer goes.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace NativeMap;

/// <summary>A place with up to three of those who last said something there. They speak in turn, each time one comes near.</summary>
public class POIView : ItemViewBase
{
    const int MostPeople = 3;
    const float Apart = 0.95f;

    readonly List<MapFigure> people = [];
    POIData _data;
    bool isVisible;
    /// <summary>
    /// Counts on and is wrapped by the number of people: with three of them, 4 means the second.
    /// </summary>
    int next;

    public POIView(POIData data) : base(ItemType.POI, data.uniquely_id, data.poi_space_id) => SetData(data);

    public POIData Data => _data;

    public sealed override void SetData(object data)
    {
        _data = (POIData)data;
        SetLonLat(_data.lon, _data.lat);
    }

    public override void UpdateData(object data)
    {
        base.UpdateData(data);
        var newer = (POIData)data;
        NativeMapLog.AssertAndThrow(newer.poi_space_id == Id, $"poiData.{newer.poi_space_id} == {Id}");
        SetLonLat(newer.lon, newer.lat);
        (_data.is_pinned, _data.showoff_num) = (newer.is_pinned, newer.showoff_num);
        // Compares ids in order, so the same posts in another order also lead to a rebuild, while
        // an unchanged list leaves the figures undisturbed.
        if (Said(_data).SequenceEqual(Said(newer)))
            return;
        _data.show_off_list = newer.show_off_list;
        Gather();
    }

    static IEnumerable<string> Said(POIData data) => (data.show_off_list ?? []).Select(post => post.show_off_id);

    public override void Create(SceneObject parent)
    {
        base.Create(parent);
        Gather();
    }

    void Gather()
    {
        Part();
        var posts = (_data.show_off_list ?? []).Take(MostPeople).ToList();
        for (int i = 0; i < posts.Count; i++)
        {
            var spot = new SceneObject(posts[i].userid);
            spot.Transform.SetParent(ShowLayer.Transform, keepWorld: false);
            // Centres the row: three stand at -0.95, 0 and 0.95, two at -0.475 and 0.475. Every
            // second one is moved by 0.5 in depth.
            spot.Transform.LocalPosition = new((i - (posts.Count - 1) / 2f) * Apart, 0, i % 2 * 0.5f);
            people.Add(new(Json.Read<SquareShowOffInfo>(Json.Write(posts[i])), spot.Transform));
        }
    }

    void Part()
    {
        foreach (var one in people)
            one.Leave();
        people.Clear();
        if (IsCreated)
            ShowLayer.Transform.DestroyAllChild();
    }

    public override void Destroy()
    {
        Part();
        base.Destroy();
    }

    public override void Show()
    {
        base.Show();
        // Show is called again with each list of positions; only the first call after a Hide is
        // reported.
        if (!isVisible)
            BusinessTrackHelper.ViewCard(new BusinessTrackHelper.Builder().SetPage("PageMapFind").SetCard("space_icon_card")
                .SetParam("poi_space_id", Id).SetParam("map_level", "near"));
        isVisible = true;
    }

    public override void Hide()
    {
        base.Hide();
        StopShowOff();
        isVisible = false;
    }

    public override void PlayShowOff(bool playSelfBorn)
    {
        if (people.Count > 0)
            people[next++ % people.Count].Speak();
    }

    public override void StopShowOff()
    {
        foreach (var one in people)
            one.FallSilent();
    }

    public override void Focus()
    {
        base.Focus();
        PlayShowOff(false);
    }

    public override void Unfocus()
    {
        base.Unfocus();
        StopShowOff();
    }
}
