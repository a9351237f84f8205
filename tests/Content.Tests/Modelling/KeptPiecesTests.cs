/*
 * Checks how built avatar pieces are kept for reuse: first that a piece's key changes exactly when
 * a source it depends on changes, then that a stored model still yields the same output. The key
 * test writes tiny source files into a temporary folder, edits one at a time and compares the keys
 * before and after. The storage test works in memory.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Content.Avatar;
using Content.Modelling;
using Xunit;

namespace Content.Tests;

public sealed class KeptPiecesTests : IDisposable
{
    const string Shared = "src/Content/Avatar/Tailor.cs", Tops = "src/Content/Avatar/Wardrobe/Tops/";

    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_piece_is_made_again_when_its_own_source_changes_or_what_it_uses()
    {
        void Write(string path, string text)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path)));
            File.WriteAllText(Path.Combine(folder, path), text);
        }
        string[] pieces = ["top_star_tee", "top_star_tee_navy", "top_hoodie", "top_cardigan", "eyes_round"];
        // A new PieceSources for each round makes the keys come from the files as they are now on
        // disk.
        string[] Keys() => [.. pieces.Select(new PieceSources(folder, ["src/Content/Avatar"]).KeyOf)];
        string[] Changed(string path, string text)
        {
            var before = Keys();
            Write(path, text);
            // Zip lines up piece, old key and new key, so Second and Third differ just for pieces
            // that must be made again.
            return [.. pieces.Zip(before, Keys()).Where(k => k.Second != k.Third).Select(k => k.First)];
        }

        Write(Shared, "class Tailor;");
        Write(Tops + "StarTee.cs", "class StarTee;");
        Write(Tops + "Hoodie.cs", "class Hoodie : StarTee;");
        Write(Tops + "Cardigan.cs", "class Cardigan;");
        Assert.Equal(["top_cardigan"], Changed(Tops + "Cardigan.cs", "class Cardigan { }"));
        // The navy tee shares StarTee.cs with the plain one, and the hoodie is reached through its
        // base class.
        Assert.Equal(["top_star_tee", "top_star_tee_navy", "top_hoodie"], Changed(Tops + "StarTee.cs", "class StarTee { }"));
        Assert.Equal(pieces, Changed(Shared, "class Tailor { }"));
    }

    [Fact]
    public void A_kept_piece_makes_the_same_files()
    {
        var model = AvatarLibrary.Build("glasses_heart");
        Assert.Equal(Files(model), Files(StoredModel.Read(StoredModel.Write(model))));

        static List<(string, string)> Files(Model model)
        {
            // The bytes become hex text because arrays inside tuples would be compared by
            // reference. The list also makes the order of writing count.
            var files = new List<(string, string)>();
            ModelFiles.Write((path, bytes) => files.Add((path, Convert.ToHexString(bytes))), model, "Assets");
            return files;
        }
    }
}
