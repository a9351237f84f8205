/*
 * Opens an SDL window with an OpenGL 3.3 core context and turns SDL's event queue into a list of
 * events. The constructor starts SDL's video, makes window and context and lets go of the context,
 * so that a drawing thread can claim it with TakeContext, Swap after each picture and give it back
 * with ReleaseContext. Poll hands what SDL has queued to Take, which scales places to pixels and
 * remembers between calls whether the mouse button is down, which fingers touch and whether the
 * window is minimised. Sizes come in through MeasureSize, which passes them on to Screen.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The program's one window, or the hidden surface that stands for it. Used on the main thread only.</summary>
public sealed unsafe class Window : IDisposable
{
    readonly List<WindowEvent> events = [];
    /// <summary>
    /// SDL's finger ids, which can be any number, against small ones from 1. An entry lives from a
    /// finger's touch until it lifts or is cancelled.
    /// </summary>
    readonly Dictionary<SDL_FingerID, int> fingers = [];
    SDL_Window* window;
    SDL_GLContextState* context;
    /// <summary>
    /// Decides whether a motion of the mouse counts as a finger that drags or as a mere pointer.
    /// </summary>
    bool mouseDown;
    /// <summary>
    /// The colour set last, null before the first, so that the same colour isn't sent to the X
    /// server again.
    /// </summary>
    uint? ground;

    /// <summary>In pixels.</summary>
    public int Width { get; private set; }
    public int Height { get; private set; }

    public bool IsHidden { get; }
    public bool IsMinimised { get; private set; }

    /// <param name="hidden">Draws without a display.</param>
    public Window(string title, int width, int height, bool hidden)
    {
        IsHidden = hidden;
        // SDL picks its video driver in SDL_Init, so the hint has to come before it.
        if (hidden)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        // Otherwise SDL would report a touch a second time as a mouse press, and one finger would
        // arrive both as finger 0 and as finger 1.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new PlatformException(hidden
                ? $"Drawing without a display needs Mesa's EGL library (on Debian: apt-get install libegl1 libgl1-mesa-dri); {SDL_GetError()}."
                : "No display was found: start the program in a desktop session, or with --hidden to draw without a window.");

        // SDL reads these attributes when it creates the window and the context; set later they
        // would change nothing here.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        // With high pixel density a window can have more pixels than units: sizes given to SDL are
        // in units, Width and Height in pixels.
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        window = SDL_CreateWindow(title, width, height, flags);
        if (window != null)
            context = SDL_GL_CreateContext(window);
        // Catches both failures, since the context also stays null when there is no window.
        if (context == null)
        {
            // Read before Dispose, whose own SDL calls could replace the message.
            string reason = SDL_GetError();
            Dispose();
            throw new PlatformException($"This machine offers no OpenGL 3.3: update the graphics driver, or install Mesa for software drawing; {reason}.");
        }
        // The drawing thread takes it over.
        SDL_GL_MakeCurrent(window, null);
        MeasureSize();
    }

    /// <summary>Tells something in a small window of its own until it is closed; false where there is no display.</summary>
    public static bool Tell(string title, string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>
    /// An empty size is passed over, so Width, Height and Screen keep the last size that could be
    /// drawn to.
    /// </summary>
    void MeasureSize()
    {
        int w, h;
        SDL_GetWindowSizeInPixels(window, &w, &h);
        if (w <= 0 || h <= 0)
            return;
        Width = w;
        Height = h;
        Screen.Resize(w, h);
    }

    /// <summary>Shows where the window has grown until the next picture is there. Only X11 asks for one.</summary>
    public void SetGround(uint rgb)
    {
        if (ground == rgb || IsHidden)
            return;
        ground = rgb;
        var properties = SDL_GetWindowProperties(window);
        // The property is there only under SDL's X11 driver; elsewhere the default 0 comes back
        // and nothing more is done.
        nint display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0)
            return;
        // What was seen before stays in its corner.
        const ulong BackPixel = 1 << 1, BitGravity = 1 << 4;
        var wishes = new XWindowAttributes { BackgroundPixel = rgb, BitGravity = 1 };
        // The mask names the two fields that X reads; the others may stay zero.
        _ = XChangeWindowAttributes(display, (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0), (nuint)(BackPixel | BitGravity), &wishes);
    }

    /// <summary>
    /// Must match Xlib's XSetWindowAttributes field by field, as X reads it by offset. C's unsigned
    /// long is as wide as a pointer on Linux, hence nuint.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct XWindowAttributes
    {
        public nuint BackgroundPixmap, BackgroundPixel, BorderPixmap, BorderPixel;
        public int BitGravity, WindowGravity, BackingStore;
        public nuint BackingPlanes, BackingPixel;
        public int SaveUnder;
        public nint EventMask, DoNotPropagateMask;
        public int OverrideRedirect;
        public nuint Colormap, Cursor;
    }

    /// <summary>
    /// The library is loaded at the first call, so systems without X11 don't need it.
    /// </summary>
    [DllImport("libX11.so.6")]
    static extern int XChangeWindowAttributes(nint display, nuint window, nuint mask, XWindowAttributes* wishes);

    public void SetTitle(string title) => SDL_SetWindowTitle(window, title);

    /// <summary>
    /// Takes window units, not pixels. The window system may resize later, so SDL_SyncWindow waits
    /// for it, though not without limit, before the size is measured.
    /// </summary>
    public void SetSize(int width, int height)
    {
        SDL_SetWindowSize(window, width, height);
        SDL_SyncWindow(window);
        MeasureSize();
    }

    /// <summary>Where the text field stands, in pixels, so that the input method finds it.</summary>
    public void StartTextInput(Rect field)
    {
        // SDL wants window units here: at a density of 2, a field at pixel 300 is given as 150.
        float d = SDL_GetWindowPixelDensity(window);
        var area = new SDL_Rect { x = (int)(field.X / d), y = (int)(field.Y / d), w = (int)(field.Width / d), h = (int)(field.Height / d) };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void StopTextInput() => SDL_StopTextInput(window);

    public static string Clipboard
    {
        get => SDL_GetClipboardText();
        set => SDL_SetClipboardText(value);
    }

    /// <summary>What has happened since the last call; the list is reused.</summary>
    public IReadOnlyList<WindowEvent> Poll()
    {
        // This also empties the list that the last call returned, so a caller has to be done with
        // it, or have copied it, by now.
        events.Clear();
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Take(e);
        return events;
    }

    /// <summary>
    /// Translates one SDL event; what matches no case, such as the right mouse button, is dropped.
    /// </summary>
    void Take(in SDL_Event e)
    {
        float density = SDL_GetWindowPixelDensity(window);
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                events.Add(new(WindowEventKind.CloseAsked));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                // Measured before the event is added, so that whoever reads it finds the new size
                // already in place.
                MeasureSize();
                events.Add(new(WindowEventKind.Resized));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                events.Add(new(WindowEventKind.Exposed));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                IsMinimised = true;
                events.Add(new(WindowEventKind.Minimised));
                break;
            // SDL also reports a restore after a maximised window shrinks back; only the return
            // from being minimised counts here.
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED when IsMinimised:
                IsMinimised = false;
                events.Add(new(WindowEventKind.Restored));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                events.Add(new(WindowEventKind.Focused));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                events.Add(new(WindowEventKind.Unfocused));
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                events.Add(new(WindowEventKind.LowMemory));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                mouseDown = true;
                // Button, motion and wheel events carry no modifier keys, so they are asked for
                // separately. Finger isn't set and stays 0, the mouse's number.
                events.Add(new(WindowEventKind.FingerDown) { X = e.button.x * density, Y = e.button.y * density, Seconds = Seconds(e.button.timestamp), Modifiers = Modifiers(SDL_GetModState()) });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                events.Add(new(mouseDown ? WindowEventKind.FingerMove : WindowEventKind.PointerMove) { X = e.motion.x * density, Y = e.motion.y * density, Seconds = Seconds(e.motion.timestamp), Modifiers = Modifiers(SDL_GetModState()) });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                mouseDown = false;
                events.Add(new(WindowEventKind.FingerUp) { X = e.button.x * density, Y = e.button.y * density, Seconds = Seconds(e.button.timestamp) });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                events.Add(new(WindowEventKind.Wheel) { X = e.wheel.mouse_x * density, Y = e.wheel.mouse_y * density, Amount = e.wheel.y, Modifiers = Modifiers(SDL_GetModState()) });
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                // Takes the smallest number not in use: while fingers 1 and 3 touch, the next one
                // becomes 2.
                int free = 1;
                while (fingers.ContainsValue(free))
                    free++;
                fingers[e.tfinger.fingerID] = free;
                AddFinger(WindowEventKind.FingerDown, e.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                AddFinger(WindowEventKind.FingerMove, e.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                // Added before the entry is removed, because AddFinger looks the number up there.
                AddFinger(WindowEventKind.FingerUp, e.tfinger);
                fingers.Remove(e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                AddFinger(WindowEventKind.FingerCancel, e.tfinger);
                fingers.Remove(e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                // A key that is held down comes again and again, as SDL's repeats aren't told
                // apart.
                events.Add(new(WindowEventKind.KeyDown) { Text = SDL_GetKeyName(e.key.key), Modifiers = Modifiers(e.key.mod) });
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                events.Add(new(WindowEventKind.KeyUp) { Text = SDL_GetKeyName(e.key.key), Modifiers = Modifiers(e.key.mod) });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // The text is UTF-8 in SDL's memory, which doesn't outlast the event for long, so
                // it is copied into a string.
                events.Add(new(WindowEventKind.Text) { Text = Marshal.PtrToStringUTF8((nint)e.text.text) });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                events.Add(new(WindowEventKind.Composition) { Text = Marshal.PtrToStringUTF8((nint)e.edit.text) });
                break;
        }
    }

    /// <summary>
    /// SDL gives touches as shares of the window from 0 to 1, so they are scaled by the size in
    /// pixels and not by the density: 0.5 in a width of 1920 is 960. A finger whose touch was never
    /// seen is ignored.
    /// </summary>
    void AddFinger(WindowEventKind kind, in SDL_TouchFingerEvent e)
    {
        if (fingers.TryGetValue(e.fingerID, out int finger))
            events.Add(new(kind) { Finger = finger, X = e.x * Width, Y = e.y * Height, Seconds = Seconds(e.timestamp) });
    }

    static double Seconds(ulong nanoseconds) => nanoseconds / 1e9;

    /// <summary>
    /// Each mask covers the left and the right key alike.
    /// </summary>
    static KeyModifiers Modifiers(SDL_Keymod m) =>
        ((m & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
        | ((m & SDL_Keymod.SDL_KMOD_CTRL) != 0 ? KeyModifiers.Control : 0)
        | ((m & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0)
        | ((m & SDL_Keymod.SDL_KMOD_GUI) != 0 ? KeyModifiers.System : 0);

    /// <summary>
    /// Call it on the thread that will draw: a context is current on one thread at a time, so any
    /// other must have released it first.
    /// </summary>
    internal void TakeContext()
    {
        if (!SDL_GL_MakeCurrent(window, context))
            throw new PlatformException($"The graphics driver gave no drawing surface; {SDL_GetError()}.");
        // Swap then doesn't wait for the screen's refresh. The setting belongs to the current
        // context, so it has to follow SDL_GL_MakeCurrent.
        SDL_GL_SetSwapInterval(0);
    }

    internal void ReleaseContext() => SDL_GL_MakeCurrent(window, null);

    /// <summary>
    /// Look functions up after TakeContext: on some systems their addresses depend on the current
    /// context.
    /// </summary>
    internal static nint FindFunction(string name) => SDL_GL_GetProcAddress(name);

    internal void Swap() => SDL_GL_SwapWindow(window);

    /// <summary>
    /// Also clears up after a constructor that got only half way, hence the null checks. The
    /// context goes before the window it was made for.
    /// </summary>
    public void Dispose()
    {
        if (context != null)
            SDL_GL_DestroyContext(context);
        if (window != null)
            SDL_DestroyWindow(window);
        context = null;
        window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
