/*
 * Maps each piece name to a function that builds its model; Build looks the name up and runs it,
 * so listing Names models nothing. Find fills the table once, when the class is first used: body,
 * eyes, brows and held things, then the garment classes found by reflection with their variants
 * and prints, and last the box clothes. Along the way it records the class behind each garment
 * name, which IsPrize later checks for its attribute.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Content.Avatar.Wardrobe;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Everything an avatar is made of and can wear.</summary>
public static class AvatarLibrary
{
    /// <summary>
    /// Must stay above makers: static fields are set in the order they are written, and Find
    /// already adds to this one while makers is being set.
    /// </summary>
    static readonly Dictionary<string, Type> classes = [];
    static readonly SortedDictionary<string, Func<Model>> makers = Find();

    /// <summary>Which class makes a garment, its variants included.</summary>
    public static IReadOnlyDictionary<string, Type> Classes => classes;

    /// <summary>The pieces behind the asset ids that the program itself asks for.</summary>
    public static readonly IReadOnlyDictionary<string, string> Defaults = new Dictionary<string, string>
    {
        ["22100520594301010000011"] = "hair_bob",
        ["22101811315701010000011"] = "eyes_round",
        ["22101811322701010000011"] = "brows_soft",
        ["22101818484201010000011"] = "ears_monitor",
    };

    /// <summary>The catalogue's id of a piece: its name, but for those that the program knows by another.</summary>
    public static string AssetId(string name) => Defaults.FirstOrDefault(d => d.Value == name).Key ?? name;

    public static IEnumerable<string> Names => makers.Keys;

    public static Model Build(string name) =>
        makers.TryGetValue(name, out var make) ? make() : throw new ArgumentException("no avatar piece is called \"" + name + "\"");

    static SortedDictionary<string, Func<Model>> Find()
    {
        // Ordinal order keeps Names the same under every culture. Add throws on a name already
        // taken, so two pieces can't silently share one.
        var found = new SortedDictionary<string, Func<Model>>(StringComparer.Ordinal)
        {
            [AvatarBody.BodyName] = AvatarBody.Body,
            [AvatarBody.HeadName] = AvatarBody.Head,
            [AvatarBody.ToothName] = AvatarBody.Tooth,
        };
        foreach (var style in Faces.Eyes)
            found.Add(style.Name, () => AvatarBody.Eyes(style.Name, style));
        foreach (var style in Faces.Brows)
            found.Add(style.Name, () => AvatarBody.Brows(style.Name, style));
        foreach (string name in HeldThings.Names)
            found.Add(name, () => HeldThings.Build(name));
        // Abstract classes such as BackWear are passed over, as they can't be instantiated.
        foreach (var type in typeof(Garment).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Garment)) && !t.IsAbstract))
        {
            // Each call gives a new garment, so pieces built in parallel don't share an instance;
            // the one made below is only asked for its name, variants and prints. This needs a
            // constructor without parameters.
            Garment New() => (Garment)Activator.CreateInstance(type);
            var garment = New();
            found.Add(garment.Name, () => New().Build());
            classes.Add(garment.Name, type);
            foreach (var variant in garment.Variants)
            {
                found.Add(garment.Name + "_" + variant.Name, () => New().Dyed(variant).Build());
                classes.Add(garment.Name + "_" + variant.Name, type);
            }
            foreach (var (pattern, print, colours) in garment.Prints)
            {
                string name = garment.Name + "_" + pattern;
                found.Add(name, () => New().Dyed(name, new(type, print, colours)).Build());
                classes.Add(name, type);
            }
        }
        foreach (var (name, (dye, _)) in BoxClothes.Pieces)
        {
            found.Add(name, () => ((Garment)Activator.CreateInstance(dye.Garment)).Dyed(name, dye).Build());
            classes.Add(name, dye.Garment);
        }
        return found;
    }

    /// <summary>Won and never sold.</summary>
    public static bool IsPrize(string name) =>
        BoxClothes.Pieces.ContainsKey(name) || classes.TryGetValue(name, out var type) && type.IsDefined(typeof(OnlyWonAttribute), false);
}
