/*
 * Builds the pieces that AvatarLibrary names, writes them as assets, then makes the prize pictures
 * and wardrobe rows that need the finished models. Run fills one dictionary of models in parallel
 * and hands it on only after the loop has ended. Models and pictures go through stage.Kept under
 * keys from PieceSources, so the key has to change whenever a piece's sources do. Face gems and
 * paint are written directly.
 */
using System;
using System.Collections.Concurrent;
using System.Linq;
using System.Threading.Tasks;
using Content.Build;
using Content.Catalogue;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>All avatar pieces as templates, "Assets/GameRes/Avatar/NAME.prefab", and the wardrobe that offers them.</summary>
public sealed class AvatarFiles : Step
{
    public const string Folder = "Assets/GameRes/Avatar";

    const string Names = "content/texts/wardrobe.txt";

    public override string Name => "avatar";

    static readonly string[] shapes = ["src/Content/Avatar", "src/Content/Modelling", "src/Content/Skills/Props", "src/Engine/Meshes/MeshData.cs"];

    public override string[] Inputs => [.. shapes, Names, "src/Content/Catalogue/WardrobeRows.cs", "src/Content/Catalogue/SpecialSuits.cs", SpecialSuits.Source, "content/effects", "src/Content/Effects"];

    /// <summary>Models a piece, unless these sources have made it before.</summary>
    public static Func<string, Model> Maker(Stage stage) => Maker(stage, new(stage.Repository, shapes));

    /// <summary>
    /// A piece just built is also put into its stored form and read back, so fresh and kept models
    /// reach the caller by the same path.
    /// </summary>
    static Func<string, Model> Maker(Stage stage, PieceSources sources) =>
        name => StoredModel.Read(stage.Kept.Get(name, sources.KeyOf(name), () => StoredModel.Write(AvatarLibrary.Build(name))));

    public override void Run(Stage stage)
    {
        var sources = new PieceSources(stage.Repository, shapes);
        var make = Maker(stage, sources);
        var models = new ConcurrentDictionary<string, Model>();
        Parallel.ForEach(AvatarLibrary.Names.ToArray(), name =>
        {
            models[name] = make(name);
            ModelFiles.Write(stage.Write, models[name], Folder);
        });
        // The plain pieces' keys become part of each picture's key, because a change to one of
        // them alters pictures of other pieces too.
        string plain = string.Concat(Thumbnails.Plain.Select(sources.KeyOf));
        PrizePictures.Write(models, stage.Write, (name, pieces, draw) => stage.Kept.Get(name, string.Concat(pieces.Select(sources.KeyOf)) + plain, draw));
        // A picture's name may go on after a dot; only the part before the first dot names the
        // piece whose key counts.
        new WardrobeCatalogue(models, Texts.Keys(stage.Input(Names)), stage.Write, (name, draw) => stage.Kept.Get(name + ".png", sources.KeyOf(name.Split('.')[0]) + plain, draw)).Write();
        WardrobeRows.Add(stage, models);
        foreach (var gems in FaceGems.All)
            foreach (int place in gems.Places)
                ModelFiles.Write(stage.Write, gems.Build(place), Folder);
        foreach (var paint in FacePaint.All)
            stage.Write($"{Folder}/Paint/{paint.Name}.png", paint.Paint());
        // how warm the light shines through fresh skin, and through the other kind
        stage.Write("resources/SkeletonResources/skin_fresh_curve_map.png", Pictures.Plain(0xFFFFFF));
        stage.Write("resources/SkeletonResources/skin_not_fresh_curve_map.png", Pictures.Plain(0x6EB8D8));
    }
}
