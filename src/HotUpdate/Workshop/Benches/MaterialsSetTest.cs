/*
 * Shows a box whose measures are given to its material and not to its transform. Build loads the
 * material, finds the one with the expected shader and ties three sliders to the X of Length,
 * Width and Height. Update sends these to the shader each frame, so a slider needs to do no more
 * than write its field.
 */
using System.ComponentModel;
using System.Linq;
using System.Numerics;

[Description("A gift box that takes any size")]
public class MaterialsSetTest : Bench
{
    const string Box = "Assets/GameRes/Workshop/FallBackBox.mat", BoxShader = "Dot/FallBackBox";

    public MeshRenderer FallBackBox;
    public Vector4 Length = new(1.2f, 0, 0, 0), Width = new(0.8f, 0, 0, 0), Height = new(0.7f, 0, 0, 0);

    Material[] mates = [];
    Material mate;

    protected override void Build()
    {
        Stage.LookAt(new(0, 0.5f, 0), 3, 2.4f, 25, 20);
        var assets = new AssetHandleWrapperPool();
        this.Life.OnEnd(assets.Destroy);
        FallBackBox = Shapes.Add(Transform, PlainShapeKind.Box, Vector3.One, Color.White, new(0, 0.5f, 0)).Get<MeshRenderer>();
        FallBackBox.SharedMaterials = [assets.LoadAssetSync<Material>(Box)];
        mates = FallBackBox.SharedMaterials;
        mate = mates.LastOrDefault(static m => m != null && m.Shader.Name == BoxShader);
        Panel.Slider("Length", 0.3f, 2, Length.X, v => Length.X = v);
        Panel.Slider("Width", 0.3f, 2, Width.X, v => Width.X = v);
        Panel.Slider("Height", 0.3f, 1.5f, Height.X, v => Height.X = v);
    }

    void Update()
    {
        // Without a material of that shader there is nothing to size, and the box stays as Build
        // made it.
        if (mate == null)
            return;
        // The middle sits at half the height, 0.35 for 0.7, so the bottom stays on the ground as
        // the box grows.
        FallBackBox.Transform.LocalPosition = new(0, Height.X / 2, 0);
        mate.SetVector("_Length", Length);
        mate.SetVector("_Width", Width);
        mate.SetVector("_Height", Height);
    }
}
