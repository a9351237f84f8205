/*
 * Builds the model of a seed bag: three boards for the paper, the strip on top and the label, and
 * the flower's own picture before them. Everything is gathered in one Piece, and its levels are
 * then hung under the model's root.
 */
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;
using Content.Rooms;

namespace Content.Garden;

/// <summary>A paper bag of seeds with its flower on the front.</summary>
static class Packet
{
    public static Model Build(Flower flower)
    {
        // Both papers are mixed from the flower's own page colours, so a new flower needs no
        // colours for its bag.
        var (page, none) = (flower.Colours, Quaternion.Identity);
        int paper = Colour.Mix(page.Light, page.Dark, .55f), strong = Colour.Mix(page.Dark, page.Pot, .45f);
        var piece = new Piece(flower.Id + "_seed", null);
        List<IPart> parts =
        [
            new Board(new(0, .3f, 0), new(.235f, .3f, .04f), .035f, Colour.Of(paper, .1f), none),
            new Board(new(0, .6f, 0), new(.25f, .05f, .046f), .02f, Colour.Of(strong, .1f), none),
            new Board(new(0, .285f, .036f), new(.185f, .2f, .012f), .012f, Colour.Of(0xFFFDF8, .1f), none),
            flower.OnPacket(Matrix4x4.CreateScale(.92f) * Matrix4x4.CreateRotationX(1.32f) * Matrix4x4.CreateTranslation(0, .29f, .06f)),
        ];
        // Parts and material must be in the piece before Levels is read below.
        piece.Parts.AddRange(parts);
        piece.Materials.Add(new() { Name = "Soft" });
        var model = new Model { Name = flower.Id + "_seed" };
        foreach (var level in piece.Levels())
            model.Root.Add(level);
        return model;
    }
}
