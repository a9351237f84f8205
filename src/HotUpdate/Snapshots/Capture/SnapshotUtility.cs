/*
 * Draws a camera into a picture, cuts it to its content and writes it to a file, along two paths.
 * The ImageRequest methods bind a render texture with BindRT, which the shared field active holds
 * until it is read, or capture through SnapshotInTime; Develop then cuts and writes. The
 * path-based methods take the picture through a Darkroom, which also decides when work passed to
 * its own Develop runs. Their synchronous overloads run the same code with Darkroom.AtOnce and
 * wait in Now. Calls wrapped in Try log a failure instead of throwing, so the caller has to look
 * for the file.
 */
using System;
using System.IO;
using System.Threading.Tasks;

/// <summary>Takes pictures: draws a camera aside of the screen, cuts the picture to what it shows and writes it to a file.</summary>
public static partial class SnapshotUtility
{
    const int SearchSize = 128, SquareSize = 1024, WarmUpSize = 16, OpaqueQuality = 100;

    /// <summary>What <see cref="BindRT"/> bound last.</summary>
    static RenderTexture active;

    static bool HasScreen => Screen.Width >= 1 && Screen.Height >= 1;

    /// <summary>The camera draws aside from now on; null without a camera.</summary>
    public static RenderTexture BindRT(Camera camera, int width, int height)
    {
        if (camera == null)
            return null;
        camera.Clear = CameraClear.Depth;
        camera.PostProcessing = false;
        // Borrowed, so it needs a matching UnBindRT; a second BindRT replaces active, and
        // DoingSnapshot would then read the newer texture.
        return active = camera.Target = RenderTexture.Borrow(width, height, samples: 4);
    }

    public static void UnBindRT(Camera camera, RenderTexture renderTexture)
    {
        if (camera != null)
        {
            camera.SceneObject.SetActive(false);
            camera.Enabled = false;
            camera.Target = null;
        }
        active = null;
        if (renderTexture != null)
            renderTexture.Return();
    }

    /// <summary>Null when there is nothing to draw or it fails; why is logged.</summary>
    public static SnapshotResultBean BeginSnapshot(Camera camera, ImageRequest imageRequest)
    {
        if (camera == null)
            return null;
        if (imageRequest.Width < 1 || imageRequest.Height < 1)
        {
            YLog.Error($"imageW or imageH must be greater than zero!!!!imageW=>{imageRequest.Width},imageH=>{imageRequest.Height},SaveImgName=>{imageRequest.SaveImgName} in BeginSnapshot().");
            return null;
        }
        if (!HasScreen)
            return null;
        // Bound before the try, so that finally has the texture to return whether drawing, cutting
        // or writing fails.
        var target = BindRT(camera, imageRequest.Width, imageRequest.Height);
        try
        {
            using (Drawing.InFullLight())
                camera.Render();
            return DoingSnapshot(imageRequest, 0, 0);
        }
        catch (Exception e)
        {
            YLog.Error(e, imageRequest.SaveImgName);
            return null;
        }
        finally
        {
            UnBindRT(camera, target);
        }
    }

    /// <summary>The path of what was drawn into the bound texture already.</summary>
    public static string BeginSnapshotNoRT(Camera camera, ImageRequest imageRequest)
    {
        if (imageRequest.Width <= 0 || imageRequest.Height <= 0)
            return null;
        try
        {
            camera.SceneObject.SetActive(false);
            using var result = DoingSnapshot(imageRequest, 0, 0);
            return result.SavePath;
        }
        catch (Exception e)
        {
            YLog.Error(e, imageRequest.SaveImgName);
            return null;
        }
        finally
        {
            // Only lets go of the texture; unlike UnBindRT it doesn't return it, which stays with
            // the caller of BindRT.
            if (camera != null)
                camera.Target = null;
            active = null;
        }
    }

    /// <summary>Shows what the camera sees at the call, and comes some frames later: the screen goes on meanwhile.</summary>
    public static async Task<SnapshotResultBean> SnapshotInTime(Camera camera, ImageRequest imageRequest)
    {
        // Throws where BeginSnapshot would log and return null; later failures reach the caller
        // through the task too.
        if (imageRequest.Width < 1 || imageRequest.Height < 1)
            throw new InvalidOperationException($"no picture of {imageRequest.Width} x {imageRequest.Height}");
        if (imageRequest.IsTransparent)
            camera.Clear = CameraClear.Depth;
        var picture = await camera.CaptureInTime(imageRequest.Width, imageRequest.Height);
        // Cutting, encoding and writing run on a pool thread; Keep, which may destroy an engine
        // object, waits until that is over.
        return Keep(await Task.Run(() => Develop(picture, imageRequest)), picture);
    }

