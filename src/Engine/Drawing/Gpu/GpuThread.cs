/*
 * Runs one background thread that takes the window's context and executes command lists in the
 * order of their Submit. Slow pictures wait in a second queue and are drawn in strips between the
 * lists: Next decides whose turn it is, DrawStrip runs a picture's list cut to one strip, and
 * Execute walks the commands for both. Lists are pooled: Take hands one out, Submit counts its
 * holders, the last Release puts it back. Begin sets up a pass and Draw issues a mesh, relying on
 * remembered bindings that Forget has to drop whenever something else has touched them.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The thread that owns the graphics context and draws what was recorded, in order.</summary>
sealed unsafe class GpuThread : IDisposable
{
    /// <summary>
    /// This queue and the stack below are each guarded by a lock on themselves.
    /// </summary>
    readonly Queue<CommandList> queue = [];
    readonly Stack<CommandList> free = [];
    /// <summary>
    /// Frees put off for slow pictures, touched by the drawing thread alone. Each may run once
    /// slowDrawn has reached its After.
    /// </summary>
    readonly Queue<(Action<GL> Free, int After)> leaving = [];

    /// <summary>Guards itself. A concurrent queue would hold on to pictures that have left it.</summary>
    readonly Queue<SlowPicture> slow = [];
    /// <summary>
    /// Released for each list, each slow picture and by Dispose, so waking up doesn't mean that
    /// there is a list.
    /// </summary>
    readonly SemaphoreSlim queued = new(0);
    readonly Thread thread;
    readonly Window window;
    readonly ManualResetEventSlim started = new();
    /// <summary>
    /// Written before started is set and read after waiting for it, which is what makes it visible
    /// to the constructor.
    /// </summary>
    Exception failure;
    /// <summary>
    /// Lists taken are compared with lists submitted to keep slow pictures in order. The submitted
    /// count is raised without a lock, so lists and slow pictures have to be handed over by one
    /// thread at a time.
    /// </summary>
    int waiting, sinceStrip, submitted, taken;
    /// <summary>
    /// The first is raised by whoever hands over, the second by the drawing thread. While they
    /// differ, slow pictures are outstanding.
    /// </summary>
    volatile int slowSubmitted, slowDrawn;
    volatile bool ended;

    /// <summary>Drawn at the moment, a strip of it.</summary>
    SlowPicture cut;

    readonly SkinJobs skins = new();
    readonly EdgeJob edges = new();

    public PictureClock Clock { get; } = new();

    GL gl;
    uint uniformBuffer, boneBuffer, boneTexture, instanceBuffer, instanceTexture;

    /// <summary>Only there the pass draws; null for everywhere.</summary>
    List<(int X, int Y, int Width, int Height)> places;

    /// <summary>
    /// What the context is known to have, so that Draw can leave out calls that change nothing. It
    /// holds until Forget.
    /// </summary>
    DrawState state;
    GpuProgram program;
    GpuMesh mesh;
    bool stateKnown;
    /// <summary>
    /// Byte offsets into the uniform buffer, -1 for unknown; then the triangles since the last
    /// flush.
    /// </summary>
    int boundObject, boundMaterial, unfilled;

    public string Renderer { get; private set; } = "";

    /// <summary>The window's picture is still there after it has been shown, so that only what changes has to be drawn.</summary>
    public bool KeepsWindow { get => keepsWindow; private set => keepsWindow = value; }
    volatile bool keepsWindow;

    /// <summary>
    /// The window's corner as it was just before the last swap, and whether it has been compared
    /// since.
    /// </summary>
    uint corner;
    bool isWindowKnown;

    /// <summary>Lists that were handed over and aren't drawn yet.</summary>
    public int Waiting => Volatile.Read(ref waiting);

    public GpuThread(Window window)
    {
        this.window = window;
        thread = new Thread(Run) { Name = "drawing", IsBackground = true };
        thread.Start();
        // Comes back when the context is ready or has failed; a failure is thrown here, on the
        // thread that wanted the window.
        started.Wait();
        if (failure != null)
            throw failure;
    }

    /// <summary>
    /// Prefers a list that was released before. It is reset here and not on release, so a list in
    /// the pool still has most of its old content.
    /// </summary>
    public CommandList Take()
    {
        lock (free)
        {
            if (!free.TryPop(out var list))
                return new();
            list.Reset();
            return list;
        }
    }

    /// <summary>
    /// Each holder calls this once. Only the one who brings the count to zero gives the list back;
    /// after its own call nobody may touch the list.
    /// </summary>
    public void Release(CommandList list)
    {
        if (Interlocked.Decrement(ref list.Holders) > 0)
            return;
        // It may wait long for its next use, and they hold whole pictures.
        list.Actions.Clear();
        lock (free)
            free.Push(list);
    }

    /// <param name="keep">The caller reads it further, and releases it later.</param>
    public void Submit(CommandList list, bool wait = false, bool keep = false)
    {
        // Counted before the list can be seen. Otherwise the drawing thread could finish it first
        // and take the count below zero.
        Interlocked.Increment(ref waiting);
        // One for the drawing thread, one for the wait below, one for the caller: with both flags
        // it is 3. Set before queueing, because the drawing thread may release the list at once.
        list.Holders = 1 + (wait ? 1 : 0) + (keep ? 1 : 0);
        submitted++;
        lock (queue)
            queue.Enqueue(list);
        queued.Release();
        if (!wait)
            return;
        list.Done.Wait();
        // Read before the release, after which another Take could reset the list.
        var failure = list.Failure;
        Release(list);
        if (failure != null)
            throw new InvalidOperationException(failure.Message, failure);
    }

    /// <summary>Slow pictures that are done; they are drawn in the order in which they were handed over.</summary>
    public int SlowDrawn => slowDrawn;

    /// <summary>Draws whenever nothing else is waiting, but after all that was handed over before.</summary>
    public void Submit(SlowPicture picture)
    {
        // After 7 lists were handed over, the picture begins when the seventh has been taken.
        picture.After = submitted;
        picture.List.Holders = 1;
        // The number that slowDrawn reaches when this picture is done: 3 for the third.
        picture.List.Hold(++slowSubmitted);
        lock (slow)
            slow.Enqueue(picture);
        queued.Release();
    }

    void Run()
    {
        try
        {
            // A context belongs to the thread that took it, so this and all GL calls after it
            // happen here.
            window.TakeContext();
            gl = GL.GetApi(Window.FindFunction);
            Prepare();
        }
        catch (Exception e)
        {
            failure = e;
        }
        started.Set();
        if (failure != null)
            return;

        // A list that throws doesn't end the thread: the exception is kept for a Submit that
        // waits, and the next list follows.
        while (Next() is { } list)
        {
            try
            {
                if (list.IsPicture)
                    Clock.Begin(gl);
                Execute(list);
            }
            catch (Exception e)
            {
                list.Failure = e;
                Log.Exception(e, "drawing");
            }
            if (list.IsPicture)
                Clock.End(gl);
            // Counted down before the waiting thread wakes, so that it already sees the lower
            // number. The release comes last, because the list may be reused right after it.
            Interlocked.Decrement(ref waiting);
            list.Done.Set();
            Release(list);
        }
        window.ReleaseContext();
    }

    /// <summary>Null when there will be no more.</summary>
    CommandList Next()
    {
        // The screen goes first. Where its frames follow each other without a pause, slow pictures still get their turn.
        const int ListsBetweenStrips = 4;
        while (true)
        {
            SlowPicture next;
            lock (slow)
                slow.TryPeek(out next);
            // No slow picture is due, so sleep until something is handed over. A picture whose
            // After isn't reached yet waits for lists that are still in the queue.
            if (next == null || taken < next.After)
            {
                queued.Wait();
            }
            else if (sinceStrip >= ListsBetweenStrips || !queued.Wait(0))
            {
                // Reached after four lists in a row, or with nothing else to do. In the first case
                // the semaphore wasn't asked, so its count for the next list is still there.
                DrawStrip();
                continue;
            }
            // Empty if it was a slow picture that woke the thread; then it looks again from the
            // top.
            lock (queue)
                if (queue.TryDequeue(out var list))
                {
                    taken++;
                    sinceStrip++;
                    return list;
                }
            // Asked only with an empty queue, so lists handed over before Dispose are still drawn.
            if (ended)
                return null;
        }
    }

    void DrawStrip()
    {
        sinceStrip = 0;
        SlowPicture picture;
        // It stays at the head until its last strip; only this thread removes pictures. While cut
        // is set, Begin limits passes into the picture's target to the strip.
        lock (slow)
            picture = cut = slow.Peek();
        try
        {
            Execute(picture.List);
            // The driver would go on in the background, into the next frame's time.
            gl.Finish();
            // The return still clears cut in the finally block but skips what follows, so the
            // picture remains first and goes on with its next strip.
            if (!picture.IsLast)
            {
                picture.Strip++;
                return;
            }
            // With the last strip Execute has resolved the target, so the texture now has the
            // whole picture. Pixels must have room for width * height values.
            picture.Target.BindForReading(gl);
            fixed (uint* p = picture.Pixels)
                gl.ReadPixels(0, 0, (uint)picture.Target.Width, (uint)picture.Target.Height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
            picture.Done.SetResult(picture.Pixels);
        }
        catch (Exception e)
        {
            // A picture that failed leaves the queue like a finished one, and its number counts as
            // drawn. Otherwise the pictures and frees behind it would wait forever.
            picture.Done.TrySetException(e);
        }
        finally
        {
            cut = null;
        }
        lock (slow)
            slow.Dequeue();
        slowDrawn++;
        // Runs after the count was raised: a free with After 3 goes as soon as the third slow
        // picture is done. They lie in rising order, so the first that isn't due ends the search.
        while (leaving.TryPeek(out var next) && next.After <= slowDrawn)
            leaving.Dequeue().Free(gl);
        Release(picture.List);
    }

    void Prepare()
    {
        int major = gl.GetInteger(GLEnum.MajorVersion), minor = gl.GetInteger(GLEnum.MinorVersion);
        Renderer = gl.GetStringS(StringName.Renderer);
        // Version 3.3 becomes 33 and 4.3 becomes 43, so one comparison covers both parts.
        if (major * 10 + minor < 33)
            throw new PlatformException($"OpenGL {major}.{minor} is too old, 3.3 is needed: update the graphics driver.");
        // Texture views and direct copies between textures both belong to OpenGL 4.3.
        GpuTexture.HasViews = major * 10 + minor >= 43;
        uniformBuffer = gl.GenBuffer();
        boneBuffer = gl.GenBuffer();
        boneTexture = gl.GenTexture();
        instanceBuffer = gl.GenBuffer();
        instanceTexture = gl.GenTexture();
        gl.FrontFace(FrontFaceDirection.CW);
        gl.Disable(EnableCap.Dither);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
    }

    /// <summary>
    /// Finds <see cref="KeepsWindow"/>, with one pixel of the window. Nothing promises it, but without a graphics card drivers do so; others take turns
    /// with two or three pictures.
    /// </summary>
    public void TryWindow(GL gl)
    {
        const int Most = 4;
        uint found = 0, shade = 0;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, 1, 1);
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.ColorMask(true, true, true, true);
        // Each round clears the pixel to a new shade, swaps and reads it back. Where pictures take
        // turns, the first swap may bring one with 0 while shade is 1, and the loop ends with a
        // difference. Four matches in a row leave both at 4, and the window counts as kept.
        while (found == shade && shade < Most)
        {
            // With the sRGB conversion off, shade / 255 is stored as exactly the byte that is
            // compared below.
            gl.ClearColor(++shade / 255f, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
            window.Swap();
            gl.ReadPixels(0, 0, 1, 1, PixelFormat.Rgba, PixelType.UnsignedByte, &found);
            found &= 255;
        }
        KeepsWindow = found == shade;
    }

    /// <summary>Shows what was drawn in the window.</summary>
    public void ShowWindow()
    {
        // Has to be read before the swap: it is what HasLostWindow expects to find after it.
        if (KeepsWindow)
            corner = ReadCorner();
        window.Swap();
        isWindowKnown = false;
    }

    /// <summary>
    /// What was shown isn't there any more: drivers begin with an empty picture as soon as the window has another size, before anybody here hears of that.
    /// </summary>
    bool HasLostWindow(in PassStart pass)
    {
        const uint Black = 255u << 24;
        if (isWindowKnown || !KeepsWindow)
            return false;
        // One look for each swap is enough; later passes draw over what was compared.
        isWindowKnown = true;
        // A pass over the whole window relies on nothing that was there before.
        if (pass.Part == new Vector4(0, 0, 1, 1) && !pass.FollowsEdges)
            return false;
        uint found = ReadCorner();
        // Black counts as lost whatever its alpha is: 0 | Black equals Black. A corner that really
        // is black only costs a full redraw.
        return found != corner || (found | Black) == Black;
    }

    /// <summary>Of the window. Farther up a driver may read beyond a picture that has just become smaller.</summary>
    uint ReadCorner()
    {
        uint found = 0;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.ReadPixels(0, 0, 1, 1, PixelFormat.Rgba, PixelType.UnsignedByte, &found);
        return found;
    }

    /// <summary>Frees what the collector has found, from any thread.</summary>
    public static readonly ConcurrentQueue<Action<GL>> Abandoned = new();

    void Execute(CommandList list)
    {
        // The finalizers' textures go here because this thread has the context.
        while (Abandoned.TryDequeue(out var free))
            free(gl);
        // All blocks of the list go up in one piece; passes and draws then bind ranges of it by
        // their byte offsets.
        if (list.Uniforms.Length > 0)
        {
            gl.BindBuffer(BufferTargetARB.UniformBuffer, uniformBuffer);
            fixed (byte* p = list.Uniforms)
                gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)list.Uniforms.Length, p, BufferUsageARB.StreamDraw);
        }
        skins.Run(gl, list.Skins, list.Bones);
        // A list without skin jobs gets its bones as a buffer texture on the bone unit instead.
        if (list.Skins.Count == 0)
            Fill(boneBuffer, boneTexture, GpuProgram.BoneUnit, list.Bones);
        Fill(instanceBuffer, instanceTexture, GpuProgram.InstanceUnit, list.Instances);

        // The uploads above have changed bindings, and offsets remembered from the last list would
        // point into old content.
        Forget();
        list.Steps?.Begin(gl);
        GpuTarget target = null;
        // A slow picture's list runs from the start for each strip. From the second strip on, its
        // actions and frees have already happened and must not happen twice.
        bool again = cut is { Strip: > 0 }, skips = false;
        var draws = CollectionsMarshal.AsSpan(list.Draws);
        var textures = CollectionsMarshal.AsSpan(list.Textures);
        var passes = CollectionsMarshal.AsSpan(list.Passes);
        // Pairs in the order of recording; the index counts within the list that belongs to the
        // kind.
        foreach (var (kind, index) in CollectionsMarshal.AsSpan(list.Commands))
        {
            switch (kind)
            {
                case CommandList.Kind.Draw when skips:
                case CommandList.Kind.Action or CommandList.Kind.Free when again:
                    break;
                case CommandList.Kind.Draw:
                    Draw(draws[index], textures);
                    list.Steps?.End(gl, $"{draws[index].Program.Name}, {draws[index].Count / 3} triangles", target);
                    break;
                case CommandList.Kind.Pass:
                    // What follows may read it.
                    if (target != passes[index].Target)
                        target?.Resolve(gl);
                    target = passes[index].Target;
                    // The shadow is still there from the last strip.
                    skips = again && target is { Texture.Kind: PixelKind.Shadow } && target.Writer == list;
                    // Another list may have drawn into this shadow between two strips. Then Writer
                    // differs and it is drawn again; otherwise its draws are left out until the
                    // next pass.
                    if (skips)
                        break;
                    if (target != null)
                        target.Writer = list;
                    Begin(passes[index]);
                    list.Steps?.End(gl, passes[index].Rounds ? "edges" : "begin", target);
                    break;
                case CommandList.Kind.Skin:
                    skins.Bind(gl, list.Skins[index]);
                    // The next draw has to bind its own vertex array again.
                    mesh = null;
                    break;
                case CommandList.Kind.Upload:
                    list.Actions[index](gl);
                    Forget();
                    break;
                // The action is kept by itself, as the list forgets its actions on release. It
                // waits for all slow pictures handed over so far.
                case CommandList.Kind.Free when slowSubmitted > slowDrawn:
                    // A slow picture may still show it.
                    leaving.Enqueue((list.Actions[index], slowSubmitted));
                    break;
                case CommandList.Kind.Free:
                    list.Actions[index](gl);
                    Forget();
                    break;
                case CommandList.Kind.Action:
                    // An action may read the target or bind something else, so the target is
                    // finished first and then given up. Draws after it need a new pass.
                    target?.Resolve(gl);
                    target = null;
                    list.Actions[index](gl);
                    Forget();
                    break;
            }
        }
        // A slow picture's own target is drawn on in the next strip, so its final resolve can wait
        // for the last one.
        if (cut == null || cut.Target != target || cut.IsLast)
            target?.Resolve(gl);
    }

    /// <summary>
    /// Puts rows of 16 bytes where shaders read them as a buffer texture. Without rows the old
    /// content stays bound.
    /// </summary>
    void Fill(uint buffer, uint texture, int unit, List<Vector4> rows)
    {
        if (rows.Count == 0)
            return;
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        fixed (void* p = CollectionsMarshal.AsSpan(rows))
            gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)rows.Count * 16, p, BufferUsageARB.StreamDraw);
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
    }

    /// <summary>
    /// Needed after anything that changes programs, vertex arrays, buffer ranges or draw state
    /// outside Draw. No offset is -1, so the next draw binds everything.
    /// </summary>
    void Forget()
    {
        stateKnown = false;
        program = null;
        mesh = null;
        boundObject = boundMaterial = -1;
    }

    void Begin(in PassStart pass)
    {
        unfilled = 0;
        places = null;
        // Both ways bind framebuffers of their own, so they have to come before the pass binds its
        // target.
        if (pass.Rounds)
            edges.Run(gl, pass.Copied, pass.Target, pass.IsFilled);
        else
            pass.Copied?.CopyTo(gl, pass.Target);
        if (pass.Target != null)
            pass.Target.Bind(gl);
        else
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(pass.X, pass.Y, (uint)pass.Width, (uint)pass.Height);
        bool isCut = cut != null && cut.Target == pass.Target;
        // A pass from row 0 to 600 with a strip from 200 to 300 draws rows 200 to 300. If they
        // don't overlap, the height below becomes 0 and nothing is drawn.
        int from = isCut ? Math.Max(pass.Y, cut.From) : pass.Y, to = isCut ? Math.Min(pass.Y + pass.Height, cut.To) : pass.Y + pass.Height;
        if (pass.Srgb)
            gl.Enable(EnableCap.FramebufferSrgb);
        else
            gl.Disable(EnableCap.FramebufferSrgb);
        // The clear covers the pass's full width and height, or its rows within the strip, even if
        // Part is smaller. The masks are opened because a clear obeys them.
        if (pass.Clear != 0)
        {
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor(pass.X, from, (uint)pass.Width, (uint)Math.Max(to - from, 0));
            gl.ColorMask(true, true, true, true);
            gl.DepthMask(true);
            gl.StencilMask(255);
            gl.ClearColor(pass.ClearColor.R, pass.ClearColor.G, pass.ClearColor.B, pass.ClearColor.A);
            gl.ClearDepth(1);
            gl.ClearStencil(0);
            gl.Clear(pass.Clear);
        }
        if (isCut)
        {
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor(pass.X, from, (uint)pass.Width, (uint)Math.Max(to - from, 0));
        }
        else if (pass.Part != default && (pass.Target != null || !HasLostWindow(pass)))
        {
            // Part holds left, low, right and top as fractions. The near sides are rounded down
            // and the far ones up, so pixels that are touched in part are included: 0.1 to 0.5 of
            // 101 pixels gives left 10, right 51 and width 41.
            int left = (int)(pass.Part.X * pass.Width), low = (int)(pass.Part.Y * pass.Height);
            int width = (int)MathF.Ceiling(pass.Part.Z * pass.Width) - left, height = (int)MathF.Ceiling(pass.Part.W * pass.Height) - low;
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor(left, low, (uint)width, (uint)height);
            if (pass.FollowsEdges)
                places = edges.Trace.Show(left, low, width, height);
        }
        else
        {
            // Also the way for a window that has lost its picture: then everything is drawn, not
            // just the part.
            gl.Disable(EnableCap.ScissorTest);
        }
        // Binding 0 is for the pass; Draw uses 1 for the object and 2 for the material.
        gl.BindBufferRange(BufferTargetARB.UniformBuffer, 0, uniformBuffer, pass.Frame, (nuint)sizeof(FrameBlock));
        if (pass.Shadow != null)
            pass.Shadow.Bind(gl, GpuProgram.ShadowUnit);
        // Edges, copies and the clear have changed state behind the cache's back.
        Forget();
    }

    /// <summary>Without a graphics card other threads fill the triangles. They begin when some are handed over, or the pass ends.</summary>
    const int MostUnfilled = 20000;

    void Draw(in DrawCall draw, ReadOnlySpan<GpuTexture> textures)
    {
        // Drivers don't check: they would read beyond the mesh's memory.
        if (!draw.Mesh.Has(draw.First, draw.Count))
            return;
        if (program != draw.Program)
        {
            // If the program can't be used the draw is left out, and the remembered program stays
            // as it was, so the next draw with it tries again.
            if (!draw.Program.Use(gl))
                return;
            program = draw.Program;
        }
        if (mesh != draw.Mesh)
        {
            gl.BindVertexArray(draw.Mesh.Array);
            mesh = draw.Mesh;
        }
        // The offset is remembered in the same call. Draws that share a block in the uniform
        // buffer bind it once.
        if (draw.Object != boundObject)
            gl.BindBufferRange(BufferTargetARB.UniformBuffer, 1, uniformBuffer, boundObject = draw.Object, (nuint)sizeof(ObjectBlock));
        if (draw.Material != boundMaterial)
            gl.BindBufferRange(BufferTargetARB.UniformBuffer, 2, uniformBuffer, boundMaterial = draw.Material, (nuint)draw.MaterialSize);
        // The draw's textures lie one after the other in the list's common row, and the first goes
        // to unit 0.
        for (int i = 0; i < draw.TextureCount; i++)
            textures[draw.Textures + i].Bind(gl, i);
        Set(draw.State);
        unfilled += draw.Count / 3;
        // Three draws of 9000 triangles count 9000, 18000 and 27000. The third goes over the limit
        // and flushes the two before it; it isn't in the new count itself.
        if (unfilled > MostUnfilled && Engine.Drawing.IsSoftware)
        {
            gl.Flush();
            unfilled = 0;
        }
        // Indices have 4 bytes. The long keeps the offset from overflowing: index 600,000,000 lies
        // at byte 2,400,000,000, beyond an int.
        var first = (void*)(draw.First * 4L);
        // Begin has turned the scissor test on, so the mesh is drawn once for each rectangle and
        // cut to it. An empty list draws nothing.
        if (places != null)
            foreach (var (x, y, width, height) in places)
            {
                gl.Scissor(x, y, (uint)width, (uint)height);
                gl.DrawElements(PrimitiveType.Triangles, (uint)draw.Count, DrawElementsType.UnsignedInt, first);
            }
        else if (draw.Instances > 0)
            gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)draw.Count, DrawElementsType.UnsignedInt, first, (uint)draw.Instances);
        else
            gl.DrawElements(PrimitiveType.Triangles, (uint)draw.Count, DrawElementsType.UnsignedInt, first);
    }

    void Set(in DrawState s)
    {
        // Most neighbouring calls can end here if they share a state; after Forget the comparison
        // doesn't count.
        if (stateKnown && s == state)
            return;
        Switch(EnableCap.CullFace, s.Cull != CullMode.Off);
        if (s.Cull != CullMode.Off)
            gl.CullFace(s.Cull == CullMode.Front ? TriangleFace.Front : TriangleFace.Back);
        // Shaders turn the normals of what is seen from behind.
        gl.FrontFace(s.Mirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        // Without a test nothing would be written either.
        Switch(EnableCap.DepthTest, s.DepthTest != CompareFunction.Disabled || s.DepthWrite);
        // With the test disabled but writing on, everything passes and the depth is still written.
        gl.DepthFunc(s.DepthTest == CompareFunction.Disabled ? DepthFunction.Always : (DepthFunction)Compare(s.DepthTest));
        gl.DepthMask(s.DepthWrite);
        Switch(EnableCap.Blend, s.Blends);
        if (s.Blends)
        {
            // What adds or multiplies light covers nothing by itself.
            bool covers = s.Destination == BlendFactor.OneMinusSourceAlpha;
            // Alpha has factors of its own. Covering with 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 =
            // 0.75; with IsSmooth the source adds nothing and 0.25 is left. What doesn't cover
            // keeps the target's alpha.
            gl.BlendFuncSeparate(
                Factor(s.Source),
                Factor(s.Destination),
                covers && !s.IsSmooth ? BlendingFactor.One : BlendingFactor.Zero,
                covers ? BlendingFactor.OneMinusSrcAlpha : BlendingFactor.One);
        }
        // Red is 8, green 4, blue 2 and alpha 1: 15 writes all, 14 leaves alpha alone.
        gl.ColorMask((s.ColorMask & 8) != 0, (s.ColorMask & 4) != 0, (s.ColorMask & 2) != 0, (s.ColorMask & 1) != 0);
        // A test that lets everything pass still matters if it changes the stencil. StencilFail
        // isn't asked, because such a test can't fail.
        bool stencil = s.StencilTest is not (CompareFunction.Always or CompareFunction.Disabled) || s.StencilPass != 0 || s.StencilDepthFail != 0;
        Switch(EnableCap.StencilTest, stencil);
        if (stencil)
        {
            gl.StencilFunc((StencilFunction)Compare(s.StencilTest), s.StencilReference, s.StencilReadMask);
            gl.StencilOp(Operation(s.StencilFail), Operation(s.StencilDepthFail), Operation(s.StencilPass));
            gl.StencilMask(s.StencilWriteMask);
        }
        Switch(EnableCap.PolygonOffsetFill, s.OffsetFactor != 0 || s.OffsetUnits != 0);
        gl.PolygonOffset(s.OffsetFactor, s.OffsetUnits);
        state = s;
        stateKnown = true;
    }

    void Switch(EnableCap cap, bool on)
    {
        if (on)
            gl.Enable(cap);
        else
            gl.Disable(cap);
    }

    /// <summary>
    /// Disabled ends up as Always, which the depth and stencil setup rely on.
    /// </summary>
    static GLEnum Compare(CompareFunction f) => f switch
    {
        CompareFunction.Never => GLEnum.Never,
        CompareFunction.Less => GLEnum.Less,
        CompareFunction.Equal => GLEnum.Equal,
        CompareFunction.LessEqual => GLEnum.Lequal,
        CompareFunction.Greater => GLEnum.Greater,
        CompareFunction.NotEqual => GLEnum.Notequal,
        CompareFunction.GreaterEqual => GLEnum.Gequal,
        _ => GLEnum.Always,
    };

    /// <summary>
    /// Anything not listed keeps the stencil value.
    /// </summary>
    static StencilOp Operation(StencilOperation o) => o switch
    {
        StencilOperation.Zero => StencilOp.Zero,
        StencilOperation.Replace => StencilOp.Replace,
        StencilOperation.IncrementSaturate => StencilOp.Incr,
        StencilOperation.DecrementSaturate => StencilOp.Decr,
        StencilOperation.Invert => StencilOp.Invert,
        StencilOperation.IncrementWrap => StencilOp.IncrWrap,
        StencilOperation.DecrementWrap => StencilOp.DecrWrap,
        _ => StencilOp.Keep,
    };

    /// <summary>
    /// OneMinusSourceAlpha has no line of its own: it is what the last one gives.
    /// </summary>
    static BlendingFactor Factor(BlendFactor f) => f switch
    {
        BlendFactor.Zero => BlendingFactor.Zero,
        BlendFactor.One => BlendingFactor.One,
        BlendFactor.DestinationColor => BlendingFactor.DstColor,
        BlendFactor.SourceColor => BlendingFactor.SrcColor,
        BlendFactor.OneMinusDestinationColor => BlendingFactor.OneMinusDstColor,
        BlendFactor.SourceAlpha => BlendingFactor.SrcAlpha,
        BlendFactor.OneMinusSourceColor => BlendingFactor.OneMinusSrcColor,
        BlendFactor.DestinationAlpha => BlendingFactor.DstAlpha,
        BlendFactor.OneMinusDestinationAlpha => BlendingFactor.OneMinusDstAlpha,
        BlendFactor.SourceAlphaSaturate => BlendingFactor.SrcAlphaSaturate,
        _ => BlendingFactor.OneMinusSrcAlpha,
    };

    public void Dispose()
    {
        // Set before the release, so that the thread sees it when it wakes. Join then waits until
        // the remaining lists are drawn and the context is given back.
        ended = true;
        queued.Release();
        thread.Join();
    }
}
