/*
 * Draws small pictures of the props, the dice and a few spaces of the board. Each one goes through
 * Picture, which lets a callback fill a fresh MeshMaker, wraps the mesh in a model of one node and
 * has FurnitureFiles.Card turn that into the bytes of an image.
 */
using System;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Content.Rooms;

namespace Content.Boards;

// Pictures of props and tiles: on buttons, above heads, and on the page with the rules.
public sealed partial class BoardFiles
{
    const string Sprites = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_ludo_sprites", Served = "server/ludo";

    /// <summary>
    /// Directions to look from: the first mostly from the front, the second from higher up, so that
    /// the tops of flat tiles show.
    /// </summary>
    static readonly Vector3 facing = new(.35f, .4f, 1), above = new(.2f, 1.1f, 1);

    static void Pictures(Stage stage)
    {
        for (int i = 0; i < Things.Props.Length; i++)
        {
            // The place in Things.Props gives the number in the file name, so reordering the props
            // changes which picture is prop1.png.
            var (name, parts) = Things.Props[i];
            var picture = Picture(name, facing, maker => Array.ForEach(parts(), part => part.Build(maker, 0)));
            stage.Write($"{Sprites}/prop{i + 1}.png", picture);
            stage.Write($"{Served}/prop{i + 1}.png", picture);
        }
        Rule("throw", facing, maker => Things.Dice(0xFFFDF8, 0xF2776B).Build(maker, 0));
        Rule("colour", above, maker =>
        {
            Put(maker, 1, new(-.95f, 0, 0));
            Put(maker, 5, new(.95f, 0, -.35f));
        });
        Rule("wings", above, maker => Put(maker, 13, default));
        Rule("home", above, maker => Disc(maker, default, Pad, .5f, Cream, colours[2]));
        Rule("middle", above, maker => Put(maker, BoardPlan.End, default));

        // Rules are written for the server only, while props also go among the sprites.
        void Rule(string name, Vector3 from, Action<MeshMaker> make) => stage.Write($"{Served}/rule_{name}.png", Picture(name, from, make));
    }

    static byte[] Picture(string name, Vector3 from, Action<MeshMaker> make)
    {
        var maker = new MeshMaker();
        make(maker);
        var model = new Model { Name = name };
        model.Root.Add(new() { Name = name, Mesh = maker.Finish(name, null, null, null), Materials = [new() { Name = "Soft" }] });
        return FurnitureFiles.Card(model, from);
    }
}
