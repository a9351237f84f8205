/// <summary>Marks the seat where what is being dragged would go.</summary>
public class SeatDisplayMgr : Singleton<SeatDisplayMgr>
{
    const string Template = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_zone/default/prefab/ui_zuowo.prefab";

    /// <summary>
    /// Created on first need, then moved from seat to seat and hidden in between; null if it
    /// couldn't be instantiated.
    /// </summary>
    SceneObject _greenProjection;

    protected override void InitInstance() => CreateGreenObj();

    public void CreateGreenObj()
    {
        if (_greenProjection == null)
            _greenProjection = ResourcesMgr.InstantiateSync(Template);
        // Runs on every call, not just after creation.
        HideGreenProjection();
    }

    /// <summary>There is one marker: it leaves where it was.</summary>
    public void DisplayGreenProjection(Transform parent)
    {
        // Also hides the marker, so a null parent leaves none showing.
        CreateGreenObj();
        if (parent == null)
            return;
        if (_greenProjection == null)
        {
            YLog.Error("green projection obj is null");
            return;
        }
        _greenProjection.SetActive(true);
        var marker = _greenProjection.Transform;
        // With false the marker keeps its local values instead of its place in the world;
        // resetting them next puts it exactly on the parent, unturned and at the parent's scale.
        marker.SetParent(parent, false);
        (marker.LocalPosition, marker.LocalRotation, marker.LocalScale) = (default, System.Numerics.Quaternion.Identity, System.Numerics.Vector3.One);
    }

    public void HideGreenProjection()
    {
        if (_greenProjection != null)
            _greenProjection.SetActive(false);
    }
}