    /// <summary>Reads the bound texture, cuts it and writes it.</summary>
    public static SnapshotResultBean DoingSnapshot(ImageRequest imageRequest, int paddingTop, int paddingBottom)
    {
        var picture = active.Read();
        return Keep(Develop(picture, imageRequest, paddingTop, paddingBottom), picture);
    }

    /// <summary>On any thread.</summary>
    static SnapshotResultBean Develop(Texture2D picture, ImageRequest imageRequest, int paddingTop = 0, int paddingBottom = 0)
    {
        bool onWhite = imageRequest is ImageRequestWhiteBg { IsCutOffWhiteBg: true };
        // Without a find the whole picture is kept. With bottom 80, top 207, paddingTop 20 and
        // paddingBottom 10 the cut starts at row 70 and is 157 high; rows outside the picture come
        // out transparent.
        if (imageRequest.IsTransparent && imageRequest.isNeedCutting && TryFindContent(picture, onWhite, out int left, out int right, out int bottom, out int top))
            picture = PictureContent.Cut(picture, left, bottom - paddingBottom, right - left, top - bottom + paddingTop + paddingBottom);
        string folder = string.IsNullOrEmpty(imageRequest.SaveFolderName) ? DefaultFolder : imageRequest.SaveFolderName;
        // An empty SaveImgName gives an empty path, on which the write throws: BeginSnapshot logs
        // that and returns null, SnapshotInTime passes it on.
        string path = GetImgSavePath(folder, imageRequest.SaveImgName);
        return new() { SavePath = WriteTexture2DToPath(picture, path, imageRequest.IsTransparent, imageRequest.JpgQuality), ScreenShotTexture2D = picture };
    }

    static SnapshotResultBean Keep(SnapshotResultBean result, Texture2D drawn)
    {
        // Uncut, the result holds the drawn picture itself, which then has to live on; after a cut
        // only the new one is passed on.
        if (result.ScreenShotTexture2D != drawn)
            EngineObject.Destroy(drawn);
        return result;
    }

    static async Task<Texture2D> Take(Camera camera, int width, int height, Darkroom darkroom, CameraClear clearFlags = CameraClear.Depth, bool plain = false)
    {
        camera.Clear = clearFlags;
        // Started before the object is switched on and awaited after: what the picture shows is
        // settled at the call.
        var picture = darkroom.Take(camera, width, height, plain);
        camera.SceneObject.SetActive(true);
        return await picture;
    }

    static void Write(Texture2D picture, string path, bool hasTransparency)
    {
        // The full path first, as a bare file name has no folder part and CreateDirectory throws
        // on an empty one.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path)));
        WriteTexture2DToPath(picture, path, hasTransparency, OpaqueQuality);
    }

    // Whoever asks looks whether the file is there.
    static async Task Try(string path, Func<Task> take)
    {
        if (!HasScreen)
            return;
        try
        {
            await take();
        }
        catch (Exception e)
        {
            YLog.Error(e, path);
        }
    }

    /// <summary>Once it returns, what was to be done at once is done.</summary>
    static void Now(Task work) => work.GetAwaiter().GetResult();

    /// <summary>
    /// Now blocks the thread; it gets its tasks from Darkroom.AtOnce only, and those are complete
    /// when returned.
    /// </summary>
    public static void Snapshot(Camera camera, string path, int width, int height, CameraClear clearFlags, bool hasTransparency) =>
        Now(Snapshot(camera, path, width, height, clearFlags, hasTransparency, Darkroom.AtOnce));

    public static Task Snapshot(Camera camera, string path, int width, int height, CameraClear clearFlags, bool hasTransparency, Darkroom darkroom) => Try(path, async () =>
    {
        var picture = await Take(camera, width, height, darkroom, clearFlags);
        // With a PatientDarkroom the task may end before the file is written, and a failed write
        // shows up in Finish instead of Try.
        darkroom.Develop(path, () => Write(picture, path, hasTransparency));
    });

    public static void SnapshotCustomSize(Camera camera, string path, (int Width, int Height) size, CameraClear clearFlags, bool hasTransparency) =>
        Snapshot(camera, path, size.Width, size.Height, clearFlags, hasTransparency);

    public static void SnapshotCustomSize(Camera camera, string path, int width, int height, CameraClear clearFlags, bool hasTransparency) =>
        Snapshot(camera, path, width, height, clearFlags, hasTransparency);

    /// <summary>The middle of a square picture with sides of <paramref name="size"/>.</summary>
    public static void SnapshotCustomSize(Camera camera, string path, int width, int height, int size, CameraClear clearFlags, bool hasTransparency) => Now(Try(path, async () =>
    {
        var picture = await Take(camera, size, size, Darkroom.AtOnce, clearFlags);
        // With size 1000, width 600 and height 400 the cut starts at 200, 300. A width above size
        // gives a negative start, and the cut gets transparent edges.
        Write(PictureContent.Cut(picture, (size - width) / 2, (size - height) / 2, width, height), path, hasTransparency);
    }));

