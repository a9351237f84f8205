using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Draws what the cameras see. The main thread records, another thread draws; only reading a picture waits.
/// </summary>
public static partial class Drawing
{
    /// <summary>A frame is two lists: the picture, and the window's.</summary>
    const int MostWaiting = 4;

    /// <summary>So much is still being drawn that new frames are left out.</summary>
    public static bool IsBehind => gpu != null && gpu.Waiting >= MostWaiting;

    static readonly List<ICanvasSource> canvases = [];
    static readonly ConditionalWeakTable<ICanvasSource, GeometryMesh> canvasMeshes = [];
    static readonly CameraFrame cameraFrame = new();
    static readonly List<Camera> cameras = [];

    static GpuThread gpu;
    static Window window;
    static CommandList current, lastFrame;
    static RenderTexture screen, scaled, rounded, shown;
    static Material composite, filledComposite, smooth, filledSmooth;

    /// <summary>Nothing of what lies under <see cref="shown"/> shows through.</summary>
    static bool isFilled;

    /// <summary>What the window doesn't show as it is now, as a part of its size, from the lower left.</summary>
    static Rect outdated;

    /// <summary>Beside that, what stands in the small picture has moved.</summary>
    static bool hasMoved;
    static (int, int) composedFor;
    static Func<GpuTarget, int, int, Action<GL>> measuring;
    static readonly Action<GL> swap = static _ =>
    {
        gpu.ShowWindow();
        if (FirstPicture == 0)
            FirstPicture = Time.SinceStart;
    };

    /// <summary>Live canvases; they add and remove themselves.</summary>
    public static List<ICanvasSource> Canvases => canvases;

    public static bool IsReady => gpu != null;

    /// <summary>The processor draws, there is no graphics card.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>Bones move vertices on all cores instead of in the driver; right where the processor draws anyway.</summary>
    public static bool SkinsOnProcessor { get; set; }

    public static string DeviceName => gpu?.Renderer ?? "";

    /// <summary>Of the last frame that was recorded.</summary>
    public static int DrawCount { get; private set; }
    public static int TriangleCount { get; private set; }

    /// <summary>Frames recorded, and frames left out because the drawing thread was behind.</summary>
    public static int FrameCount { get; private set; }
    public static int SkippedCount { get; private set; }

    /// <summary>Frames in which nothing had changed, so that nothing was drawn.</summary>
    public static int RepeatedCount { get; private set; }

    /// <summary>The 3D picture with all canvases, as it was recorded last.</summary>
    public static RenderTexture ScreenPicture => shown;

    public static void Begin(Window window)
    {
        Drawing.window = window;
        gpu = new(window);
        IsSoftware = gpu.Renderer.Contains("llvmpipe") || gpu.Renderer.Contains("softpipe") || gpu.Renderer.Contains("Software");
        SkinsOnProcessor = IsSoftware;
        if (IsSoftware)
            SpareMemory.KeepForDrawing();
        SetQuality(IsSoftware ? 0 : 3);
        Loop.Add(FramePhase.Draw, DrawInTurn);
    }

    public static void End()
    {
        if (gpu == null)
            return;
        Loop.Remove(FramePhase.Draw, DrawInTurn);
        composedFor = default;
        Finish();
        gpu.Dispose();
        gpu = null;
        screen = scaled = rounded = shown = null;
    }

    /// <summary>Counts up whenever what was prepared for drawing may be stale.</summary>
    internal static int Moment { get; private set; } = 1;

    internal static bool IsRecording { get; private set; }

    internal static CommandList List
    {
        get
        {
            if (current != null)
                return current;
            current = (gpu ?? throw new InvalidOperationException("drawing hasn't begun")).Take();
            Moment++;
            return current;
        }
    }

    /// <summary>Once nothing that was recorded before needs it.</summary>
    internal static void Free(Action<GL> free)
    {
        if (gpu != null)
            List.Free(free);
    }

    internal static bool IsHeldBy(int slowPicture) => gpu != null && slowPicture > gpu.SlowDrawn;

    static CommandList Hand()
    {
        if (IsRecording)
            throw new InvalidOperationException("a camera's frame is being recorded: read pictures before or after it");
        var list = current;
        current = null;
        return list;
    }

    static void Submit(bool wait = false)
    {
        if (current == null)
            return;
        // It may have drawn over what the frame left, or brought what the next one uses.
        if (current.Passes.Count > 0)
            Refresh();
        gpu.Submit(Hand(), wait);
    }

