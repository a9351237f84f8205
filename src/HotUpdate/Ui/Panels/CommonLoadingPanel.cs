using System.Numerics;

namespace KivoroFramework;

/// <summary>Covers the screen while something big loads.</summary>
public class CommonLoadingPanel : UIPanelViewRef<APP.CommonLoadingPanelRef>
{
    public Vector3 axis = Vector3.UnitZ;

    /// <summary>Degrees a second.</summary>
    public float rotateSpeed = 30;

    public string LoadingTextKey;

    void Update()
    {
        if (viewRef?.IconImg is { IsDestroyed: false } icon)
            icon.Turn(axis * rotateSpeed * Time.Delta);
    }
}
