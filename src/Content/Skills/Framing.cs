using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Cfg;
using Content.Animation;
using Content.Avatar;
using Newtonsoft.Json.Linq;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Content.Skills;

/// <summary>How close cameras come to somebody who plays a clip, measured on its poses; and the seconds of it that make a small moving picture.</summary>
sealed class Framing
{
    /// <summary>Three quarters towards the camera; who lies shows their side instead of their soles.</summary>
    const float Facing = 197, Sideways = 115;

    /// <summary>The height of the cameras that look down on posts, and their angle.</summary>
    const float High = 6.29f, Down = 25;

    /// <summary>A phone's window, and the part of it above the page that covers its lower half.</summary>
    const float Narrow = .46f, UpperHalf = .45f;

    const float LongestPicture = 2.4f, ShortestPicture = 1.4f;
    const int EachMoment = 4;

    /// <summary>Above the hips.</summary>
    const float LyingHead = .4f;

    static readonly int root = AvatarRig.Rig["Root_M"], neck = AvatarRig.Rig["Head_M_point"];

    readonly ClipDraft clip;
    readonly List<(Vector3 Place, float Around)> body = [];
    readonly List<Vector3[]> poses = [];
    readonly List<Vector3> heads = [];

    public Framing(ClipDraft clip)
    {
        this.clip = clip;
        var moments = Motion.Of(clip);
        var figure = new Figure();
        for (int i = 0; i < moments.Length; i += EachMoment)
        {
            figure.Set(moments[i]);
            var joints = CardPictures.Joints(figure);
            poses.Add(Array.ConvertAll(joints[root..], joint => joint.Translation));
            heads.Add(Vector3.Transform(CardPictures.HeadMiddle, joints[neck]));
            body.AddRange(Around(i / EachMoment));
        }
    }

    /// <summary>Where the body looks when it is to look at the camera.</summary>
    public float Towards(float usual) => heads.Average(head => head.Y) - poses.Average(pose => pose[0].Y) < LyingHead ? Sideways : usual;

    // With hair, and a hat perhaps.
    IEnumerable<(Vector3 Place, float Around)> Around(int pose) => poses[pose].Select(place => (place, .1f)).Append((heads[pose], .5f));

    static float Sin(float degrees) => MathF.Sin(degrees * MathF.PI / 180);
    static float Cos(float degrees) => MathF.Cos(degrees * MathF.PI / 180);

