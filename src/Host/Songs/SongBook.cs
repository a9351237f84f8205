/*
 * Reads the songs embedded in the assembly once, when the class is first used, and keeps them in
 * the ordinal order of their names.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Host.Songs;

/// <summary>All songs of content/songs; docs/karaoke.md tells how one is written.</summary>
public static class SongBook
{
    const string Folder = "songs/";

    /// <summary>
    /// A song that can't be read throws here, so none can be had.
    /// </summary>
    public static IReadOnlyList<Song> All { get; } =
        [.. typeof(SongBook).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(Folder)).Order(System.StringComparer.Ordinal).Select(name => Read(name[Folder.Length..]))];

    /// <summary>Null for no song.</summary>
    public static Song Of(string id) => All.FirstOrDefault(song => song.Id == id);

    /// <summary>
    /// The resource's name without the folder becomes the song's id.
    /// </summary>
    static Song Read(string id)
    {
        using var reader = new StreamReader(typeof(SongBook).Assembly.GetManifestResourceStream(Folder + id)!);
        return new SongReader(id).Read(reader.ReadToEnd());
    }
}
