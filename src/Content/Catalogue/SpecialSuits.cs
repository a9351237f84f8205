/*
 * Reads the suits once, in the constructor, which adds an EffectList row for each and remembers
 * its pieces. Complete then links a piece's clothing row to its suit, so the constructor has to
 * run before the rows are made.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using AssetCfg;
using Cfg;
using Content.Build;
using Content.Effects;

namespace Content.Catalogue;

/// <summary>Clothes that bring animations and an effect along when all of a suit is worn, from content/suits.txt.</summary>
sealed class SpecialSuits
{
    public const string Source = "content/suits.txt";

    /// <summary>
    /// A piece belongs to one suit at most. Effect is null for the pieces after the first.
    /// </summary>
    readonly Dictionary<string, (int Id, EffectMountInfo Effect)> pieces = [];

    public SpecialSuits(Stage stage, IEnumerable<string> clothes)
    {
        string file = stage.Input(Source);
        var effects = EffectFiles.Read(stage.Repository);
        var known = clothes.ToHashSet();
        int line = 0, id = 0;
        foreach (string raw in File.ReadLines(file))
        {
            line++;
            // The id counts suit lines, also those with a mistake, but not blank lines or
            // comments; thus a bad line doesn't renumber the ones after it.
            if (raw.Trim() is not ("" or ['#', ..]) && Read(raw, ++id) is { } problem)
                stage.Report(file, line, problem);
        }

        string Read(string text, int id)
        {
            // Needs exactly one colon and three names after it. The method returns the problem, or
            // null when the suit was added.
            if (text.Split(':') is not [var worn, var rest] || rest.Split(',', StringSplitOptions.TrimEntries) is not [var appears, var stands, var effect])
                return "expected \"PIECE, PIECE: ANIMATION, ANIMATION, EFFECT\"";
            string[] suit = worn.Split(',', StringSplitOptions.TrimEntries);
            if (Array.Find(suit, p => !known.Contains(p) || pieces.ContainsKey(p)) is { } wrong)
                return $"\"{wrong}\" isn't there, or belongs to another suit";
            if (!effects.TryGetValue(effect, out var draft))
                return $"there is no effect \"{effect}\"";
            stage.Add(new EffectList { Id = id, Assetlist = string.Join(',', suit), SpawnEffect = appears, IdleAnim = stands });
            // Each piece gets the suit's id, but only the first carries the effect, so a full suit
            // mounts it once.
            foreach (string piece in suit)
                pieces.Add(piece, (id, piece == suit[0] ? Mounted(effect, draft.IsAtHead) : null));
            return null;
        }
    }

    /// <summary>
    /// The scale is written out because CatalogueFiles refuses a place whose scale is 0.
    /// </summary>
    static EffectMountInfo Mounted(string effect, bool isAtHead) => new()
    {
        assetPrefabPath = $"Assets/GameRes/Effect/{effect}.prefab",
        boneJointName = isAtHead ? "Head_M_point" : "root_jnt",
        prTrans = [new() { Position = new(0, isAtHead ? .225f : 0, 0), Scale = new(1, 1, 1) }],
    };

    public void Complete(string piece, ClothArtItem row)
    {
        // Pieces without a suit keep their row as it is; for a suit's first piece the effect
        // replaces the row's own list.
        if (!pieces.TryGetValue(piece, out var suit))
            return;
        row.EffectListId = suit.Id.ToString();
        if (suit.Effect != null)
            row.EffectMountInfoList = [suit.Effect];
    }
}