    /// <summary>The next frame is drawn even when nothing in it has changed.</summary>
    public static void Refresh()
    {
        if (lastFrame != null)
            gpu.Release(lastFrame);
        lastFrame = null;
    }

    /// <summary>Returns when everything that was asked for is drawn.</summary>
    public static void Finish()
    {
        _ = List;
        Submit(wait: true);
    }

    /// <summary>Off while something opaque covers the whole screen; cameras with targets of their own go on.</summary>
    public static bool ShowsScreen { get; set; } = true;

    /// <summary>Only one in so many frames is drawn: where nobody looks, the others would be lost work.</summary>
    public static int FramesPerPicture { get; set; } = 1;

    /// <summary>What shows rests: so many frames share a picture. Set back to 1 by whoever sets it.</summary>
    public static int FramesAtRest { get; set; } = 1;

    /// <summary>The window keeps the last picture for a moment, whatever the cameras see.</summary>
    public static bool HoldsScreen { get; set; }

    static void DrawInTurn()
    {
        if (HoldsScreen)
            return;
        if (Time.Frame % Math.Max(FramesPerPicture, FramesAtRest) == 0)
            DrawFrame();
        else if (Camera.Live.Exists(static camera => camera.Target != null))
            DrawTargets();
    }

    /// <summary>Who reads a camera's own picture expects it in the same frame.</summary>
    static void DrawTargets()
    {
        bool shows = ShowsScreen;
        ShowsScreen &= FramesPerPicture == 1;
        DrawFrame();
        ShowsScreen = shows;
    }

    /// <summary>Records all live cameras and the canvases over them.</summary>
    public static void DrawFrame()
    {
        // The last frame was never presented.
        if (current is { Draws.Count: > 0 })
            Submit();
        if (IsBehind)
        {
            SkippedCount++;
            return;
        }
        FrameCount++;
        _ = List;
        Moment++;
        RenderTexture.TrimPool();
        // The window alone puts a picture in its place that shows just what is there.
        bool isSmall = FramesAtRest > 1 && IsSoftware && ShowsScreen && !HasOverlays();
        // Without several samples a pixel, edges are smoothed on the way to the screen.
        bool smooths = RoundsEdges && ShowsScreen, fills = smooths || PictureScale != 1 && ShowsScreen;
        if (!isSmall)
        {
            RenderTexture.Fit(ref screen, Screen.Width, Screen.Height, "screen", PictureSamples);
            // Otherwise the smaller picture will fill it.
            if (!fills)
                screen.Clear(Color.Clear);
        }
        var picture = screen;
        cameras.Clear();
        cameras.AddRange(Camera.Live);
        // Equal depths keep the order in which they were switched on.
        for (int i = 1; i < cameras.Count; i++)
            for (int k = i; k > 0 && cameras[k - 1].Depth > cameras[k].Depth; k--)
                (cameras[k - 1], cameras[k]) = (cameras[k], cameras[k - 1]);
        var (before, last) = (seen, shown);
        seen = isSmall ? FindSeen() : Whole;
        if (PictureScale != 1 || smooths || isSmall)
        {
            // The processor pays for samples as for pixels: it rounds the edges of a small picture instead.
            RenderTexture.Fit(ref scaled, (int)MathF.Round(Screen.Width * PictureScale * seen.Width), (int)MathF.Round(Screen.Height * PictureScale * seen.Height), "screen", isSmall ? 1 : PictureSamples);
            if (!IsClearedByCamera())
                scaled.Clear(Color.Clear);
            picture = scaled;
        }

        for (int i = 0; i < cameras.Count; i++)
            if (cameras[i].Target != null)
                Record(cameras[i], cameras[i].Target, Finishes(i));
        isFilled = false;
        if (ShowsScreen)
        {
            for (int i = 0; i < cameras.Count; i++)
                if (cameras[i].Target == null)
                {
                    cameraFrame.SparesText = smooths && !isSmall;
                    cameraFrame.Seen = seen;
                    Record(cameras[i], picture, Finishes(i));
                    cameraFrame.Seen = Whole;
                    cameraFrame.SparesText = false;
                    isFilled = cameraFrame.IsFilled || isFilled && cameras[i].Clear is CameraClear.Depth or CameraClear.Nothing;
                }
            if (isSmall)
            {
                RenderTexture.Fit(ref rounded, picture.Width, picture.Height, "screen");
                Smooth(picture, shown = rounded);
            }
            else if (smooths)
                Smooth(picture, screen);
            else if (picture != screen)
                Copy(picture, screen);
            if (!isSmall)
                DrawOverlays(screen);
        }
        if (!isSmall)
            shown = screen;
        DrawCount = List.Draws.Count;
        TriangleCount = List.Triangles;
        Carry();

        var frame = Hand();
        frame.IsPicture = true;
        if (lastFrame != null && frame.Repeats(lastFrame))
        {
            gpu.Release(frame);
            RepeatedCount++;
            return;
        }
        Refresh();
        gpu.Submit(lastFrame = frame, keep: true);
        IsFresh = true;
        // Another picture, as of another size, has no trace of what the window shows.
        if (isSmall && ReferenceEquals(shown, last) && (seen.Min, seen.Size) == (before.Min, before.Size))
            hasMoved = true;
        else
            outdated = outdated.With(before).With(seen);
    }

