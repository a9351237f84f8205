/*
 * Looks through the names of the cameras at each update and turns the background camera off once
 * another one is found. The static flag bgCameraEnabled then ends the search, until an instance is
 * destroyed.
 */
using System;
using Engine;

/// <summary>Keeps the background camera on until the scene has any other.</summary>
public class CanvasBG : Behaviour
{
    public static bool bgCameraEnabled = true;

    static CanvasBG() => framework.common.TestReset.Register(static () => bgCameraEnabled = true);

    public SceneObject bgCamera;

    public void SetCanvasActive(bool active)
    {
        if (bgCamera != null)
            bgCamera.SetActive(active);
    }

    void Update() => CustomDisable();

    public void CustomDisable()
    {
        if (!bgCameraEnabled)
            return;
        for (int i = 0; i < Camera.All.Count && bgCameraEnabled; i++)
        {
            string name = Camera.All[i].Name;
            // "MainCamera" counts, as it contains "cam"; "BgCamera" contains it too but is
            // excepted, or the background would switch itself off.
            if (name.Contains("cam", StringComparison.OrdinalIgnoreCase) && !name.Contains("BgCamera")
                || name.Contains("mainbrain", StringComparison.OrdinalIgnoreCase))
                bgCameraEnabled = false;
        }
        SetCanvasActive(bgCameraEnabled);
    }

    void OnDestroy() => bgCameraEnabled = true;
}
