using System;
using System.Linq;
using System.Numerics;
using Content.Animation;
using Content.Modelling;
using Content.Modelling.Preview;
using Content.Rooms;
using Content.Skills;
using Engine;

namespace Content.Sheets;

/// <summary>All furniture with somebody on each seat, and the room that everybody starts with.</summary>
static class RoomSheets
{
    const int Size = 400;

    static readonly string[] people = ["mia", "leo", "zoe"];

    /// <summary>As the room's camera looks.</summary>
    static readonly Vector3 towards = Vector3.Normalize(new(.612f, .5f, .612f));

    public static void Make(string repository, string folder)
    {
        var clips = AvatarClips.Read(repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);
        var figures = new CardPictures(people);
        var board = new Board("Furniture", 5, Size, Size);
        foreach (var piece in Furniture.All)
        {
            var model = piece.Build();
            float half = piece.Seats.Count > 0 ? 1.3f : MathF.Max(.4f, model.Root.Children[0].Mesh.Positions.Max(p => p.Length()) * .8f);
            var middle = new Vector3(0, piece.Hangs ? 0 : piece.Seats.Count > 0 ? .95f : half * .6f, 0);
            var stage = new Stage { Target = middle, Eye = middle + towards * 12 * half, FieldOfView = 2 * MathF.Atan(1 / 12f) * 180 / MathF.PI, Floor = !piece.Hangs };
            stage.Add(model, 0, _ => Matrix4x4.Identity, Matrix4x4.Identity);
            for (int i = 0; i < piece.Seats.Count; i++)
            {
                var seat = piece.Seats[i];
                figures.Put(stage, people[i % people.Length], clips[seat.Clip], 1, Matrix4x4.CreateRotationY(seat.Turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(seat.Place));
            }
            board.Add($"{piece.English}  {model.Root.Children[0].Mesh.Submeshes.Sum(s => s.Length) / 3}", stage.Draw(Size, Size));
        }
        board.Save($"{folder}/rooms.png");
        FirstRoom(repository).Save($"{folder}/rooms-first.png");
    }

    static Picture FirstRoom(string repository)
    {
        var middle = new Vector3(1.9f, 1.2f, 1.9f);
        using var stage = new EngineStage(middle + towards * 40, middle, 9.5f);
        BuiltAssets.Open(repository);
        (string Path, Vector3 Place, float Turn)[] things =
        [
            ("Shell/wall_left_mod", default, 0), ("Shell/wall_right_mod", default, 0), ("Shell/new_floor_mod", default, 0), ("Shell/wall_column_mod", default, 0),
            ("rug_round", new(2.2f, 0, 2.2f), 0), ("chair_soft", new(1, 0, 1.1f), 45), ("table_round", new(2.3f, 0, 2.2f), 0), ("lamp_mushroom", new(.4f, 0, 2.2f), 0), ("plant_leaves", new(2.6f, 0, .5f), 0),
        ];
        SceneObject[] made = [.. things.Select(t =>
        {
            var one = (SceneObject)EngineObject.Instantiate(BuiltAssets.Load<SceneObject>($"{FurnitureFiles.Folder}/{t.Path}.prefab"));
            one.Transform.Position = t.Place;
            one.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(t.Turn * MathF.PI / 180, 0, 0);
            return one;
        })];
        Loop.Frame(1 / 30.0);
        var picture = stage.Draw(1000, 1000);
        foreach (var one in made)
            EngineObject.DestroyNow(one);
        return picture;
    }
}
