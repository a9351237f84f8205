using System.Numerics;

/// <summary>Lays the same piece of meadow out again and again, as far as anybody can look.</summary>
public class SquareMeadow : Behaviour
{
    public float size = 24;

    /// <summary>How many pieces lie on each side of the middle one.</summary>
    public int across = 2, along = 2;

    public SceneObject piece;

    void Awake()
    {
        for (int x = -across; x <= across; x++)
            for (int z = -along; z <= along; z++)
                if ((x, z) != (0, 0))
                    Instantiate(piece, Transform).Transform.LocalPosition = new(x * size, 0, z * size);
    }
}
