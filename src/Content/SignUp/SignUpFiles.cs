/*
 * Writes the meshes and materials of the sign-up's stage as a step of the build. Card and Machine
 * describe solids and pass them to Save, which joins the parts of one name into a single mesh; the
 * quad and the disc are made directly, and all meshes leave through Write. The fields at the end
 * are the shared vocabulary of those two classes. They are below zero inside a shape, zero on its
 * edge and above zero outside, and all but Plate ignore depth.
 */
using System;
using System.IO;
using System.Numerics;
using Content.Build;
using Content.Chat;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.SignUp;

/// <summary>
/// What plays on the stage of the sign-up: a card to fill in, the machine that takes it, the capsule that brings an avatar.
/// </summary>
public sealed class SignUpFiles : Step
{
    const string Folder = "Assets/GameRes/SignUp/";

    public override string Name => "sign-up";

    /// <summary>
    /// The chat's file counts as well, because the card's quad is made there.
    /// </summary>
    public override string[] Inputs => ["src/Content/SignUp", "src/Content/Chat/ChatFiles.cs"];

    /// <summary>
    /// The window, written last, has no colour and no depth of its own. It passes every test and
    /// puts 5 into the stencil wherever it covers, so what is to be seen through it must test for 5
    /// and be drawn after queue 2600.
    /// </summary>
    public override void Run(Stage stage)
    {
        Card.Write((name, parts) => Save(stage, name, parts));
        Machine.Write((name, parts) => Save(stage, name, parts));
        Write(stage, "card_quad", ChatFiles.Card(1, 1));
        Write(stage, "disc", Disc());
        // These materials differ only in shader and colour. The two for transparent shaders have
        // eight digits, the last pair being the opacity: 66 is 40 percent, 22 about 13.
        foreach (var (name, shader, colour) in new[]
        {
            ("Soft", "Lit", "#FFFFFF"), ("Flat", "Unlit", "#FFFFFF"), ("Capsule", "Lit", "#FFFFFF"), ("Glass", "LitTransparent", "#FFFFFF66"),
            ("Hill", "Unlit", "#FFF1E8"), ("Chosen", "UnlitTransparent", "#F2776B22"), ("PageCoral", "Unlit", "#FBD0C6"),
            ("PageSun", "Unlit", "#FFE6AE"), ("PageMint", "Unlit", "#CBEBDF"), ("PageSky", "Unlit", "#CFE2F8"),
        })
            stage.Write($"{Folder}{name}.mat", new JObject
            {
                ["shader"] = shader, ["properties"] = new JObject { ["_BaseColor"] = colour, ["_Smoothness"] = .25f },
            }.ToString());
        // Lets what carries the same number through, and shows nothing itself.
        stage.Write(Folder + "Window.mat", new JObject
        {
            ["shader"] = "Unlit", ["queue"] = 2600,
            ["properties"] = new JObject { ["_ColorMask"] = 0, ["_ZWrite"] = 0, ["_ZTest"] = (int)CompareFunction.Always,
                ["_Stencil"] = 5, ["_StencilComp"] = (int)CompareFunction.Always, ["_StencilOp"] = (int)StencilOperation.Replace },
        }.ToString());
    }

    /// <summary>
    /// Parts go into one maker and so become one mesh. Only level 0 is built, so it is the first of
    /// a solid's budgets that counts here.
    /// </summary>
    static void Save(Stage stage, string name, Solid[] parts)
    {
        var maker = new MeshMaker();
        foreach (var part in parts)
            part.Build(maker, 0);
        Write(stage, name, maker.Finish(name, null, null, null));
    }

    static void Write(Stage stage, string name, MeshData mesh)
    {
        using var bytes = new MemoryStream();
        mesh.Write(bytes);
        stage.Write($"{Folder}{name}.mesh", bytes.ToArray());
    }

    /// <summary>One unit from its middle to its edge, seen along z.</summary>
    static MeshData Disc()
    {
        // Each step is 3.75 degrees. The last corner falls on the first again, which closes the
        // disc with 98 corners in all.
        const int edges = 96;
        var maker = new MeshMaker();
        // Normals point to -z, towards whoever looks along +z.
        int Corner(Vector3 at) => maker.Corner(at, -Vector3.UnitZ, Vector4.One);
        int middle = Corner(default), last = Corner(Vector3.UnitX);
        for (int i = 1; i <= edges; i++)
        {
            // The falling angle sets the winding of the triangles; with the sign turned they would
            // face the other way.
            float angle = -i * MathF.Tau / edges;
            int next = Corner(new(MathF.Cos(angle), MathF.Sin(angle), 0));
            maker.Triangle(middle, last, next);
            last = next;
        }
        return maker.Finish("disc", null, null, null);
    }

    /// <summary>A standing plate with round corners.</summary>
    internal static Field Plate(Vector3 centre, float halfWide, float halfHigh, float corner, float half, float soft = .015f) => p =>
    {
        // The plate is the same on both sides of its centre, so absolute values reduce it to one
        // quarter.
        var d = p - centre;
        // How far the point lies beyond the inner rectangle on which the round corners are
        // centred; the corner must not exceed either half.
        var to = new Vector2(MathF.Abs(d.X) - halfWide + corner, MathF.Abs(d.Y) - halfHigh + corner);
        // Both distances are taken to a plate smaller by soft, which the last line grows back,
        // rounding the rim. With halfWide .92 and corner .17, the point at x .92 in the middle
        // plane gives edge .015, and after the subtraction 0: the outer size stays as asked.
        float edge = Vector2.Max(to, default).Length() + MathF.Min(MathF.Max(to.X, to.Y), 0) - corner + soft,
            face = MathF.Abs(d.Z) - half + soft;
        return new Vector2(MathF.Max(edge, 0), MathF.Max(face, 0)).Length() + MathF.Min(MathF.Max(edge, face), 0) - soft;
    };

    /// <summary>Seen from the front.</summary>
    internal static float Dot(Vector3 p, float x, float y, float radius) => new Vector2(p.X - x, p.Y - y).Length() - radius;

    /// <summary>
    /// The half is added on both sides of the radius: .08 with .018 covers .062 to .098.
    /// </summary>
    internal static float Ring(Vector3 p, float x, float y, float radius, float half) => MathF.Abs(Dot(p, x, y, radius)) - half;

    /// <summary>A stroke with round ends.</summary>
    internal static float Line(Vector3 p, Vector2 a, Vector2 b, float half)
    {
        // Clamping the share of the way to 0 and 1 makes the ends the nearest points beyond them,
        // which rounds the stroke. The two ends must differ, as the division is by the squared
        // length.
        Vector2 at = new Vector2(p.X, p.Y) - a, way = b - a;
        return (at - way * Math.Clamp(Vector2.Dot(at, way) / way.LengthSquared(), 0, 1)).Length() - half;
    }

    /// <summary>A smiling mouth: the lower part of a ring.</summary>
    internal static float Smile(Vector3 p, float x, float y, float radius, float half) =>
        MathF.Max(Ring(p, x, y, radius, half), p.Y - y + radius * .35f);
}
