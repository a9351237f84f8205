/*
 * Moves the park's camera with four sliders and prints their values. SetData reads the camera's
 * place and size into the sliders before listening to them; from then on, a change to one of them
 * writes all four back through UpdateCamera.
 */
using System;
using System.Globalization;

namespace KivoroFramework;

/// <summary>To find the park's camera its place. It stays where the sliders leave it.</summary>
public class AmusementParkTestPanel : SquareBasePanel<APP.AmusementParkTestPanelRef, AmusementParkWaitInputNode>
{
    [Runtime] Camera _mainCamera;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _mainCamera = SquareMdu.ControllerGroup.SquareCameraCtrl.GetCurrentCamera();
        var place = _mainCamera.Transform.Position;
        float size = _mainCamera.OrthographicSize;
        Begin(viewRef.SliderX, -50, 50, place.X);
        Begin(viewRef.SliderY, -50, 50, place.Y);
        Begin(viewRef.SliderZ, -100, 0, place.Z);
        Begin(viewRef.SliderSize, 1, 20, size);
        // Listening starts after all four are set, or the first would move the camera with values
        // the others don't have yet.
        foreach (var slider in new[] { viewRef.SliderX, viewRef.SliderY, viewRef.SliderZ, viewRef.SliderSize })
            slider.OnValueChanged.Add(_ => UpdateCamera());
        UpdateCamera();
    }

    public override bool OnEscape()
    {
        Close();
        return true;
    }

    /// <summary>
    /// The assignment runs from left to right, so the range is in place before a value such as -20,
    /// which a default range could cut off.
    /// </summary>
    static void Begin(Slider slider, float min, float max, float value) => (slider.MinValue, slider.MaxValue, slider.Value) = (min, max, value);

    void UpdateCamera()
    {
        _mainCamera.Transform.Position = new(viewRef.SliderX.Value, viewRef.SliderY.Value, viewRef.SliderZ.Value);
        // The size set next only matters to an orthographic camera.
        _mainCamera.Orthographic = true;
        _mainCamera.OrthographicSize = viewRef.SliderSize.Value;
        (viewRef.Txt1.Text, viewRef.Txt2.Text) = (Tell("X", viewRef.SliderX), Tell("Y", viewRef.SliderY));
        (viewRef.Txt3.Text, viewRef.Txt4.Text) = (Tell("Z", viewRef.SliderZ), Tell("Size", viewRef.SliderSize));
    }

    static string Tell(string name, Slider slider) => string.Create(CultureInfo.InvariantCulture, $"{name}: {slider.Value:F1}");
}
