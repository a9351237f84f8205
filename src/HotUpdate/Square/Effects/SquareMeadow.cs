using System.Numerics;

/// <summary>Lays the same piece of meadow out again and again, as far as anybody can look.</summary>
public class SquareMeadow : Behaviour
{
    public float size = 24;

    /// <summary>How many pieces lie on each side of the middle one.</summary>
    public int across = 2, along = 2;

    /// <summary>How many lie behind it: none where the sea is.</summary>
    public int behind = 2;

    public SceneObject piece;

    // On the home page it never shows.
    void Start()
    {
        for (int x = -across; x <= across; x++)
            for (int z = -along; z <= behind; z++)
                if ((x, z) != (0, 0))
                    Instantiate(piece, Transform).Transform.LocalPosition = new(x * size, 0, z * size);
    }
}
