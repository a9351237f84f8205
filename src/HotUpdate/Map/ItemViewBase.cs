/*
 * Holds what the items of the map have in common: identity, place, status and the show layer that
 * carries their visible part. Create takes a layer and sets CloseView, Focus and Unfocus switch
 * between the two live states, and Destroy drops the layer and goes back to None while the item
 * itself and its data remain. Subclasses add the content and the highlight effect. NativeMapItem
 * carries type and id on a scene object.
 */
using System;
using System.Numerics;

namespace NativeMap;

/// <summary>One thing of the map. What it shows stands below its show layer, which comes and goes.</summary>
public abstract class ItemViewBase(ItemViewBase.ItemType type, string uniqId, string id)
{
    const float MoveSeconds = 0.3f;

    /// <summary>
    /// The numbers go to the host and come back from it, so keep the order: POI is 1, SingleShowOff
    /// 2, History 3.
    /// </summary>
    public enum ItemType { None, POI, SingleShowOff, History }

    public enum Status { None, CloseView, Focus }

    public ItemType Type { get; } = type;
    public string UniqId { get; } = uniqId;
    public string Id { get; } = id;
    public string Name { get; } = $"{type}-{id}";
    public Status CurrentStatus { get; protected set; }
    public double Lon { get; private set; }
    public double Lat { get; private set; }
    public int LastCreateFrame { get; private set; }
    public bool IsHighLight { get; private set; }

    /// <summary>Null while it has none.</summary>
    public SceneObject ShowLayer { get; private set; }

    public bool IsCreated => ShowLayer != null;

    public void SetLonLat(double lon, double lat) => (Lon, Lat) = (lon, lat);

    /// <summary>A newer record of the same item.</summary>
    public abstract void SetData(object data);

    /// <summary>The same for an item that stands there already.</summary>
    public virtual void UpdateData(object data)
    {
        // Needs a live item: None means that Create hasn't run, or that Destroy came after it.
        NativeMapLog.AssertAndThrow(data != null, "data != null");
        NativeMapLog.AssertAndThrow(CurrentStatus != Status.None, "CurrentStatus != Status.None");
    }

    public virtual void Create(SceneObject parent)
    {
        ShowLayer = parent;
        CurrentStatus = Status.CloseView;
        LastCreateFrame = Time.Frame;
    }

    public virtual void Destroy()
    {
        // A second Destroy ends here. The highlight flag and the coordinates outlive the layer.
        if (!IsCreated)
            return;
        EngineObject.Destroy(ShowLayer);
        ShowLayer = null;
        CurrentStatus = Status.None;
    }

    public virtual void Show()
    {
        if (IsCreated)
            ShowLayer.SetActive(true);
    }

    public virtual void Hide()
    {
        if (IsCreated)
            ShowLayer.SetActive(false);
    }

    public virtual void ShowOrHideHighLightVfx(bool show) { }

    /// <summary>
    /// While the item is focused the wish is only noted; Unfocus then brings the effect up.
    /// </summary>
    public void HighLight()
    {
        IsHighLight = true;
        if (CurrentStatus == Status.CloseView)
            ShowOrHideHighLightVfx(true);
    }

    public void UnHighLight()
    {
        IsHighLight = false;
        ShowOrHideHighLightVfx(false);
    }

    public virtual void PlayShowOff(bool playSelfBorn) { }

    public virtual void StopShowOff() { }

    public virtual void Focus()
    {
        CurrentStatus = Status.Focus;
        if (IsHighLight)
            ShowOrHideHighLightVfx(false);
    }

    public virtual void Unfocus()
    {
        CurrentStatus = Status.CloseView;
        if (IsHighLight)
            ShowOrHideHighLightVfx(true);
    }

    /// <summary>Tells when it is there; never without a show layer.</summary>
    public void TweenPosition(Vector3 to, Action callback)
    {
        // Create and Destroy set status and layer together, so None stands for a missing layer,
        // which the next line would trip over.
        if (CurrentStatus == Status.None)
            return;
        var place = ShowLayer.Transform;
        // An older move would otherwise go on pulling at the same transform.
        place.KillTweens();
        place.TweenPosition(to, MoveSeconds).OnComplete(callback);
    }
}

/// <summary>By it a tap finds its item.</summary>
public class NativeMapItem : Behaviour
{
    public int type;
    public string id;
}
