using System.Linq;

/// <summary>What a part of town looks like, for as long as it shows: its ground, and whether the meadow's plants grow there.</summary>
public class SquarePlace : Behaviour
{
    /// <summary>The meadow's own without one.</summary>
    public Texture ground;
    public Color grass = Color.White, grassDeep = Color.White, path = Color.White, seam = Color.White;
    public bool isBare;

    /// <summary>Nothing grows behind the people.</summary>
    public bool hasSea;

    void OnEnable() => Dress(true);

    void OnDisable() => Dress(false);

    void Dress(bool isHere)
    {
        var around = Transform.Parent.Parent;
        // The whole square may be going.
        if (around.Find("Floor") is not { } floors || around.Find("Meadow") is not { } meadow)
            return;
        PropertyBlock look = null;
        if (isHere && ground != null)
        {
            look = new();
            look.SetTexture("_Ground", ground);
            look.SetColor("_Grass", grass);
            look.SetColor("_GrassDeep", grassDeep);
            look.SetColor("_Path", path);
            look.SetColor("_Seam", seam);
        }
        foreach (var floor in floors.SceneObject.GetAllInChildren<MeshRenderer>(true))
            floor.SetProperties(look);
        foreach (var plants in meadow.SceneObject.GetAllInChildren<MeshRenderer>(true).Where(one => one.Name != "Lanterns"))
            plants.Enabled = !isHere || !isBare && !(hasSea && plants.Transform.Position.Z > SquareGroundCtrl.LastRow);
    }
}