    static bool IsClearedByCamera() =>
        ShowsScreen && cameras.Find(static camera => camera.Target == null) is { Clear: CameraClear.Color or CameraClear.Sky, Viewport: { X: <= 0, Y: <= 0, Right: >= 1, Top: >= 1 } };

    /// <summary>A picture is graded once, by the last camera that takes part.</summary>
    static bool Finishes(int camera)
    {
        for (int i = camera + 1; i < cameras.Count; i++)
            if (cameras[i].PostProcessing && ReferenceEquals(cameras[i].Target, cameras[camera].Target))
                return false;
        return true;
    }

    static void Record(Camera camera, RenderTexture target, bool finishes)
    {
        var list = List;
        IsRecording = true;
        try
        {
            cameraFrame.Record(camera, target, list, finishes);
        }
        catch (Exception e)
        {
            Log.Exception(e, camera.Name);
        }
        finally
        {
            IsRecording = false;
        }
    }

    internal static void Render(Camera camera, RenderTexture target)
    {
        if (target == null)
        {
            RenderTexture.Fit(ref screen, Screen.Width, Screen.Height, "screen", PictureSamples);
            target = screen;
        }
        _ = List;
        Moment++;
        Record(camera, target, finishes: true);
    }

    /// <summary>Records at once what the camera sees and draws it when there is time. The pixels are as <see cref="RenderTexture.ReadPixels"/> gives them.</summary>
    /// <param name="pixels">Where they go; null for new ones.</param>
    internal static Task<uint[]> RenderInTime(Camera camera, RenderTexture target, uint[] pixels = null)
    {
        var into = target.Target;
        // What was prepared before has to be there when the first strip is drawn.
        Submit();
        _ = List;
        Record(camera, target, finishes: true);
        var list = Hand();
        // The screen's next frames come first, and may show the same things.
        var uploads = gpu.Take();
        list.MoveUploads(uploads);
        if (!uploads.IsEmpty)
            Refresh();
        gpu.Submit(uploads);
        var picture = new SlowPicture(list, into, pixels);
        gpu.Submit(picture);
        return picture.Done.Task;
    }

    internal static GeometryMesh CanvasMesh(ICanvasSource canvas) => canvasMeshes.GetOrCreateValue(canvas);

    /// <summary>
    /// Shows the frame in the window: the phone app's picture under it, the 3D picture, the phone app's picture over it.
    /// The phone app's are made with <c>linear: true</c>, top row first, colours multiplied by alpha; null leaves one out.
    /// </summary>
    /// <param name="changed">What of the phone app's has changed since the last time, as a part of the window, from the lower left; null for all of it.</param>
    public static void Present(Texture2D under, Texture2D over, Rect? changed = null)
    {
        outdated = outdated.With(changed ?? Whole);
        // What is behind shows the next time.
        IsFresh = gpu.Waiting > MostWaiting;
        if (IsFresh)
            return;
        if (shown == null)
        {
            RenderTexture.Fit(ref screen, Screen.Width, Screen.Height, "screen", PictureSamples);
            shown = screen;
        }
        if (measuring != null)
            List.Add(measuring(shown.Target, shown.Width, shown.Height));
        measuring = null;
        // Where the processor draws, every pixel costs.
        if (IsSoftware && composedFor == default)
        {
            Compose(null, under, over, Whole);
            List.Add(gpu.TryWindow);
        }
        if (!gpu.KeepsWindow || composedFor != (window.Width, window.Height))
            (outdated, hasMoved) = (Whole, false);
        if (outdated.Width > 0)
            Compose(null, under, over, outdated);
        if (hasMoved)
            Compose(null, under, over, seen, followsEdges: true);
        (outdated, hasMoved, composedFor) = (default, false, (window.Width, window.Height));
        List.Add(swap);
        gpu.Submit(Hand());
    }

