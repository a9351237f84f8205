/*
 * Draws each creature twice on one sheet: from the front with its triangle count, and from a slant
 * with another face. Eight columns hold four creatures in a row.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Creatures;
using Content.Modelling.Preview;

namespace Content.Sheets;

/// <summary>All creatures from the front, and with their other faces as a room shows them.</summary>
static class CreatureSheets
{
    const int Size = 360;

    public static void Make(string repository, string folder)
    {
        var board = new Board("Creatures", 8, Size, Size);
        foreach (var creature in Creature.All)
        {
            var model = creature.Build();
            // Three indices make a triangle; only the first child with a mesh is counted.
            int triangles = model.Root.Children.First(c => c.Mesh != null).Mesh.Submeshes.Sum(s => s.Length) / 3;
            board.Add($"{creature.English}  {triangles}", Draw("eyes", new(.1f, .12f, 1)));
            // The last character of File picks the face, so it stays the same on each run: "a" is
            // 97, which leaves 1 and gives "asleep".
            board.Add("", Draw((creature.File[^1] % 3) switch { 0 => "happy", 1 => "asleep", _ => "gape" }, new(.612f, .5f, .612f)));

            Picture Draw(string face, Vector3 from)
            {
                var middle = new Vector3(0, .26f, 0);
                // Normalizing keeps the eye 5 away for both directions, so both pictures have the
                // same scale.
                var stage = new Stage { Target = middle, Eye = middle + Vector3.Normalize(from) * 5, FieldOfView = 7.4f };
                stage.Add(model, 0, creature.Pose(face), Matrix4x4.Identity);
                return stage.Draw(Size, Size);
            }
        }
        board.Save($"{folder}/creatures.png");
    }
}
