using System.Numerics;

/// <summary>Keeps a panel's element over a thing that moves.</summary>
public class UIFollowObject : Behaviour
{
    public Transform target;
    public Vector3 offset;
    public bool change, isWorldSpace;

    void FixedUpdate()
    {
        if (Camera.Main == null || target == null)
            return;
        var place = target.Position + offset;
        Transform.Position = isWorldSpace ? place : Camera.Main.WorldToScreen(place);
        change = false;
    }

    /// <summary>What it shows, without ending the following.</summary>
    public void SetEnabled(bool enabled)
    {
        foreach (var part in SceneObject.GetAllInChildren<RectTransform>())
            if (part.Get<Graphic>() is { } graphic)
                graphic.Enabled = enabled;
    }
}
