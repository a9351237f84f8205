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
        foreach (var floor in around.Find("Floor").SceneObject.GetAllInChildren<MeshRenderer>(true))
            floor.SetProperties(look);
        foreach (var plants in around.Find("Meadow").SceneObject.GetAllInChildren<MeshRenderer>(true).Where(one => one.Name != "Lanterns"))
            plants.Enabled = !isHere || !isBare && !(hasSea && plants.Transform.Position.Z > SquareGroundCtrl.LastRow);
    }
}
