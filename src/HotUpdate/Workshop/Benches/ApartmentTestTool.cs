/*
 * Sets up three pieces of furniture, an avatar and a light whose numbers can be tuned by hand.
 * Begin picks a preset and builds the panel anew, so that the sliders start at its values. Slide
 * ties one slider to one number, and all of them share the light field: a move makes a changed
 * copy, keeps it there and hands it to the Stage.
 */
using System;
using System.ComponentModel;

/// <summary>Finds the numbers for a room's light. What it shows can be copied into <see cref="BenchLight.All"/>.</summary>
[Description("A room's light with sliders, on furniture and on somebody")]
public class ApartmentTestTool : Bench
{
    static readonly string[] furniture = ["sofa", "lamp_mushroom", "plant_leaves"];

    BenchLight light = BenchLight.All[0];

    protected override void Build()
    {
        Stage.LookAt(new(0, 0.9f, 0), 3.6f, 2.6f, 15, 10);
        AddAvatar(new(0.9f, 0, 0.4f));
        // Moves on only when an id was found, so pieces stand at X -1, 0 and 1, and a missing kind
        // leaves no gap.
        float at = -1;
        foreach (string kind in furniture)
            if (AssetIds.First(AssetCfg.EquipmentConfType.PrivateRoom, kind) is { } id)
                World.CreateFurniture(id, new(at++, 0, -0.6f));
        Panel.Buttons(("Usual", () => Begin(0)), ("Morning", () => Begin(1)), ("Night", () => Begin(2)));
        Begin(0);
    }

    void Begin(int preset)
    {
        light = BenchLight.All[preset];
        Stage.SetLight(light);
        Panel.Clear();
        Panel.Buttons(("Usual", () => Begin(0)), ("Morning", () => Begin(1)), ("Night", () => Begin(2)));
        Slide("Window", 0, 2, light.MainIntensity, static (l, v) => l with { MainIntensity = v });
        Slide("Its height", 0, 90, light.MainRotation.X, static (l, v) => l with { MainRotation = l.MainRotation with { X = v } });
        Slide("Its side", 0, 360, light.MainRotation.Y, static (l, v) => l with { MainRotation = l.MainRotation with { Y = v } });
        Slide("Faces", 0, 2, light.FaceIntensity, static (l, v) => l with { FaceIntensity = v });
        Slide("Sky", 0, 1.5f, light.Sky, static (l, v) => l with { Sky = v });
    }

    /// <summary>
    /// The lambda reads the field when the slider moves, so changes add up: Window at 1.5 stays
    /// when Sky then goes to 0.5.
    /// </summary>
    void Slide(string word, float min, float max, float value, Func<BenchLight, float, BenchLight> change) =>
        Panel.Slider(word, min, max, value, v => Stage.SetLight(light = change(light, v)));
}
