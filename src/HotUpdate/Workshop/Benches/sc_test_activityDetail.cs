/*
 * Shows a picture on a canvas and a slider that fills by itself. Build makes the slider first,
 * because Fill writes to it at once. Fill and UpdateSlider both stop the routine in running before
 * they set anything, so only one of them drives the bar.
 */
using System;
using System.ComponentModel;
using Extension;

/// <summary>How far an activity has come, and its picture.</summary>
[Description("An activity's card: its picture, and a bar that fills")]
public class sc_test_activityDetail : Bench
{
    const float Most = 4, From = 1, To = 3, Seconds = 1;

    Slider SliderRoundImg;
    Routine running;

    protected override void Build()
    {
        var canvas = new SceneObject("Card", Transform, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        var picture = new SceneObject("ActivityImg", canvas.Transform, ui: true).Add<Image>();
        (picture.Rect.AnchorMin, picture.Rect.AnchorMax, picture.Rect.SizeDelta) = (new(0.4f, 0.65f), new(0.4f, 0.65f), new(360, 360));
        picture.LoadImageFromUrlAsync("Assets/GameRes/Avatar/Paint/paint_hearts.png");
        // The slider is only for show here, so moves of it lead to nothing else.
        SliderRoundImg = Panel.Slider("Progress", 0, Most, 0.1f, static _ => { });
        Panel.Button("Button", () => UpdateSlider(Most));
        Panel.Button("Again", Fill);
        Fill();
    }

    void Fill()
    {
        running?.Stop();
        running = this.Life.Run(Filling());
    }

    System.Collections.IEnumerator Filling()
    {
        for (float passed = 0; passed < Seconds; passed += Time.Delta)
        {
            // Goes evenly from 1 to 3 within a second: after 0.25 seconds it stands at 1.5.
            SliderRoundImg.Value = From + Math.Clamp(passed / Seconds, 0, 1) * (To - From);
            yield return null;
        }
        // The loop ends without drawing the full second, so the end value is set here.
        SliderRoundImg.Value = To;
    }

    void UpdateSlider(float target)
    {
        // A fill still under way would overwrite the target in the next frame.
        running?.Stop();
        SliderRoundImg.Value = target;
    }
}
