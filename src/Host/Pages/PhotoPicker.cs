/*
 * Lets the user choose pictures or videos from folders of the computer and closes with the chosen
 * files as JSON. Build shows a chip for each folder and opens the first; Look searches it in the
 * background and hands the result to List, which sizes the rows that Fill paints. A tap goes
 * through Toggle, which tests a picture, to Choose, which keeps the list of chosen files and the
 * button up to date. Finish cuts the pictures where a shape is set, then closes the page.
 * Background work comes back through Screen.Display.Post before it touches the page.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Pictures or videos of the computer's own folders. Answers the chosen files, or nothing.</summary>
public sealed class PhotoPicker : Page
{
    /// <summary>More than any screen shows of a picture that was cut.</summary>
    const int LongestSide = 2048;

    /// <summary>Twice what today's best phones take.</summary>
    const long MostPixels = 100_000_000;

    static readonly string[] pictureTypes = [".png", ".jpg", ".jpeg", ".webp", ".gif", ".bmp"];
    static readonly string[] videoTypes = [".mp4", ".webm", ".mov", ".mkv"];

    /// <summary>
    /// Shared by all pickers and keyed by full path. It holds the task rather than its result, so a
    /// tile that asks while a still is being made waits for the same one. A null result is kept
    /// too.
    /// </summary>
    static readonly ConcurrentDictionary<string, Task<string>> stills = new();
    /// <summary>
    /// No more than two stills are made at once, however many tiles come into view.
    /// </summary>
    static readonly SemaphoreSlim turns = new(2);

    /// <summary>
    /// The file each Picture should show now. Tiles are filled again with other files, so a still
    /// that arrives late is checked against this.
    /// </summary>
    readonly Dictionary<Picture, string> wanted = [];
    readonly int most;
    readonly float shape;
    readonly bool videos, asAlbum;
    readonly List<string> files = [], chosen = [];
    readonly EmptyPlace empty = new();
    readonly Button use;
    readonly RowList rows;
    readonly Stack folders = new() { Sideways = true, Gap = 8, Padding = (18, 6) };
    /// <summary>
    /// The folder asked for last; List compares it to tell a late result from a current one.
    /// </summary>
    string folder;

    /// <param name="shape">Width by height that pictures are cut to; 0 leaves them as they are.</param>
    /// <param name="asAlbum">Answers a record with all pictures rather than a list.</param>
    public PhotoPicker(int most, bool videos, float shape = 0, bool asAlbum = false)
    {
        this.asAlbum = asAlbum;
        // Only pictures are cut: with 0 here, Finish passes videos on as they are.
        this.shape = videos ? 0 : shape;
        this.most = most;
        this.videos = videos;
        use = Buttons.Main(Say.Of("phone_pick_use"), Finish, "UsePictures");
        use.Margin = (18, 0, 18, 24);
        use.Down = Align.End;
        use.Visible = false;
        rows = new RowList(static () => new PhotoRow("check"), Fill)
        {
            Name = "Pictures", Padding = (18, 6, 18, 90), Gap = 8, HeightOf = static (_, width) => (width - 16) / PhotoRow.Photos, Grow = 1,
        };
    }

    protected override View Build()
    {
        foreach (var (name, path) in Folders())
            folders.Add(Buttons.Chip(name, () => Look(path), icon: "folder"));
        var view = new View { Name = "PhotoPicker", Fill = Theme.Paper, Solid = true }.Add(
            new Stack().Add(
                Header.Of(videos ? Say.Of("phone_pick_video") : Say.Of("phone_pick_picture"), () => Close()),
                new Scroller(true) { Height = 50 }.Add(folders),
                rows),
            empty.In(Screen), use);
        // Without any folder FirstOrDefault gives a tuple whose Path is null, so the pattern fails
        // and the page says so instead.
        if (Folders().FirstOrDefault() is { Path: not null } first) Look(first.Path);
        else empty.Text = Say.Of("phone_pick_no_folder");
        return view;
    }

    IEnumerable<(string Name, string Path)> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        (string, string)[] known =
        [
            (Say.Of("phone_folder_phone"), Album.Of(Screen.Options)),
            (Say.Of("phone_folder_pictures"), Environment.GetFolderPath(Environment.SpecialFolder.MyPictures)),
            (Say.Of("phone_folder_videos"), videos ? Environment.GetFolderPath(Environment.SpecialFolder.MyVideos) : ""),
            (Say.Of("phone_folder_downloads"), Path.Combine(home, "Downloads")),
            (Say.Of("phone_folder_desktop"), Environment.GetFolderPath(Environment.SpecialFolder.DesktopDirectory)), (Say.Of("phone_folder_home"), home),
        ];
        // Unknown folders come as empty strings and are dropped with the missing ones. Where two
        // entries have the same path the first name wins. Order counts, as Build opens the first
        // that is left.
        return known.Where(f => f.Item2.Length > 0 && Directory.Exists(f.Item2)).DistinctBy(f => f.Item2);
    }

    void Look(string path)
    {
        folder = path;
        var types = videos ? videoTypes : pictureTypes;
        _ = Task.Run(async () =>
        {
            List<string> found = [];
            if (videos) await Album.Making;
            try
            {
                // Depth 2 reaches subfolders and their subfolders. Hidden and system files are
                // skipped by default.
                var near = new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = 2, IgnoreInaccessible = true };
                // Enumeration is lazy, so the search ends at 5000 matches; only those are then
                // sorted, newest first.
                var some = new DirectoryInfo(path).EnumerateFiles("*", near).Where(f => types.Contains(f.Extension.ToLowerInvariant())).Take(5000);
                // Assigned only when the whole search has succeeded. After an exception the list
                // is still empty, and List shows the text for an empty folder.
                found = [.. some.OrderByDescending(f => f.LastWriteTimeUtc).Select(f => f.FullName)];
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
            Screen.Display.Post(() => List(path, found));
        });
    }

    void List(string path, List<string> found)
    {
        // Another folder was opened while this one was being searched, so its files must not
        // replace the newer ones.
        if (path != folder) return;
        // Only the files on view are replaced. What was chosen stays, so one answer can hold files
        // of several folders.
        files.Clear();
        files.AddRange(found);
        rows.Count = PhotoRow.For(files.Count);
        rows.ScrollTo(0, false);
        empty.Text = files.Count > 0 ? "" : videos ? Say.Of("phone_pick_no_videos") : Say.Of("phone_pick_no_pictures");
    }

    void Fill(View view, int index)
    {
        var row = (PhotoRow)view;
        for (var i = 0; i < PhotoRow.Photos; i++)
        {
            // Row 2, tile 1 shows file 2 * 3 + 1 = 7. Past the end of the last row the file is
            // null, and Offer makes that tile invisible and disabled.
            var (tile, at) = (row.Tiles[i], index * PhotoRow.Photos + i);
            var file = at < files.Count ? files[at] : null;
            tile.Offer(file == null ? null : Path.GetFileName(file), () => Toggle(file));
            tile.Play.Visible = videos;
            if (videos) ShowStill(tile.Picture, file);
            else tile.Picture.Source = file;
            tile.IsMarked = file != null && chosen.Contains(file);
            (tile.Stroke, tile.StrokeWidth) = (Theme.Coral, tile.IsMarked ? 3 : 0);
        }
    }

    /// <summary>What a video shows, from a file that is made once.</summary>
    void ShowStill(Picture picture, string file)
    {
        // Choose refreshes the rows after each tap. A tile that keeps its file returns here and so
        // keeps its still instead of going blank.
        if (wanted.GetValueOrDefault(picture) == file) return;
        wanted[picture] = file;
        // Takes away the still of the previous video while the new one is being made.
        picture.Source = null;
        if (file != null) _ = Wait();

        async Task Wait()
        {
            var still = await stills.GetOrAdd(file, MakeStill);
            Screen.Display.Post(() =>
            {
                // The tile may have been given another file during the wait; then this still is
                // left to the cache.
                if (wanted[picture] == file) picture.Source = still;
            });
        }
    }

    async Task<string> MakeStill(string file)
    {
        var still = NewFile("still");
        // Stands before the try, so that the finally gives back only a turn that was really taken.
        await turns.WaitAsync();
        try
        {
            if (await Film.Still(file) is not { } picture) return null;
            await File.WriteAllBytesAsync(still, picture);
            return still;
        }
        catch (Exception e) when (e is IOException or System.ComponentModel.Win32Exception) { return null; }
        finally { turns.Release(); }
    }

    /// <summary>What can't be read is told when it is chosen, not by an empty picture in front of others.</summary>
    async void Toggle(string file)
    {
        // Only a picture about to be added is tested. Videos, and pictures being taken out again,
        // go straight to Choose.
        if (!videos && !chosen.Contains(file) && await Task.Run(() => Problem(file)) is { } problem)
        {
            Screen.Display.Post(() => Screen.Toast(Say.Of(problem)));
            return;
        }
        Screen.Display.Post(() => Choose(file));
    }

    /// <summary>Null for a picture that is whole and not too large to be shown.</summary>
    internal static string Problem(string file)
    {
        using var codec = SKCodec.Create(file);
        if (codec == null) return "phone_pick_unreadable";
        // Judged from the header, before memory for the pixels is taken. 20000 by 6000 is 120
        // million and refused; the cast to long keeps the product from overflowing an int.
        if ((long)codec.Info.Width * codec.Info.Height > MostPixels) return "phone_pick_large";
        using var whole = new SKBitmap(codec.Info);
        // Decodes every pixel, since a file that is cut short can still have a good header.
        // Anything but Success counts as unreadable.
        return codec.GetPixels(whole.Info, whole.GetPixels()) == SKCodecResult.Success ? null : "phone_pick_unreadable";
    }

    void Choose(string file)
    {
        if (videos && new FileInfo(file).Length > FileServer.Largest)
        {
            Screen.Toast(Say.Of("phone_video_large", (FileServer.Largest / 1_000_000).ToString()));
            return;
        }
        // Remove answers whether the file was there, so a second tap takes it out and skips the
        // limit.
        if (!chosen.Remove(file))
        {
            // With a limit of one, a new choice replaces the old. With a limit of three, a fourth
            // is refused with a message.
            if (most == 1) chosen.Clear();
            if (chosen.Count >= most)
            {
                Screen.Toast(Say.Of("phone_pick_most", most.ToString()));
                return;
            }
            chosen.Add(file);
        }
        use.Visible = chosen.Count > 0;
        use.Text = chosen.Count > 1 ? Say.Of("phone_pick_use_several", chosen.Count.ToString()) : Say.Of("phone_pick_use");
        // Makes Fill run again, which draws the marks from the changed list.
        rows.Refresh();
    }

    async void Finish()
    {
        use.Busy = true;
        // ConvertAll keeps the order in which the files were tapped. Decoding and encoding would
        // hold up the display, hence the background task.
        var files = shape > 0 ? await Task.Run(() => chosen.ConvertAll(Cut)) : chosen;
        if (asAlbum)
        {
            var album = files.Select(file => new JObject { ["compositedImagePath"] = file, ["originImagePath"] = file });
            Screen.Display.Post(() => Close(new JObject { ["imageModels"] = new JArray(album) }));
            return;
        }
        Screen.Display.Post(() => Close(new JArray(files.Select(file => new JObject
        {
            ["pure_block"] = false, ["type"] = videos ? 1 : 0, ["imagePath"] = videos ? null : file, ["videoPath"] = videos ? file : null,
        }))));
    }

    /// <summary>
    /// Gives a path only and makes its folder if needed; the caller writes the file. The new Guid
    /// keeps files made at the same time apart.
    /// </summary>
    string NewFile(string kind) =>
        Path.Combine(Directory.CreateDirectory(Path.Combine(Screen.Options.DataFolder, "temporary")).FullName, $"{kind}-{Guid.NewGuid():N}.jpg");

    /// <summary>Its middle, in a file of its own; the picture itself where it can't be read.</summary>
    string Cut(string file)
    {
        using var whole = SKImage.FromEncodedData(file);
        if (whole == null) return file;
        // The largest part of the wanted shape that fits. A picture of 4096 by 5000 with shape 1
        // gives 4096 by 4096, taken from 452 pixels below the top.
        var (wide, high) = ((int)Math.Min(whole.Width, whole.Height * shape), (int)Math.Min(whole.Height, whole.Width / shape));
        // Never above 1, so small pictures aren't enlarged. For 4096 by 4096 it is 0.5, which
        // makes the file 2048 by 2048.
        var scale = Math.Min(1, LongestSide / (float)Math.Max(wide, high));
        using var part = SKSurface.Create(new SKImageInfo(Math.Max(1, (int)(wide * scale)), Math.Max(1, (int)(high * scale))));
        part?.Canvas.DrawImage(whole, SKRect.Create((whole.Width - wide) / 2f, (whole.Height - high) / 2f, wide, high),
            SKRect.Create(part.Canvas.DeviceClipBounds.Width, part.Canvas.DeviceClipBounds.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var cutOut = part?.Snapshot();
        using var data = cutOut?.Encode(SKEncodedImageFormat.Jpeg, 92);
        // Reached with null when the surface could not be made or the encoding failed; the uncut
        // picture is answered then.
        if (data == null) return file;
        var cut = NewFile("cut");
        File.WriteAllBytes(cut, data.ToArray());
        return cut;
    }
}