    /// <summary>
    /// Tells with the window's next picture how light the 3D picture is along a line, from 0 to 1, on the drawing thread.
    /// The line is given in shares of the window, from its lower left. Below 0 where what is under the picture shows.
    /// </summary>
    public static unsafe void MeasureLight(float x, float y, float length, Action<float> found) => measuring = (from, width, height) =>
    {
        float left = (x - seen.X) / seen.Width * width, low = (y - seen.Y) / seen.Height * height;
        var pixels = new uint[Math.Max(1, (int)(length / seen.Width * width))];
        return gl =>
        {
            from.BindForReading(gl);
            fixed (uint* p = pixels)
                gl.ReadPixels((int)left, (int)low, (uint)pixels.Length, 1, PixelFormat.Rgba, PixelType.UnsignedByte, p);
            float sum = 0, covered = 0;
            foreach (uint pixel in pixels)
            {
                sum += .299f * (pixel & 255) + .587f * (pixel >> 8 & 255) + .114f * (pixel >> 16 & 255);
                covered += pixel >> 24;
            }
            found(covered < 128 * pixels.Length ? -1 : sum / 255 / pixels.Length);
        };
    };

    /// <summary>There is a picture that the window hasn't shown yet.</summary>
    public static bool IsFresh { get; private set; }

    /// <summary>When the window showed its first picture, in seconds since the process began.</summary>
    public static double FirstPicture { get; private set; }

    /// <summary>What <see cref="Present"/> shows, as a picture, drawn anew: in the best quality, or as it is set.</summary>
    public static Texture2D TakePicture(Texture2D under, Texture2D over, bool inFullLight = true)
    {
        Finish();
        if (inFullLight)
            using (InFullLight())
            {
                // The processor would pay for each sample: there edges are rounded, as on the screen.
                if (IsSoftware)
                    Samples = 1;
                DrawFrame();
            }
        else
            DrawFrame();
        var target = RenderTexture.Borrow(Screen.Width, Screen.Height, RenderFormat.Numbers);
        Compose(target, under, over, Whole);
        var picture = target.Read();
        target.Return();
        return picture;
    }

    static void Smooth(RenderTexture picture, RenderTexture target)
    {
        // What is transparent may have a colour of its own, but not in a small picture.
        if (IsSoftware && picture.Width == target.Width && picture.Height == target.Height && (isFilled || ReferenceEquals(target, rounded)))
        {
            List.Add(new PassStart { Target = target.Target, Copied = picture.Target, Rounds = true, IsFilled = isFilled, Width = target.Width, Height = target.Height });
        }
        else if (isFilled)
        {
            filledSmooth ??= new(Shader.Find("Hidden/SmoothFilled"));
            filledSmooth.SetKeyword("SCALED", picture.Width != target.Width || picture.Height != target.Height);
            Fill(target, filledSmooth, picture, srgb: false);
        }
        else
        {
            Fill(target, smooth ??= new(Shader.Find("Hidden/Smooth")), picture);
        }
    }

    /// <param name="followsEdges">Of the part, only where something stands in the small picture, or has stood.</param>
    static void Compose(RenderTexture target, Texture2D under, Texture2D over, Rect part, bool followsEdges = false)
    {
        var composite = isFilled ? filledComposite ??= new(Shader.Find("Hidden/ComposeFilled")) : Drawing.composite ??= new(Shader.Find("Hidden/Compose"));
        shown.Filter = PictureScale == 1 || ReferenceEquals(shown, screen) ? TextureFilter.Point : TextureFilter.Bilinear;
        if (!isFilled)
        {
            composite.SetTexture("_Under", under);
            composite.SetVector("_Seen", new(seen.X, seen.Y, 1 / seen.Width, 1 / seen.Height));
        }
        composite.SetTexture("_Over", over);
        Fill(target, composite, shown, srgb: false, part, followsEdges);
    }
}