    /// <summary>What a camera sees that looks down: the middle and half the size of the body, sideways and upwards.</summary>
    static (Vector2 Middle, Vector2 Half) Seen(IEnumerable<(Vector3 Place, float Around)> body, float down, float turn)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (place, around) in body)
        {
            float sideways = place.X * Cos(turn) + place.Z * Sin(turn), away = place.Z * Cos(turn) - place.X * Sin(turn);
            var at = new Vector2(sideways, place.Y * Cos(down) + away * Sin(down));
            (low, high) = (Vector2.Min(low, at - new Vector2(around)), Vector2.Max(high, at + new Vector2(around)));
        }
        return ((low + high) / 2, (high - low) / 2);
    }

    /// <summary>How far the camera moves sideways and forward from <paramref name="away"/>, so that the body's middle is so far above the picture's.</summary>
    static float[] Offset(Vector2 middle, float away, float above) => [Round(middle.X), Round((middle.Y - above - High * Cos(Down)) / Sin(Down) + away)];

    static float Round(float number) => MathF.Round(number, 3);

    public OnBoardingData OnBoarding(string graph, string node, long number, int id)
    {
        float facing = Towards(Facing);
        var (middle, half) = Seen(body, Down, facing);
        float card = MathF.Max(half.X, half.Y) * 1.04f, full = MathF.Max(half.Y * 1.25f, half.X / Narrow);
        float upper = MathF.Max(half.Y * 2.6f, half.X / Narrow);
        var (low, high) = (body.Aggregate(new Vector3(9), (a, b) => Vector3.Min(a, b.Place - new Vector3(b.Around))), body.Aggregate(new Vector3(-9), (a, b) => Vector3.Max(a, b.Place + new Vector3(b.Around))));
        var (begin, end) = Stretch();
        return new()
        {
            Id = id, PId = number, GraphId = graph, NodeId = node, SnapTime = { begin, end },
            MainDirection = facing, FullSize = Round(full), FullPosition = { Offset(middle, 10.8f, 0) }, HalfSize = Round(upper), HalfPosition = { Offset(middle, 14.8f, upper * UpperHalf) },
            StateDirection = facing, StateSize = Round(upper), StatePosition = { Offset(middle, 16.66f, upper * UpperHalf) },
            CardDirection = facing, CardSize = Round(card), CardPosition = { Offset(middle, 10.8f, 0) },
            Size = { Round(high.X - low.X), Round(high.Y), Round(high.Z - low.Z) },
        };
    }

    /// <param name="moment">Seconds into the clip.</param>
    /// <param name="seat">Where the clip plays on a thing, and corners of that.</param>
    public QbtPhotoData Photo(string graph, string node, long number, int id, float moment, Matrix4x4? seat = null, params IEnumerable<Vector3> thing)
    {
        const float down = 10, away = 10.8f, high = 3.15f;
        var place = seat ?? Matrix4x4.Identity;
        var (middle, half) = Seen(body.Select(part => (Vector3.Transform(part.Place, place), part.Around)).Concat(thing.Select(corner => (corner, 0f))), down, Facing);
        return new()
        {
            Id = id, PId = number, GraphId = graph, NodeId = node, SnapTime = Round(moment), MainDirection = Facing, Size = Round(MathF.Max(half.X, half.Y) * 1.06f),
            Position = { Round(middle.X), Round((middle.Y + away * Sin(down)) / Cos(down) - high) },
        };
    }

    /// <summary>A row of a table of stickers. Who stands is seen from the hips up.</summary>
    /// <param name="moment">Seconds into the clip.</param>
    public JObject Sticker(int id, string name, float moment)
    {
        const int down = 5, away = 10, side = 480;
        const float turn = 190;
        int pose = Math.Clamp((int)(moment * Motion.Rate / EachMoment), 0, poses.Count - 1);
        bool stands = heads[pose].Y > 1.5f;
        var (middle, half) = Seen(Around(pose).Where(part => !stands || part.Place.Y > .95f), down, turn);
        return new()
        {
            ["ConfigId"] = id, ["AnimationName"] = name, ["CameraRotationX"] = down, ["CameraPositionX"] = Round(middle.X),
            ["CameraPositionY"] = Round((middle.Y + away * Sin(down)) / Cos(down)), ["CameraPositionZ"] = -away, ["CameraSize"] = Round(MathF.Max(half.X, half.Y) * 1.02f),
            ["AvatarRotationY"] = turn, ["Width"] = side, ["Height"] = side, ["SlotId"] = "0800000000600000",
        };
    }

    /// <summary>All of a short clip; of a long one what begins and ends most alike.</summary>
    (float Begin, float End) Stretch()
    {
        if (clip.Length <= LongestPicture)
            return (0, Round(clip.Length));
        const float each = (float)EachMoment / Motion.Rate;
        int shortest = (int)(ShortestPicture / each), longest = (int)(LongestPicture / each);
        var best = (Begin: 0, End: longest, Jump: float.MaxValue);
        for (int begin = 0; begin < poses.Count; begin++)
            for (int end = begin + shortest; end < poses.Count && end <= begin + longest; end++)
                if (Jump(begin, end) is var jump && jump < best.Jump - 1e-4f)
                    best = (begin, end, jump);
        return (Round(best.Begin * each), Round(best.End * each));
    }

    // Standing still all the time would be a loop too: what moves in between counts for it.
    float Jump(int begin, int end) => Apart(poses[begin], poses[end]) - .12f * Apart(poses[begin], poses[(begin + end) / 2]);

    static float Apart(Vector3[] a, Vector3[] b)
    {
        float sum = 0;
        for (int i = 0; i < a.Length; i++)
            sum += Vector3.Distance(a[i], b[i]);
        return sum / a.Length;
    }
}
