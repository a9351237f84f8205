/*
 * Shows one post as one figure, which speaks when its view is centred or focused. The data is
 * there from the constructor on, but the figure exists only between Create and Destroy, so calls
 * to speak or fall silent do nothing outside that time. Subclasses can change the figure, the page
 * and the report through Stand, Page and Seen.
 */
namespace NativeMap;

/// <summary>Somebody who stands where they last said something.</summary>
public class SingleShowOffView : ItemViewBase
{
    SingleShowOffData _data;
    bool isVisible;
    MapFigure figure;

    public SingleShowOffView(SingleShowOffData data) : this(ItemType.SingleShowOff, data) { }

    protected SingleShowOffView(ItemType type, SingleShowOffData data) : base(type, data.uniquely_id, data.show_off_id) => SetData(data);

    protected virtual string Page => "PageMapFind";

    public SingleShowOffData Data => _data;

    /// <summary>
    /// Sealed because the constructor calls it, before a subclass's own constructor body has run.
    /// </summary>
    public sealed override void SetData(object data)
    {
        _data = (SingleShowOffData)data;
        SetLonLat(_data.lon, _data.lat);
    }

    /// <summary>
    /// Takes over only the place; _data and the figure stay as they were. Another id throws.
    /// </summary>
    public override void UpdateData(object data)
    {
        base.UpdateData(data);
        var newer = (SingleShowOffData)data;
        NativeMapLog.AssertAndThrow(newer.show_off_id == Id, $"singleShowOffData.{newer.show_off_id} == {Id}");
        SetLonLat(newer.lon, newer.lat);
    }

    private protected virtual MapFigure Stand(SquareShowOffInfo post, Transform place) => new(post, place);

    public override void Create(SceneObject parent)
    {
        base.Create(parent);
        figure = Stand(_data.ToSquare(), parent.Transform);
    }

    public override void Destroy()
    {
        figure?.Leave();
        figure = null;
        base.Destroy();
    }

    public override void Show()
    {
        base.Show();
        // Show comes repeatedly while the view is in sight; isVisible lets one report through
        // until Hide resets it.
        if (!isVisible && _data != null)
            BusinessTrackHelper.ViewCard(Seen());
        isVisible = true;
    }

    /// <summary>What the statistics learn when it comes into sight.</summary>
    protected virtual BusinessTrackHelper.Builder Seen() => new BusinessTrackHelper.Builder().SetPage(Page).SetCard("show_off_icon_card")
        .SetParam("show_off_id", Id).SetFriendId(_data.userid).SetParam("map_level", "near");

    public override void Hide()
    {
        base.Hide();
        StopShowOff();
        isVisible = false;
    }

    public override void PlayShowOff(bool playSelfBorn) => figure?.Speak();

    public override void StopShowOff() => figure?.FallSilent();

    public override void Focus()
    {
        base.Focus();
        figure?.Speak();
    }

    public override void Unfocus()
    {
        base.Unfocus();
        StopShowOff();
    }
}
