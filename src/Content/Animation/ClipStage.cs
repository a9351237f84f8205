/*
 * Sets up a dressed avatar and photographs clips on it. The constructor builds body, head and
 * clothes and hangs them on one figure; Strip then makes the two clips of a draft and goes through
 * the moments twice, first to measure, then to draw. Both passes use the same Pose function, so
 * the camera fits just what is drawn. Dispose must be called when the pictures are done.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Content.Avatar;
using Content.Modelling;
using Content.Modelling.Preview;
using Engine;
using Stage = Content.Modelling.Preview.Stage;

namespace Content.Animation;

/// <summary>A dressed avatar that shows clips.</summary>
sealed class ClipStage : IDisposable
{
    /// <summary>What must be seen, and how far it reaches around.</summary>
    static readonly (string Bone, float Around)[] ends = [("Head_M_point", .46f), ("Ankle_L", .26f), ("Ankle_R", .26f), ("Wrist_L", .16f), ("Wrist_R", .16f), ("Root_M", .2f)];

    readonly SceneObject figure, body, head;
    readonly EngineStage stage;
    readonly Vector3 from;
    readonly float zoom;

    /// <param name="turn">Degrees that the figure is seen from aside.</param>
    public ClipStage(string lookName, float turn, float zoom = 1)
    {
        this.zoom = zoom;
        float angle = turn * MathF.PI / 180;
        // About 6 units away in the direction of the turn and slightly raised; a turn of 0 looks
        // along the Z axis. Strip uses it again as the offset from its target.
        from = new Vector3(MathF.Sin(angle), .06f, MathF.Cos(angle)) * 6;
        var view = new Stage();
        stage = new(from, default, 25);
        figure = new("figure");
        figure.Add<ShapeScope>();
        var look = Looks.All[lookName];
        look.Colour(view);
        string[] names = [AvatarBody.BodyName, AvatarBody.HeadName, .. look.Wears];
        var models = new Model[names.Length];
        // Each model goes to the slot of its name, so the order holds although they are built in
        // parallel: body at 0, head at 1, clothes after them.
        Parallel.For(0, names.Length, i => models[i] = AvatarLibrary.Build(names[i]));
        var paint = PreviewCommand.Painter(view, models);
        body = stage.Add(models[0], 0, figure.Transform, paint);
        head = stage.Add(models[1], 0, stage.Bone("Head_M_point"), paint);
        foreach (var model in models.Skip(2))
            stage.Add(model, 0, figure.Transform, paint);
    }

    /// <summary>Moments of a clip side by side, as near as the whole of it can be seen.</summary>
    public Picture Strip(ClipDraft clip, int count, int width, int height, float begin = 0, float end = 1)
    {
        var (bodyClip, faceClip) = AvatarClips.Make(clip);
        void Pose(int moment)
        {
            // A loop divides by the count, since its end is its beginning again: 10 pictures of 1
            // s stand at 0 to .9. Other clips divide by one less, so that the last picture shows
            // the end.
            float time = bodyClip.Length * (begin + (end - begin) * moment / (clip.Loop ? count : count - 1));
            bodyClip.Apply(body, time);
            faceClip.Apply(head, time);
        }

        // The box starts inside out, so the first point sets both corners. "right" is level and
        // square to the view.
        Vector3 low = new(float.MaxValue), high = new(float.MinValue), right = Vector3.Normalize(new(from.Z, 0, -from.X));
        for (int i = 0; i < count; i++)
        {
            Pose(i);
            foreach (var (bone, around) in ends)
            {
                // The head is measured .3 above its joint, along the head's own upward direction,
                // so the spot follows a nod.
                var at = stage.Bone(bone).Position + (bone == "Head_M_point" ? Vector3.Transform(new(0, .3f, 0), stage.Bone(bone).Rotation) : default);
                Vector3 seen = new(Vector3.Dot(at, right), at.Y, 0);
                (low, high) = (Vector3.Min(low, seen - new Vector3(around)), Vector3.Max(high, seen + new Vector3(around)));
            }
        }
        var middle = (low + high) / 2;
        var target = right * middle.X + new Vector3(0, middle.Y, 0);
        // Half the height that the picture must span. The width is turned into height by the
        // picture's shape: at 156 by 290, a half width of .5 needs about .93.
        float half = MathF.Max((high.Y - low.Y) / 2, (high.X - low.X) / 2 * height / width) / zoom;
        // The angle whose half covers that height at the camera's distance, in degrees.
        stage.Look(target + from, target, 2 * MathF.Atan(half / from.Length()) * 180 / MathF.PI);

        var sheet = new Sheet(count, 1, width, height);
        // The camera stays put from here on, so the pictures can be compared with each other.
        for (int i = 0; i < count; i++)
        {
            Pose(i);
            sheet.Put(i, stage.Draw(width, height));
        }
        return sheet.Picture;
    }

    public void Dispose()
    {
        // The figure was made here and not by the stage, so it is destroyed here, before the stage
        // goes.
        EngineObject.DestroyNow(figure);
        stage.Dispose();
    }
}
