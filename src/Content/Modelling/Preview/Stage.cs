/*
 * Renders in software. Add poses a model and stores its triangles in world space; Draw then fills
 * a shadow map seen from the sun, projects all corners and works through bands of rows in
 * parallel. In each band solid triangles first compete for the samples, the winners are shaded
 * once, and thin ones (decals and glass) are blended on top. Blocks of samples are then averaged
 * into pixels. The shadow map and its two axes are shared state, which DrawShadow must set before
 * Shade or Behind ask Lit for sunlight.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;

namespace Content.Modelling.Preview;

/// <summary>
/// Draws models without a graphics card, to judge them: one sun with a soft shadow, light from sky and ground, a thin rim.
/// </summary>
public sealed class Stage
{
    /// <summary>
    /// One submesh ready to draw. Its corner arrays are in world space and shared with the other
    /// submeshes of the same mesh.
    /// </summary>
    sealed class Item
    {
        public Vector3[] Positions, Normals;
        public Vector4[] Colours;
        public Vector2[] Uv, Uv2;
        public int[] Indices;
        public ModelMaterial Material;
        public Picture Base, Tint;
        public Vector4 TintColour;
        public Func<Vector2, bool> Hidden;
    }

    readonly List<Item> items = [];

    public Vector3 Eye = new(0, 1.45f, 5.6f), Target = new(0, 1.13f, 0);
    public float FieldOfView = 27;
    public Vector3 Sun = Vector3.Normalize(new(.42f, .78f, .62f));
    public Vector4 Back = Colour.Of(0xFCE3D6);
    public bool Floor = true;

    /// <summary>Leaves the background transparent.</summary>
    public bool Clear;

    /// <summary>Instead of colours: red is half the light on hair, green skin, blue brows.</summary>
    public bool Parts;

    /// <summary>
    /// EyeTone starts at zero, and a tone whose W is 0 makes Shade ignore the tint mask, so such
    /// eyes keep the colours of their texture.
    /// </summary>
    public Vector4 SkinTone = Vector4.One, HairTone = Vector4.One, EyeTone, BrowTone = Vector4.One;

    /// <summary>Says by the second coordinates of a skin corner whether cloth covers it; for all that is added from then on.</summary>
    public Func<Vector2, bool> Hidden = _ => false;

    const int ShadowSize = 2048;
    /// <summary>
    /// World units from the map's centre to its edge: a texel is 3.8 / 2048, about .0019 units
    /// wide, and what lies outside casts no shadow.
    /// </summary>
    const float ShadowReach = 1.9f;
    /// <summary>
    /// Rented by DrawShadow and given back at the end of Draw, so it is valid only in between, and
    /// one stage can't run two draws at once.
    /// </summary>
    float[] shadow;

    /// <summary>Seen from the sun.</summary>
    Vector3 shadowRight, shadowUp;

    /// <summary>
    /// Linear light for each sRGB byte, so that Sample needs no power function for each texel.
    /// </summary>
    static readonly float[] linear = [.. Enumerable.Range(0, 256).Select(i => Colour.Linear(i / 255f))];

    public int Triangles { get; private set; }

    /// <summary>Looks from there at all that stands on it, as close as it allows.</summary>
    /// <param name="lowest">What is below may be cut off.</param>
    public void Fit(Vector3 towards, float lowest = float.MinValue)
    {
        // The direction must have unit length and must not be vertical, or the cross product has
        // no length to normalise. At least one corner has to lie above the lowest height.
        const float far = 6, air = 1.08f;
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, towards));
        var up = Vector3.Cross(towards, right);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var item in items)
            foreach (var place in item.Positions)
                if (place.Y > lowest)
                {
                    var at = new Vector2(Vector3.Dot(place, right), Vector3.Dot(place, up));
                    (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
                }
        // The larger extent sets the angle, which suits a square picture: an extent of 2 gives a
        // half of 1.08, and 2 * atan(1.08 / 6) is about 20.4 degrees.
        float half = MathF.Max(high.X - low.X, high.Y - low.Y) / 2 * air;
        var middle = (low + high) / 2;
        Target = right * middle.X + up * middle.Y;
        Eye = Target + towards * far;
        FieldOfView = 2 * MathF.Atan(half / far) * 180 / MathF.PI;
    }

    /// <param name="bones">World placements by bone name.</param>
    public void Add(Model model, int level, Func<string, Matrix4x4> bones, Matrix4x4 place, IReadOnlyDictionary<string, float> shapes = null)
    {
        // Decoded once for each call, however many submeshes use the same texture.
        var pictures = new Dictionary<string, Picture>();
        AddNode(model.Root, place);

        void AddNode(ModelNode node, Matrix4x4 above)
        {
            if (!node.Visible)
                return;
            // Row vectors take the left factor first: the node's own placement, then its parent's.
            var world = node.Local * above;
            // A node of another level loses only its own mesh and its children are still visited,
            // whereas an invisible node hides all below it.
            bool other = node.Name.Contains("LOD") && !node.Name.EndsWith("LOD" + level);
            if (node.Mesh != null && !other)
                AddMesh(node, world);
            foreach (var child in node.Children)
                AddNode(child, world);
        }

        void AddMesh(ModelNode node, Matrix4x4 world)
        {
            var mesh = node.Mesh;
            // Copies, because shapes and pose are worked into them and the model itself must stay
            // at rest for the next Add.
            var positions = (Vector3[])mesh.Positions.Clone();
            var normals = (Vector3[])mesh.Normals.Clone();
            foreach (var shape in mesh.Shapes)
            {
                if (shapes == null || !shapes.TryGetValue(shape.Name, out float weight))
                    continue;
                // A shape lists only the corners it moves: entry i holds the offset for corner
                // Vertices[i]. Offsets of several shapes add up.
                for (int i = 0; i < shape.Vertices.Length; i++)
                {
                    positions[shape.Vertices[i]] += shape.Positions[i] * weight;
                    normals[shape.Vertices[i]] += shape.Normals[i] * weight;
                }
            }
            var moves = new Matrix4x4[mesh.Bones.Length];
            // The bind pose takes a corner into the bone's space, and the bone's present placement
            // takes it from there into the world.
            for (int i = 0; i < moves.Length; i++)
                moves[i] = mesh.BindPoses[i] * bones(mesh.Bones[i]);
            Parallel.For(0, positions.Length, i =>
            {
                // A skinned corner follows its bones and then place, and ignores where its node
                // stands; without weights the node's placement counts.
                var m = world;
                if (mesh.Weights.Length > 0)
                {
                    var w = mesh.Weights[i];
                    m = moves[w.Bone0] * w.Weight0 + moves[w.Bone1] * w.Weight1 + moves[w.Bone2] * w.Weight2 + moves[w.Bone3] * w.Weight3;
                    m *= place;
                }
                positions[i] = Vector3.Transform(positions[i], m);
                // Normalised again because shapes, blended matrices and scale change the length.
                normals[i] = Vector3.Normalize(Vector3.TransformNormal(normals[i], m));
            });
            var colours = Array.ConvertAll(mesh.Colors, Colour.Unpack);
            for (int s = 0; s < mesh.Submeshes.Count; s++)
            {
                // Materials are matched to submeshes by index, so a node needs at least as many of
                // them as its mesh has submeshes.
                var material = node.Materials[s];
                var indices = mesh.Submeshes[s];
                items.Add(new Item
                {
                    Hidden = Hidden, Positions = positions, Normals = normals, Colours = colours, Uv = mesh.Uv, Uv2 = mesh.Uv2, Indices = indices,
                    Material = material, Base = Load("_BaseMap"), Tint = Load("_TintMask"),
                    TintColour = material.Shading switch
                    {
                        Shading.Skin => SkinTone,
                        Shading.Hair => HairTone,
                        Shading.Decal when material.Name.Contains("brow") => BrowTone,
                        Shading.Decal => EyeTone,
                        _ => Vector4.One,
                    },
                });
                Triangles += mesh.Submeshes[s].Length / 3;

                Picture Load(string property)
                {
                    // Null if the material lacks the property or the model lacks the picture;
                    // without a base picture Shade uses the corner colours alone.
                    if (!material.Textures.TryGetValue(property, out string name) || !model.Textures.TryGetValue(name, out var png))
                        return null;
                    if (!pictures.TryGetValue(name, out var picture))
                        pictures[name] = picture = Picture.Read(png);
                    return picture;
                }
            }
        }
    }

    public Picture Draw(int width, int height, int fine = 3)
    {
        DrawShadow();
        // Each pixel is made of fine by fine samples, nine at the default of 3.
        int w = width * fine, h = height * fine;
        var forward = Vector3.Normalize(Target - Eye);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
        var up = Vector3.Cross(forward, right);
        // FieldOfView is the full vertical angle in degrees, and dividing by 360 halves it while
        // converting to radians. At 27 degrees and h = 900, zoom is 450 / .240, about 1874 samples
        // for one unit at distance 1.
        float zoom = h / 2f / MathF.Tan(FieldOfView * MathF.PI / 360);

        // Gives samples from the top left, with the distance along the view in Z. Corners at or
        // behind the eye get useless X and Y here; Fill drops their triangles by Z.
        var screens = items.ConvertAll(item => Array.ConvertAll(item.Positions, p =>
        {
            var q = p - Eye;
            float z = Vector3.Dot(q, forward);
            return new Vector3(w / 2f + Vector3.Dot(q, right) / z * zoom, h / 2f - Vector3.Dot(q, up) / z * zoom, z);
        }));

        var result = new Picture(width, height);
        const int rows = 12;
        // A band writes only its own rows of the result, so no lock is needed. The last may be
        // shorter: a height of 100 makes 9 bands, the last with 4 rows.
        Parallel.For(0, (height + rows - 1) / rows, band =>
        {
            int top = band * rows * fine, bottom = Math.Min(top + rows * fine, h);
            int size = w * (bottom - top);
            var depth = ArrayPool<float>.Shared.Rent(size);
            var owner = ArrayPool<(int Item, int Triangle, float A, float B)>.Shared.Rent(size);
            var light = ArrayPool<Vector3>.Shared.Rent(size);
            // Rented arrays still hold old values, so depth and owner must be reset. Light needs
            // no reset, as each sample is written below before it is read.
            Array.Fill(depth, float.MaxValue, 0, size);
            Array.Clear(owner, 0, size);
            for (int i = 0; i < items.Count; i++)
                if (!Thin(items[i]))
                    Fill(i, top, bottom, (at, z, t, a, b) =>
                    {
                        // Skin under cloth is dropped before it claims depth, so what lies behind
                        // it shows instead of skin poking through.
                        if (z < depth[at] && !(items[i].Material.Shading == Shading.Skin && IsHidden(items[i], t, a, b)))
                        {
                            depth[at] = z;
                            // Stored plus one, so that the cleared value 0 means that no solid
                            // surface covers the sample.
                            owner[at] = (i + 1, t, a, b);
                        }
                    });
            for (int y = top; y < bottom; y++)
                for (int x = 0; x < w; x++)
                {
                    int at = x + (y - top) * w;
                    var (i, t, a, b) = owner[at];
                    if (i > 0)
                    {
                        light[at] = Shade(items[i - 1], t, a, b).AsVector3();
                        continue;
                    }
                    // Undoes the projection of the corners. The ray advances one unit along
                    // forward and isn't normalised.
                    var ray = forward + right * ((x - w / 2f) / zoom) - up * ((y - h / 2f) / zoom);
                    light[at] = Behind(ray, y / (float)h);
                }
            for (int i = 0; i < items.Count; i++)
                if (Thin(items[i]))
                    Fill(i, top, bottom, (at, z, t, a, b) =>
                    {
                        // Thin surfaces are tested against solid depth but leave none of their
                        // own, so they blend in the order of items: what belongs on top must be
                        // added later.
                        if (z > depth[at])
                            return;
                        var c = Shade(items[i], t, a, b);
                        light[at] = Vector3.Lerp(light[at], c.AsVector3(), c.W);
                    });
            for (int y = top / fine; y < bottom / fine; y++)
                for (int x = 0; x < width; x++)
                {
                    var sum = Vector3.Zero;
                    int covered = 0;
                    for (int j = 0; j < fine; j++)
                        for (int i = 0; i < fine; i++)
                        {
                            int at = x * fine + i + (y * fine + j - top) * w;
                            // With Clear, empty samples stay out of the average and lower only the
                            // alpha: 6 covered samples of 9 give the colour of those 6 at an alpha
                            // of .67. Glass with nothing solid behind it counts as empty too.
                            if (Clear && owner[at].Item == 0)
                                continue;
                            covered++;
                            // The curve is applied before averaging, so that one very bright
                            // sample can't outweigh its neighbours. Parts goes without it, as its
                            // channels are measures and not colours.
                            sum += Parts ? light[at] : Tone(light[at]);
                        }
                    // Keeps a pixel without covered samples from dividing zero by zero.
                    sum /= Math.Max(covered, 1);
                    result.Pixels[x + y * width] = Colour.Pack(new(Colour.Srgb(sum.X), Colour.Srgb(sum.Y), Colour.Srgb(sum.Z), covered / (float)(fine * fine)));
                }
            ArrayPool<float>.Shared.Return(depth);
            ArrayPool<(int, int, float, float)>.Shared.Return(owner);
            ArrayPool<Vector3>.Shared.Return(light);
        });
        ArrayPool<float>.Shared.Return(shadow);
        return result;

        void Fill(int item, int top, int bottom, Action<int, float, int, float, float> put)
        {
            var points = screens[item];
            var indices = items[item].Indices;
            for (int t = 0; t < indices.Length; t += 3)
            {
                Vector3 a = points[indices[t]], b = points[indices[t + 1]], c = points[indices[t + 2]];
                // Twice the signed area. As Y points down, it is positive for corners that run
                // clockwise on the screen; other triangles face away and are skipped. One with a
                // corner nearer than .05 is dropped whole, not clipped.
                float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
                if (area <= 0 || a.Z < .05f || b.Z < .05f || c.Z < .05f)
                    continue;
                // Only rows whose centres lie within the triangle's height: from 2.3 to 5.1 this
                // gives rows 2 to 4, with centres at 2.5 to 4.5.
                int y0 = Math.Max(top, (int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - .5f));
                int y1 = Math.Min(bottom - 1, (int)MathF.Floor(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - .5f));
                if (y0 > y1)
                    continue;
                int x0 = Math.Max(0, (int)MathF.Ceiling(MathF.Min(a.X, MathF.Min(b.X, c.X)) - .5f));
                int x1 = Math.Min(w - 1, (int)MathF.Floor(MathF.Max(a.X, MathF.Max(b.X, c.X)) - .5f));
                for (int y = y0; y <= y1; y++)
                    for (int x = x0; x <= x1; x++)
                    {
                        float px = x + .5f, py = y + .5f;
                        // The weights of a, b and c are the areas opposite to them as shares of
                        // the whole. They add up to 1, and a negative one means that the sample is
                        // outside.
                        float u = ((b.X - px) * (c.Y - py) - (b.Y - py) * (c.X - px)) / area;
                        float v = ((c.X - px) * (a.Y - py) - (c.Y - py) * (a.X - px)) / area;
                        float s = 1 - u - v;
                        if (u < 0 || v < 0 || s < 0)
                            continue;
                        // On the screen 1 / z changes evenly, not z: halfway between depths 1 and
                        // 3 it is 1.5, not 2. The weights passed on are corrected in the same way,
                        // and the third is 1 - a - b.
                        float z = 1 / (u / a.Z + v / b.Z + s / c.Z);
                        put(x + (y - top) * w, z, t, u * z / a.Z, v * z / b.Z);
                    }
            }
        }
    }

    static bool Thin(Item item) => item.Material.Shading is Shading.Decal or Shading.Glass;

    bool IsHidden(Item item, int t, float a, float b)
    {
        // Only Y is mixed across the triangle. X comes from the first corner, as if constant, so
        // Hidden never sees a value between two corners' X. Skin needs second coordinates even
        // when nothing is hidden.
        Vector2 first = item.Uv2[item.Indices[t]];
        return item.Hidden(new(first.X, first.Y * a + item.Uv2[item.Indices[t + 1]].Y * b + item.Uv2[item.Indices[t + 2]].Y * (1 - a - b)));
    }

    Vector4 Shade(Item item, int t, float a, float b)
    {
        float c = 1 - a - b;
        int i = item.Indices[t], j = item.Indices[t + 1], k = item.Indices[t + 2];
        var p = item.Positions[i] * a + item.Positions[j] * b + item.Positions[k] * c;
        var n = Vector3.Normalize(item.Normals[i] * a + item.Normals[j] * b + item.Normals[k] * c);
        var colour = item.Colours[i] * a + item.Colours[j] * b + item.Colours[k] * c;
        // The W of a corner colour is shine, not opacity. Opacity comes from the base picture or,
        // for glass without one, from "_BaseColor", which a glass material must have.
        float alpha = item.Material.Shading == Shading.Glass ? item.Material.Values["_BaseColor"].W : 1, shine = alpha < 1 ? .9f : colour.W;
        var uv = item.Uv.Length == 0 ? default : item.Uv[i] * a + item.Uv[j] * b + item.Uv[k] * c;
        if (item.Base != null)
        {
            var texel = Sample(item.Base, uv);
            alpha = texel.W;
            // Where the mask is white, the texel's brightness times the tone replaces its colour;
            // a grey of about .42 gives the tone itself, as .42 * 2.4 is about 1. Alpha was read
            // before, so the mix can't change it.
            if (item.Tint != null && item.TintColour.W > 0)
            {
                float mask = Sample(item.Tint, uv).X;
                float grey = Vector3.Dot(texel.AsVector3(), new(.3f, .55f, .15f));
                texel = Vector4.Lerp(texel, item.TintColour * grey * 2.4f, mask);
            }
            colour *= texel with { W = 1 };
        }
        var shading = item.Material.Shading;
        // A decal with a tint mask is left out, since its tone was dealt with above and would
        // count twice.
        if (shading is Shading.Skin or Shading.Hair || shading == Shading.Decal && item.Tint == null)
            colour *= item.TintColour with { W = 1 };

        var view = Vector3.Normalize(Eye - p);
        float facing = Math.Clamp(Vector3.Dot(n, view), 0, 1);
        float toSun = Vector3.Dot(n, Sun);
        // Surfaces turned well away from the sun save the shadow lookup. The small step along the
        // normal keeps a surface from shadowing itself.
        float lit = toSun > -.25f ? Lit(p + n * .008f) : 0;
        if (shading is Shading.Skin or Shading.Decal or Shading.Ink)
            lit = .22f + .78f * lit;
        // Lets sunlight reach round the edge: with .28, a surface at right angles to the sun still
        // gets .28 / 1.28, about .22, and the light ends where toSun is -.28.
        float wrap = shading is Shading.Skin or Shading.Decal or Shading.Ink ? .28f : .10f;
        float direct = Math.Clamp((toSun + wrap) / (1 + wrap), 0, 1) * lit;
        var sun = new Vector3(1.95f, 1.80f, 1.62f) * direct;
        if (shading == Shading.Skin)
        {
            // light that went through the skin reddens the edge of the shadow
            float edge = MathF.Exp(-MathF.Pow((toSun - .02f) / .22f, 2)) * .16f * (.4f + .6f * lit);
            sun += new Vector3(1f, .30f, .18f) * edge;
        }
        // Maps a normal that points down to 0 and one that points up to 1, to blend from ground
        // light to sky light.
        float high = n.Y * .5f + .5f;
        var around = Vector3.Lerp(new(.70f, .54f, .47f), new(.84f, .82f, .88f), high) * .86f;
        var back = colour.AsVector3() * (sun + around) * .56f;
        // Facing falls to 0 at the outline, and the power keeps the rim thin: at .5 only about .11
        // is left.
        float rim = MathF.Pow(1 - facing, 3.2f) * (.25f + .75f * high);
        back += (new Vector3(.9f, .86f, .84f) * (Parts ? 0 : .22f) + colour.AsVector3() * .35f) * rim * (shading == Shading.Ink || shading == Shading.Decal ? 0 : 1);
        // Returns before the highlight is added, so the hair channel holds only the softer light,
        // halved to leave room for values above 1.
        if (Parts)
            return shading switch
            {
                Shading.Hair => new(Vector3.Dot(back, new(.2f, .4f, .4f)) / 2, 0, 0, alpha),
                Shading.Skin => new(0, 1, 0, alpha),
                _ => new(0, 0, item.Material.Name.Contains("brow") ? 1 : 0, alpha),
            };
        var half = Vector3.Normalize(view + Sun);
        float gloss = shading switch { Shading.Hair => 38, Shading.Skin => 24, _ => 12 + shine * 90 };
        float strength = shading switch { Shading.Hair => .16f, Shading.Skin => .05f, Shading.Decal => .0f, Shading.Ink => 0, _ => shine * .5f };
        // A fifth of the highlight remains even in full shadow.
        back += new Vector3(1, .96f, .9f) * (MathF.Pow(Math.Clamp(Vector3.Dot(n, half), 0, 1), gloss) * strength * (.2f + .8f * lit));
        return new(back, alpha);
    }

    static Vector4 Sample(Picture picture, Vector2 uv)
    {
        // Mixes the four nearest texels, whose centres lie at halves. V runs upwards while rows
        // run down, hence 1 - Y.
        float x = Math.Clamp(uv.X, 0, 1) * picture.Width - .5f, y = (1 - Math.Clamp(uv.Y, 0, 1)) * picture.Height - .5f;
        int x0 = (int)MathF.Floor(x), y0 = (int)MathF.Floor(y);
        var sum = Vector4.Zero;
        for (int j = 0; j < 2; j++)
            for (int i = 0; i < 2; i++)
            {
                float weight = (i == 0 ? 1 - (x - x0) : x - x0) * (j == 0 ? 1 - (y - y0) : y - y0);
                uint c = picture.Pixels[Math.Clamp(x0 + i, 0, picture.Width - 1) + Math.Clamp(y0 + j, 0, picture.Height - 1) * picture.Width];
                float opaque = (c >> 24) / 255f;
                sum += new Vector4(linear[c & 255] * opaque, linear[c >> 8 & 255] * opaque, linear[c >> 16 & 255] * opaque, opaque) * weight;
            }
        // Colours were weighted by opacity, so that clear texels don't bleed in: opaque white
        // mixed half and half with clear black stays white at an alpha of .5. Where all four are
        // clear the result is zero.
        return sum.W <= 0 ? default : new(sum.AsVector3() / sum.W, sum.W);
    }

    Vector3 Behind(Vector3 ray, float height)
    {
        var back = Back.AsVector3();
        // A ray that is level or rises doesn't meet the floor, and the margin also avoids dividing
        // by almost zero.
        if (!Floor || ray.Y > -1e-4f)
            return back;
        // Stretches the ray to height 0: from an eye at 1.45, a ray that falls by .29 needs 5
        // lengths.
        var p = Eye + ray * (-Eye.Y / ray.Y);
        float far = MathF.Sqrt(p.X * p.X + p.Z * p.Z);
        // The same 1.7 bounds the blend into the background below, so change both together.
        float lit = far < 1.7f ? Lit(p + Vector3.UnitY * .004f) : 1;
        float under = 1 - .35f * MathF.Exp(-far * far * 14);
        var floor = Colour.Of(0xFFF1E2).AsVector3() * (.70f + .30f * lit) * under;
        return Vector3.Lerp(floor, back, Fields.Smooth(1.2f, 1.7f, far));
    }

    static Vector3 Tone(Vector3 c)
    {
        // Values below .70 pass unchanged and higher ones bend towards 1: 1.0 becomes .70 + .30 *
        // .632, about .89. Both pieces have a slope of 1 where they meet, so no edge shows.
        static float One(float v) => v < .70f ? v : .70f + .30f * (1 - MathF.Exp(-(v - .70f) / .30f));
        return new(One(c.X), One(c.Y), One(c.Z));
    }

    Vector3 InSun(Vector3 p)
    {
        // The point (0, 1.1, 0) lands in the middle of the map. X and Y are texels and may fall
        // outside, so callers check them; Z grows away from the sun.
        p -= new Vector3(0, 1.1f, 0);
        return new(
            (Vector3.Dot(p, shadowRight) / ShadowReach * .5f + .5f) * ShadowSize,
            (Vector3.Dot(p, shadowUp) / ShadowReach * .5f + .5f) * ShadowSize,
            -Vector3.Dot(p, Sun));
    }

    void DrawShadow()
    {
        // The sun must not stand straight overhead, or this cross product is zero.
        shadowRight = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, Sun));
        shadowUp = Vector3.Cross(Sun, shadowRight);
        shadow = ArrayPool<float>.Shared.Rent(ShadowSize * ShadowSize);
        // The largest value means that nothing stands in the sun's way.
        Array.Fill(shadow, float.MaxValue);
        foreach (var item in items)
        {
            if (item.Material.Shading is Shading.Decal or Shading.Ink or Shading.Glass)
                continue;
            var points = Array.ConvertAll(item.Positions, InSun);
            for (int t = 0; t < item.Indices.Length; t += 3)
            {
                Vector3 a = points[item.Indices[t]], b = points[item.Indices[t + 1]], c = points[item.Indices[t + 2]];
                float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
                // Both sides of a triangle cast shadows, so only those seen edge-on are skipped.
                // Dividing by a negative area still gives positive weights inside.
                if (MathF.Abs(area) < 1e-6f)
                    continue;
                int y0 = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), y1 = Math.Min(ShadowSize - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
                int x0 = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), x1 = Math.Min(ShadowSize - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
                for (int y = y0; y <= y1; y++)
                    for (int x = x0; x <= x1; x++)
                    {
                        float u = ((b.X - x) * (c.Y - y) - (b.Y - y) * (c.X - x)) / area;
                        float v = ((c.X - x) * (a.Y - y) - (c.Y - y) * (a.X - x)) / area;
                        float s = 1 - u - v;
                        if (u < 0 || v < 0 || s < 0)
                            continue;
                        // Sunrays are parallel, so depth changes evenly here and needs no
                        // correction for perspective.
                        float z = u * a.Z + v * b.Z + s * c.Z;
                        ref float old = ref shadow[x + y * ShadowSize];
                        if (z < old)
                            old = z;
                    }
            }
        }
    }

    float Lit(Vector3 p)
    {
        // Returns the open share of 49 texels, every second one from -6 to 6 both ways, which
        // makes the shadow's edge soft: 0 is full shadow, 1 full sun.
        var q = InSun(p);
        int x = (int)q.X, y = (int)q.Y, open = 0, all = 0;
        for (int sy = y - 6; sy <= y + 6; sy += 2)
        {
            // Outside the map counts as sunlit. A row beyond it becomes an empty span, and the
            // unsigned comparison below catches that as well as a negative sx. The margin of .008
            // keeps a surface from being shaded by its own depth.
            var row = sy is >= 0 and < ShadowSize ? shadow.AsSpan(sy * ShadowSize, ShadowSize) : default;
            for (int sx = x - 6; sx <= x + 6; sx += 2, all++)
                if ((uint)sx >= (uint)row.Length || row[sx] > q.Z - .008f)
                    open++;
        }
        return open / (float)all;
    }
}
