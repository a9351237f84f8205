/*
 * Builds glasses from a rim radius that the derived class gives by direction. Make adds the bridge
 * and temples as strands and leaves rims and panes to Lenses, which reads the radius, thickness
 * and colours when it builds its mesh. Place puts the front of the frame on one curved surface, so
 * the parts meet. Shapes are worked out for one side and mirrored by a factor of -1 or 1.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Glasses: two rims that follow the face, a bridge, temples to the ears, and perhaps tinted panes.</summary>
public abstract class Eyewear(string name, params int[] colours) : HeadWear(name, "glasses", colours)
{
    /// <summary>The rim's radius by direction, from straight up towards the outside.</summary>
    protected abstract float Rim(float angle);

    protected float Thick = .0062f;

    /// <summary>None for clear glass.</summary>
    protected int? PaneRgb;

    static readonly Vector2 eye = new(.1010f, 1.8700f);

    /// <summary>
    /// The surface falls back towards the sides as a face does: at eye height, z is .250 in the
    /// middle and .235 at x = .1.
    /// </summary>
    static Vector3 Place(float x, float y) => new(x, y, .250f - x * x * 1.50f - (y - 1.87f) * (y - 1.87f) * .5f);

    protected override void Make()
    {
        // lines of shadow across the face look like dirt
        CastsShadow = false;
        Parts.Add(new Lenses(this));
        var frame = Colour.Of(Colours[0], .7f);
        // The inner and outer edges of the rim, at a quarter turn to either side; bridge and
        // hinges start there.
        float inner = eye.X - Rim(-MathF.PI / 2), outer = eye.X + Rim(MathF.PI / 2);
        Add(new Strand(_ => Vector3.UnitY, new(Place(-inner, 1.884f), Thick), new(Place(0, 1.892f), Thick), new(Place(inner, 1.884f), Thick)) { Root = frame, Tip = frame, Flat = 1, Ridge = 0, Steps = 5, Around = 6 });
        for (int side = -1; side <= 1; side += 2)
        {
            var (hinge, outwards) = (Place(outer * side, 1.885f), Vector3.UnitX * side);
            Add(new Strand(_ => outwards, new(hinge, Thick), new(new Vector3(.262f * side, 1.893f, .08f), Thick), new(new Vector3(.272f * side, 1.897f, -.02f), Thick), new(new Vector3(.270f * side, 1.870f, -.065f), Thick * .8f)) { Root = frame, Tip = frame, Flat = .8f, Ridge = 0, Steps = 7, Around = 6 });
        }
    }

    sealed class Lenses(Eyewear wear) : IPart
    {
        public void Build(MeshMaker mesh, int level)
        {
            int n = level switch { 0 => 32, 1 => 18, _ => 10 }, m = level switch { 0 => 6, 1 => 5, _ => 4 };
            for (int side = -1; side <= 1; side += 2)
            {
                Vector3 At(int i)
                {
                    // Angles above half a turn become negative, so Rim gets values from -pi to pi,
                    // with the nose side below zero.
                    float a = i * MathF.Tau / n, r = wear.Rim(a > MathF.PI ? a - MathF.Tau : a);
                    return Place((eye.X + MathF.Sin(a) * r) * side, eye.Y + MathF.Cos(a) * r);
                }
                var points = new Vector3[n, m + 1];
                for (int i = 0; i < n; i++)
                {
                    var p = At(i);
                    // The direction of the rim comes from both neighbours; adding n - 1 rather
                    // than taking 1 away keeps the index from going negative at i = 0.
                    var along = Vector3.Normalize(At((i + 1) % n) - At((i + n - 1) % n));
                    var front = Vector3.Normalize(new Vector3(p.X * 2.2f, 0, 1));
                    var outwards = Vector3.Cross(along, front);
                    for (int j = 0; j <= m; j++)
                    {
                        float b = j * MathF.Tau / m;
                        points[i, j] = p + (outwards * MathF.Cos(b) + front * MathF.Sin(b)) * wear.Thick;
                    }
                }
                var frame = Colour.Of(wear.Colours[0], .7f);
                mesh.Submesh = 0;
                // Mirroring reverses the order of the corners, so the winding is tested: the
                // surface at [0, 0] has to face away from the tube's centre line.
                var way = Vector3.Cross(points[0, 1] - points[0, 0], points[1, 0] - points[0, 0]);
                mesh.Net(points, true, (_, _) => frame, Vector3.Dot(way, points[0, 0] - At(0)) < 0);
                if (wear.PaneRgb is not int tint)
                    continue;
                mesh.Submesh = 1;
                var pane = Colour.Of(tint);
                int middle = mesh.Corner(Place(eye.X * side, eye.Y), Vector3.UnitZ, pane);
                var rim = new int[n];
                // The pane is a fan around its middle, and its rim has four fifths of the tint's
                // colour with the same alpha.
                for (int i = 0; i < n; i++)
                    rim[i] = mesh.Corner(At(i), Vector3.Normalize(new Vector3(At(i).X * 1.2f, 0, 1)), pane * new Vector4(.8f, .8f, .8f, 1));
                for (int i = 0; i < n; i++)
                    if (side < 0)
                        mesh.Triangle(middle, rim[i], rim[(i + 1) % n]);
                    else
                        mesh.Triangle(middle, rim[(i + 1) % n], rim[i]);
            }
        }
    }
}