    public static void PrepareCamera(Camera camera) => Now(PrepareCamera(camera, Darkroom.AtOnce));

    /// <summary>Draws a new camera once, so that all it shows is ready for the real picture.</summary>
    public static async Task PrepareCamera(Camera camera, Darkroom darkroom)
    {
        // Only the drawing counts; the small picture is dropped. A failure reaches the caller, as
        // no Try is around it.
        if (camera != null && HasScreen)
            await Take(camera, WarmUpSize, WarmUpSize, darkroom);
    }

    public static void CalcCameraSize(Camera camera) => Now(CalcCameraSize(camera, Darkroom.AtOnce));

    /// <summary>Brings an orthographic camera as close as what it shows allows.</summary>
    static async Task CalcCameraSize(Camera camera, Darkroom darkroom)
    {
        if (!HasScreen)
            return;
        // Small, as only the position of the outline matters, and plain, as only alpha is looked
        // at.
        var picture = await Take(camera, SearchSize, SearchSize, darkroom, plain: true);
        var (left, right, bottom, top, found) = CalcBbox2d(picture.Pixels, SearchSize, SearchSize);
        if (!found)
        {
            ReportNoContent(left, right, bottom, top);
            return;
        }
        int margin = Math.Min(Math.Min(left, SearchSize - right), Math.Min(bottom, SearchSize - top));
        // Left 20, right 100, bottom 10 and top 120 give a margin of 8 and a factor of 120/128 =
        // 0.9375. The content would touch the edge only at 56/64 = 0.875, so some border stays.
        camera.OrthographicSize *= (SearchSize - margin) / (float)SearchSize;
    }

    public static void SnapshotSquare(Camera camera, string path) => Now(SnapshotSquare(camera, path, Darkroom.AtOnce));

    /// <summary>Cut to its content, but square: the content in the middle of the shorter way.</summary>
    public static Task SnapshotSquare(Camera camera, string path, Darkroom darkroom) => Try(path, () => Square(camera, path, stands: false, darkroom));

    public static void SnapshotSquareTest(Camera camera, string path) => Now(SnapshotSquareTest(camera, path, Darkroom.AtOnce));

    /// <summary>For who sits: what is wider than high stands on the picture's lower edge.</summary>
    public static Task SnapshotSquareTest(Camera camera, string path, Darkroom darkroom) => Try(path, () => Square(camera, path, stands: true, darkroom));

    static async Task Square(Camera camera, string path, bool stands, Darkroom darkroom)
    {
        // CalcCameraSize changes the size for this picture only; the finally below puts it back
        // even after a failure, so the next one starts from the same size.
        float size = camera.OrthographicSize;
        Texture2D picture;
        try
        {
            // Measuring has to come first: the large picture is drawn with the size it sets.
            await CalcCameraSize(camera, darkroom);
            picture = await Take(camera, SquareSize, SquareSize, darkroom);
        }
        finally
        {
            camera.OrthographicSize = size;
        }
        darkroom.Develop(path, () => Write(CutSquare(picture, stands), path, true));
    }

    static Texture2D CutSquare(Texture2D picture, bool stands)
    {
        if (!TryFindContent(picture, false, out int left, out int right, out int bottom, out int top))
            return picture;
        int width = right - left, height = top - bottom, side = Math.Max(width, height);
        // Left 400, right 599 and a height of 799: half the missing 600 moves left to 100, and the
        // square is 799 wide. Stopping at 0 puts content near the edge off centre, while space
        // beyond the right edge is filled transparent.
        if (height >= width)
            left = Math.Max(left - (height - width) / 2, 0);
        else if (!stands)
            bottom = Math.Max(bottom - (width - height) / 2, 0);
        // With stands, wide content keeps its bottom, and the free part of the square lies above
        // it.
        return PictureContent.Cut(picture, left, bottom, side, side);
    }

    public static void SnapshotAPose(Camera camera, string path, int size) => Now(SnapshotAPose(camera, path, size, Darkroom.AtOnce));

    /// <summary>A transparent picture with sides of <paramref name="size"/>, cut to its content.</summary>
    public static Task SnapshotAPose(Camera camera, string path, int size, Darkroom darkroom) => SnapshotContent(camera, path, size, size, darkroom);

    /// <summary>A transparent picture that is cut to its content.</summary>
    public static Task SnapshotContent(Camera camera, string path, int width, int height, Darkroom darkroom) => Try(path, async () =>
    {
        var picture = await Take(camera, width, height, darkroom);
        // The work passed on does the search too, so finding no content is logged but still writes
        // the whole picture.
        darkroom.Develop(path, () => Write(
            TryFindContent(picture, false, out int left, out int right, out int bottom, out int top) ? PictureContent.Cut(picture, left, bottom, right - left, top - bottom) : picture,
            path,
            true));
    });
}
