/*
 * Gives a texture the framebuffers that drawing into it needs, made at the first Ensure, Bind or
 * BindForReading. With more than one sample, drawing goes into a second framebuffer backed by
 * renderbuffers, and Resolve has to bring its colours into the texture before anybody samples,
 * copies or reads them. Without, both are the same and Resolve does nothing. Each method works on
 * the context that is current on the calling thread, and several leave another framebuffer bound
 * than they found. Free puts the names back to 0, so that a later Bind builds it all anew.
 */
using System;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Something to draw into: a colour texture with depth and stencil, or a depth texture alone for shadows.</summary>
sealed class GpuTarget(GpuTexture texture, int width, int height, int samples)
{
    /// <summary>
    /// Zero stands for "not made". The multisampled pair stays 0 for shadows and where one sample
    /// is enough; Bind and Resolve choose their way by that.
    /// </summary>
    uint frame, depth, multisampled, multisampledColor;

    public GpuTexture Texture => texture;
    public int Width => width;
    public int Height => height;

    /// <summary>The list that drew into it last.</summary>
    public CommandList Writer;

    /// <summary>Makes it, transparent black, and leaves the present target bound.</summary>
    public void Ensure(GL gl)
    {
        if (frame != 0)
            return;
        // Create leaves its own framebuffer bound. This one comes back for drawing and for reading
        // alike, so a different read binding is lost.
        int bound = gl.GetInteger(GLEnum.DrawFramebufferBinding);
        Create(gl);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)bound);
    }

    public void Bind(GL gl)
    {
        if (frame == 0)
            Create(gl);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, multisampled != 0 ? multisampled : frame);
    }

    void Create(GL gl)
    {
        // Storage has to be there before the texture is attached, or the framebuffer would be
        // incomplete.
        texture.Allocate(gl, width, height, isTarget: true);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        if (texture.Kind == PixelKind.Shadow)
        {
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture.Name, 0);
            // There is no colour attachment, so no buffer may be named for colours; otherwise the
            // check below could fail. This way also skips the clear at the end: the depths are
            // undefined until a pass clears them.
            gl.DrawBuffer(DrawBufferMode.None);
            gl.ReadBuffer(ReadBufferMode.None);
            Check(gl);
            return;
        }
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture.Name, 0);
        // Wanting 8 samples where the driver offers 4 gives 4. With 0 or 1 there is no second
        // framebuffer, and the depth buffer gets plain storage.
        int most = Math.Min(samples, gl.GetInteger(GLEnum.MaxSamples));
        if (most > 1)
        {
            // Check looks at whichever framebuffer is bound, so the one with the texture has its
            // turn before the other replaces it.
            Check(gl);
            multisampled = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, multisampled);
            // The same formats that the texture's Allocate picks for these kinds; resolving
            // samples needs them to match.
            multisampledColor = Buffer(gl, texture.Kind switch
            {
                PixelKind.Half => InternalFormat.Rgba16f,
                PixelKind.Numbers => InternalFormat.Rgba8,
                _ => InternalFormat.Srgb8Alpha8,
            }, FramebufferAttachment.ColorAttachment0, most);
        }
        // Goes to the framebuffer bound last: the multisampled one if there is one. Colour and
        // depth need the same number of samples to be complete together.
        depth = Buffer(gl, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment, most);
        Check(gl);
        // A clear obeys the scissor and the write masks that earlier draws left behind, so all of
        // them are opened first.
        gl.Disable(EnableCap.ScissorTest);
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        gl.StencilMask(255);
        gl.ClearColor(0, 0, 0, 0);
        gl.ClearDepth(1);
        gl.ClearStencil(0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
        Resolve(gl);
    }

    /// <summary>
    /// Attaches to the framebuffer that is bound at the time, so the caller's binding decides where
    /// the storage goes.
    /// </summary>
    uint Buffer(GL gl, InternalFormat format, FramebufferAttachment place, int count)
    {
        uint buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        if (count > 1)
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)count, format, (uint)width, (uint)height);
        else
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)width, (uint)height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }

    void Check(GL gl)
    {
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"a {width} x {height} {texture.Kind} target isn't possible here: {status}");
    }

    /// <summary>Brings what was drawn into the texture.</summary>
    public void Resolve(GL gl)
    {
        if (multisampled == 0)
            return;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, multisampled);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        // A blit is cut by the scissor too. Only colours are copied; depth and stencil stay in
        // their renderbuffer.
        gl.Disable(EnableCap.ScissorTest);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        // Bound again for both uses, so that drawing can go on after a resolve.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, multisampled);
    }

    /// <summary>Its colours as they are, into another target of the same size and kind.</summary>
    public void CopyTo(GL gl, GpuTarget other)
    {
        // Both need storage before the copy. It goes from texture to texture, past the
        // multisampled buffers: what was drawn here must have been resolved before.
        other.Ensure(gl);
        Ensure(gl);
        if (GpuTexture.HasViews)
        {
            // A third of the time of the way below, where the processor draws.
            gl.CopyImageSubData(texture.Name, CopyImageSubDataTarget.Texture2D, 0, 0, 0, 0, other.Texture.Name, CopyImageSubDataTarget.Texture2D, 0, 0, 0, 0, (uint)width, (uint)height, 1);
            return;
        }
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other.frame);
        gl.Disable(EnableCap.ScissorTest);
        // The values have to arrive as they are stored, without a conversion on the way. Neither
        // switch nor the bindings are put back; whoever draws next sets them.
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    /// <summary>
    /// Takes the framebuffer with the texture even where there is a multisampled one, because
    /// pixels can't be read from several samples. They are up to date after a Resolve.
    /// </summary>
    public void BindForReading(GL gl)
    {
        if (frame == 0)
            Create(gl);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
    }

    public void Free(GL gl)
    {
        if (frame != 0)
            gl.DeleteFramebuffer(frame);
        if (multisampled != 0)
            gl.DeleteFramebuffer(multisampled);
        if (multisampledColor != 0)
            gl.DeleteRenderbuffer(multisampledColor);
        if (depth != 0)
            gl.DeleteRenderbuffer(depth);
        // A second Free finds nothing to delete. The texture goes along, so its storage is made
        // afresh with the next Create.
        frame = multisampled = multisampledColor = depth = 0;
        texture.Free(gl);
    }
}
