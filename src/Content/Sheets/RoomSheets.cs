/*
 * Makes three sheets: every piece of furniture with its seats taken, each kind of seat from two
 * sides, and the furnished rooms. The first two use the preview's Stage with figures posed by
 * clips, and share the clips and figures that Make reads. The third loads built prefabs into an
 * EngineStage and lays them out from the server's rooms.json, so the content has to be built
 * before. One engine stage serves all rooms, and each room is destroyed before the next is put
 * together.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Animation;
using Content.Modelling;
using Content.Modelling.Preview;
using Content.Rooms;
using Content.Skills;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Sheets;

/// <summary>All furniture with somebody on each seat, and the furnished rooms.</summary>
static class RoomSheets
{
    const int Size = 400;

    /// <summary>
    /// Seats take these in turn, so a fourth seat gets the first again.
    /// </summary>
    static readonly string[] people = ["mia", "leo", "zoe"];

    /// <summary>As the room's camera looks.</summary>
    static readonly Vector3 towards = Vector3.Normalize(new(.612f, .5f, .612f));

    public static void Make(string repository, string folder)
    {
        // Problems in clips are passed over here; a seat whose clip is missing still fails at the
        // lookup.
        var clips = AvatarClips.Read(repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);
        var figures = new CardPictures();
        var board = new Board("Furniture", 5, Size, Size);
        foreach (var piece in Furniture.All)
        {
            var model = piece.Build();
            // Half of what the picture must show. Seats get a fixed 1.3 to leave room for people;
            // other pieces get .8 of the distance from the origin to their farthest corner, but at
            // least .4.
            float half = piece.Seats.Count > 0 ? 1.3f : MathF.Max(.4f, model.Root.Children[0].Mesh.Positions.Max(p => p.Length()) * .8f);
            var middle = new Vector3(0, piece.Hangs ? 0 : piece.Seats.Count > 0 ? .95f : half * .6f, 0);
            // Distance and angle belong together: from 12 halves away, twice the arctangent of
            // 1/12 shows one half on either side of the middle. For 1.3 the eye is 15.6 away and
            // the angle about 9.5 degrees.
            var stage = new Stage { Target = middle, Eye = middle + towards * 12 * half,
                FieldOfView = 2 * MathF.Atan(1 / 12f) * 180 / MathF.PI, Floor = !piece.Hangs };
            stage.Add(model, 0, _ => Matrix4x4.Identity, Matrix4x4.Identity);
            for (int i = 0; i < piece.Seats.Count; i++)
            {
                var seat = piece.Seats[i];
                // Turned first and moved after; the other way round, the turn would swing the
                // seat's place about the origin.
                figures.Put(stage, people[i % people.Length], clips[seat.Clip], 1,
                    Matrix4x4.CreateRotationY(seat.Turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(seat.Place));
            }
            // The number after the name is the count of triangles, three indices to each.
            board.Add($"{piece.English}  {model.Root.Children[0].Mesh.Submeshes.Sum(s => s.Length) / 3}", stage.Draw(Size, Size));
        }
        board.Save($"{folder}/rooms.png");
        Seats(clips, figures).Save($"{folder}/rooms-seats.png");
        Rooms(repository, folder);
    }

    /// <summary>Somebody on every kind of seat, from the side and from ahead: whether they sink in or hover.</summary>
    static Board Seats(Dictionary<string, ClipDraft> clips, CardPictures figures)
    {
        var board = new Board("Seats", 6, Size, Size);
        // The first piece of each class stands for its kind.
        foreach (var piece in Furniture.All.Where(piece => piece.Seats.Count > 0).DistinctBy(piece => piece.GetType()))
            foreach (var (view, from) in new[] { ("side", new Vector3(1, .12f, 0)), ("ahead", new(.45f, .35f, .8f)) })
            {
                var middle = new Vector3(0, .85f, piece.Seats[0].Place.Z);
                var stage = new Stage { Target = middle, Eye = middle + Vector3.Normalize(from) * 14, FieldOfView = 9.5f };
                stage.Add(piece.Build(), 0, _ => Matrix4x4.Identity, Matrix4x4.Identity);
                for (int i = 0; i < piece.Seats.Count; i++)
                    figures.Put(stage, people[i % people.Length], clips[piece.Seats[i].Clip], 1,
                        Matrix4x4.CreateRotationY(piece.Seats[i].Turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(piece.Seats[i].Place));
                board.Add($"{piece.English}, {view}", stage.Draw(Size, Size));
            }
        return board;
    }

    /// <summary>The furnished rooms, as somebody finds them who opens one.</summary>
    static void Rooms(string repository, string folder)
    {
        var middle = new Vector3(1.9f, 1.2f, 1.9f);
        // From 40 away, 9.5 degrees show about 3.3 units on either side of the middle.
        using var stage = new EngineStage(middle + towards * 40, middle, 9.5f);
        BuiltAssets.Open(repository);
        var board = new Board("Furnished rooms", 4, 600, 600);
        foreach (var room in JObject.Parse(File.ReadAllText(Path.Combine(repository, "build/content/server/rooms.json")))["rooms"])
        {
            string[] shell = ["wall_left_mod", "wall_right_mod", "new_floor_mod"];
            // The three parts take the room's colours in the same order, and the column shares the
            // left wall's.
            List<SceneObject> made = [.. shell.Select((s, i) => Put("Shell/" + s, default, 0, (string)room["colours"][i])),
                Put("Shell/wall_column_mod", default, 0, (string)room["colours"][0])];
            // Anything at x 16 or beyond marks a wider room, which gets a second left wall and
            // floor 4 units further along x.
            if (room["things"].Any(thing => (int)thing["at"]["x"] >= 16))
                made.AddRange(new[] { 0, 2 }.Select(part => Put("Shell/" + shell[part], new(4, 0, 0), 0, (string)room["colours"][part])));
            // The cells taken by what stands so far. Things are laid in the order of the file, so
            // a table has to come before what lies on it; otherwise that is put at floor height.
            var standing = new List<(Furniture Piece, int X, int Z, int Width, int Depth)>();
            foreach (var thing in room["things"])
            {
                // A thing names a piece or a category; a category gives its first piece, and an
                // unknown name throws.
                var piece = Furniture.All.First(f => f.Id == (string)thing["what"] || f.Category == (string)thing["what"]);
                int x = (int)thing["at"]["x"], y = (int)thing["at"]["y"], z = (int)thing["at"]["z"], turn = (int)thing["turn"];
                // A quarter turn swaps the footprint: 3 by 1 cells turned by 90 take 1 by 3.
                var (width, high, depth) = turn % 180 == 0 ? piece.Size : (piece.Size.Z, piece.Size.Y, piece.Size.X);
                if (piece.Hangs)
                {
                    // Side 4 is the wall along x, where z is 0; any other side is the wall along
                    // z, where x is 0.
                    bool isLeft = (int)thing["side"] == 4;
                    made.Add(Put(piece.Id, new Vector3(isLeft ? x + width / 2f : 0, y + high / 2f,
                        isLeft ? 0 : z + width / 2f) * Furniture.Cell, isLeft ? -90 : 0));
                    continue;
                }
                // The whole footprint must lie within the carrier's. If none fits, Find gives a
                // default tuple, whose Piece is null.
                var below = piece.GoesOnTop ? standing.Find(s => s.Piece.Carries && s.X <= x && s.Z <= z && s.X + s.Width >= x + width && s.Z + s.Depth >= z + depth).Piece : null;
                // The file gives a corner in cells, the scene wants the middle in units: x 3 with
                // width 2 becomes 4 cells, times Cell.
                made.Add(Put(piece.Id, new Vector3(x + width / 2f, below?.Size.Y ?? 0, z + depth / 2f) * Furniture.Cell, turn));
                standing.Add((piece, x, z, width, depth));
            }
            Loop.Frame(1 / 30.0);
            board.Add((string)room["name"], stage.Draw(600, 600));
            // Whatever stayed would show up in the next room's picture, as the stage is the same.
            made.ForEach(EngineObject.DestroyNow);
        }
        board.Save($"{folder}/rooms-furnished.png");
    }

    static SceneObject Put(string path, Vector3 place, float turn, string colour = null)
    {
        var made = (SceneObject)EngineObject.Instantiate(BuiltAssets.Load<SceneObject>($"{FurnitureFiles.Folder}/{path}.prefab"));
        made.Transform.Place(place, Angles.ToRotation(0, turn, 0));
        // Only the shell is given a colour, as hex digits without the leading sign; furniture
        // keeps its own materials.
        if (colour != null)
            foreach (var renderer in made.GetAllInChildren<MeshRenderer>())
                renderer.Material.SetColor("_BaseColor", Color.Parse("#" + colour));
        return made;
    }
}
