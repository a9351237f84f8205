using System;
using System.Collections.Generic;
using Vector4 = System.Numerics.Vector4;

/// <summary>The parts of a model that show a picture.</summary>
class PictureFace
{
    readonly List<(MeshRenderer Renderer, Material[] Before)> parts = [];

    public void Find(SceneObject model)
    {
        foreach (var renderer in model.GetAllInChildren<MeshRenderer>(true))
            if (Array.Exists(renderer.SharedMaterials, ContainerViewHelper.ShowsPictures))
                parts.Add((renderer, renderer.SharedMaterials));
    }

    /// <summary>Cut around its middle.</summary>
    /// <param name="shape">Width by height of the place.</param>
    public void Paint(Texture2D picture, float shape)
    {
        float wider = picture.Width / (float)picture.Height / shape;
        var part = wider > 1 ? new Vector4(1 / wider, 1, (1 - 1 / wider) / 2, 0) : new Vector4(1, wider, 0, (1 - wider) / 2);
        foreach (var (renderer, _) in parts)
        {
            if (renderer == null)
                continue;
            foreach (var material in renderer.Materials)
            {
                ContainerViewHelper.ContainerMaterialBaseMapUpdate(material, picture);
                material.SetTextureScaleOffset("_BaseMap", part);
            }
        }
    }

    /// <summary>As the model was made.</summary>
    public void Restore()
    {
        foreach (var (renderer, materials) in parts)
            if (renderer != null)
                renderer.SharedMaterials = materials;
    }

    /// <summary>The next one to use the model must not see this picture.</summary>
    public void Leave()
    {
        Restore();
        parts.Clear();
    }
}
