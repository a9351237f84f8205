/*
 * Makes three sheets of the garden's flowers: each one in all its shapes, each one large in its
 * Lush shape, and the seeds.
 */
using System;
using System.Linq;
using Content.Garden;

namespace Content.Sheets;

/// <summary>The life of every flower.</summary>
static class FlowerSheets
{
    const int Size = 300;

    public static void Make(string repository, string folder)
    {
        var shapes = Enum.GetValues<Shape>();
        // One column for each shape, so a flower fills exactly one row.
        var board = new Board("Flowers", shapes.Length, Size, Size);
        foreach (var flower in Flower.All)
            foreach (var shape in shapes)
            {
                var model = flower.Build(shape);
                // The label lists the triangles of each child of the root in turn, at three
                // indices each; every child must have a mesh.
                board.Add($"{flower.Id} {shape}  {string.Join(" ", model.Root.Children.Select(l => l.Mesh.Submeshes.Sum(s => s.Length) / 3))}", FlowerPictures.Draw(model, Size));
            }
        board.Save($"{folder}/flowers.png");
        var near = new Board("Flowers in bloom", 4, 520, 520);
        foreach (var flower in Flower.All)
            near.Add(flower.Id, FlowerPictures.Draw(flower.Build(Shape.Lush), 520));
        near.Save($"{folder}/flowers-near.png");
        var seeds = new Board("Seeds", 6, Size, Size);
        foreach (var flower in Flower.All)
            seeds.Add(flower.Id, FlowerPictures.Seed(flower));
        seeds.Save($"{folder}/flowers-seeds.png");
    }
}
