using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Content.Avatar;
using Content.Build;
using Content.Modelling;
using Content.Modelling.Preview;
using Engine;
using Stage = Content.Modelling.Preview.Stage;

namespace Content.Animation;

/// <summary>
/// clips [look=mia] [turn=22] [zoom=1] [count=10] [from=0] [to=1] [width=156] [height=290] NAME,NAME FILE: a strip of pictures for each clip.
/// A name may end in "*".
/// </summary>
static class ClipPreview
{
    public static int Run(string[] args)
    {
        var options = args.Where(a => a.Contains('=')).ToDictionary(a => a[..a.IndexOf('=')], a => a[(a.IndexOf('=') + 1)..]);
        var plain = args.Where(a => !a.Contains('=')).ToArray();
        float Option(string name, float otherwise) => options.TryGetValue(name, out string text) ? float.Parse(text, System.Globalization.CultureInfo.InvariantCulture) : otherwise;
        int count = (int)Option("count", 10), width = (int)Option("width", 156), height = (int)Option("height", 290);

        bool wrong = false;
        var drafts = AvatarClips.Read(ContentBuild.FindRepository(), (file, line, problem) =>
        {
            wrong = true;
            Console.Error.WriteLine($"{file}:{line}: {problem}");
        });
        var wanted = plain[0].Split(',').SelectMany(n => drafts.Where(d => n.EndsWith('*') ? d.Name.StartsWith(n[..^1]) : d.Name == n)).ToArray();
        if (wrong || wanted.Length == 0)
        {
            Console.Error.WriteLine("Known: " + string.Join(' ', drafts.Select(d => d.Name)));
            return 1;
        }

        float angle = Option("turn", 22) * MathF.PI / 180;
        var view = new Stage { Eye = new(MathF.Sin(angle) * 6, 1.5f, MathF.Cos(angle) * 6), Target = new(0, 1.16f, 0), FieldOfView = 25 / Option("zoom", 1) };
        using var stage = new EngineStage(view.Eye, view.Target, view.FieldOfView);
        var figure = new SceneObject("figure");
        figure.Add<ShapeScope>();
        var (body, head) = Dress(stage, Looks.All[options.GetValueOrDefault("look", "mia")], figure, view);
        float from = Option("from", 0), to = Option("to", 1);
        var sheet = new Sheet(count, wanted.Length, width, height);
        for (int row = 0; row < wanted.Length; row++)
        {
            var (bodyClip, faceClip) = AvatarClips.Make(wanted[row]);
            for (int i = 0; i < count; i++)
            {
                float time = bodyClip.Length * (from + (to - from) * i / (wanted[row].Loop ? count : count - 1));
                bodyClip.Apply(body, time);
                faceClip.Apply(head, time);
                sheet.Put(row * count + i, stage.Draw(width, height));
            }
        }
        sheet.Picture.Save(plain[^1]);
        EngineObject.DestroyNow(figure);
        return 0;
    }

    static (SceneObject Body, SceneObject Head) Dress(EngineStage stage, Look look, SceneObject figure, Stage view)
    {
        look.Colour(view);
        string[] names = [AvatarBody.BodyName, AvatarBody.HeadName, .. look.Wears];
        var models = new Model[names.Length];
        Parallel.For(0, names.Length, i => models[i] = AvatarLibrary.Build(names[i]));
        var paint = PreviewCommand.Painter(view, models);
        var body = stage.Add(models[0], 0, figure.Transform, paint);
        var head = stage.Add(models[1], 0, stage.Bone("Head_M_point"), paint);
        foreach (var model in models.Skip(2))
            stage.Add(model, 0, figure.Transform, paint);
        return (body, head);
    }
}
