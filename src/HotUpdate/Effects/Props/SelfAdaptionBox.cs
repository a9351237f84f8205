/*
 * Shows either a box or a flat sheet at a given size, and tells the materials gathered in Awake
 * the same scale.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A parcel as large as the thing that it stands for; flat things lie under a sheet.</summary>
public class SelfAdaptionBox : Behaviour
{
    [Runtime] public List<Material> materials = [];
    public SceneObject boxGameObject, planeGameObject;
    [Runtime] public Vector3 scale;

    void Awake() => materials = [.. GetAllInChildren<Renderer>().SelectMany(r => r.Materials)];

    public void SetSizeScele(Vector3 sizeScale)
    {
        Transform.LocalScale = Vector3.One;
        // Anything lower than 1 counts as flat and is given height 1.
        bool isFlat = sizeScale.Y < 1;
        if (isFlat)
        {
            sizeScale.Y = 1;
        }
        else if (sizeScale.X > sizeScale.Z)
        {
            // The longer side has to lie along Z: (3, 2, 1) becomes (1, 2, 3), and the quarter
            // turn puts the 3 back along X.
            sizeScale = new(sizeScale.Z, sizeScale.Y, sizeScale.X);
            boxGameObject.Transform.LocalEuler = new(0, 90, 0);
        }
        scale = sizeScale;
        boxGameObject.SetActive(!isFlat);
        planeGameObject.SetActive(isFlat);
        (isFlat ? planeGameObject : boxGameObject).Transform.LocalScale = scale;
        foreach (var material in materials)
            material.SetVector("_Scale", new(scale, 0));
    }
}
