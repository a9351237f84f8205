/*
 * Flips a switch over several frames. Switching only sets a flag; while it is set, Update calls
 * Toggle, which takes the background, the icons and the knob one step from the present state
 * towards the other. The helpers for these steps push the shared t forward, and the knob's step,
 * the last one, ends the flip through StopSwitching once t is above 1. Until then isOn holds the
 * old state; listeners are told the new one.
 */
using System;
using System.Numerics;

/// <summary>A switch whose knob slides while its icons and its background fade over.</summary>
public class ToggleController : Behaviour
{
    const float HalfOfUnsizedTrack = 36;

    /// <summary>How far the flip has come; all switches share it.</summary>
    static float t;

    public bool isOn;
    public Color onColorBg, offColorBg;
    public Image toggleBgImage;
    public RectTransform toggle;
    public SceneObject handle;
    [Runtime] public RectTransform handleTransform;
    [Runtime] public float handleSize, onPosX, offPosX;

    /// <summary>Gap between the knob and the end of the track.</summary>
    public float handleOffset;
    public SceneObject onIcon, offIcon;

    /// <summary>A flip takes about a quarter of a second at 1.</summary>
    public float speed = 1;
    [Runtime] public bool switching;
    [Runtime] public Action<bool> onValueChanged = static _ => { };
    public float offset_x;

    CanvasGroup onGroup, offGroup;

    static ToggleController() => TestReset.Register(static () => t = 0);

    public void Switching() => switching = true;

    public void DoYourStaff() => onValueChanged?.Invoke(isOn);

    public void SetListener(Action<bool> listener) => onValueChanged = listener;

    public void RemoveListener() => onValueChanged = null;

    void Awake()
    {
        handleTransform = handle.Rect;
        handleSize = handleTransform.Size.X;
        onGroup = onIcon == null ? null : onIcon.Get<CanvasGroup>();
        offGroup = offIcon == null ? null : offIcon.Get<CanvasGroup>();
        float half = toggle.Size.X == 0 ? HalfOfUnsizedTrack : toggle.Size.X * 0.5f;
        // With a track of 100, a knob of 40, a gap of 3 and no offset_x this gives 50 - 20 - 3 =
        // 27, and -27 for off. offset_x moves both ends outwards alike.
        onPosX = half - handleSize * 0.5f - handleOffset + offset_x;
        offPosX = -onPosX;
    }

    void Start() => _ResetSwitchState(isOn);

    void Update()
    {
        if (switching)
            Toggle(isOn);
    }

    /// <summary>Shows a state at once.</summary>
    void _ResetSwitchState(bool on)
    {
        isOn = on;
        toggleBgImage.Color = on ? onColorBg : offColorBg;
        handleTransform.LocalPosition = new(on ? onPosX : offPosX, 0, 0);
        Show(onIcon, on);
        Show(offIcon, !on);
        if (onGroup != null)
            onGroup.Alpha = on ? 1 : 0;
        if (offGroup != null)
            offGroup.Alpha = on ? 0 : 1;
    }

    /// <summary>One step away from the state.</summary>
    public void Toggle(bool from)
    {
        Show(onIcon, true);
        Show(offIcon, true);
        toggleBgImage.Color = SmoothColor(from ? onColorBg : offColorBg, from ? offColorBg : onColorBg);
        Transparency(onGroup, from ? 1 : 0, from ? 0 : 1);
        Transparency(offGroup, from ? 0 : 1, from ? 1 : 0);
        handleTransform.LocalPosition = SmoothMove(from ? onPosX : offPosX, from ? offPosX : onPosX);
    }

    Color SmoothColor(Color a, Color b)
    {
        t += speed * Time.Delta;
        return Color.Lerp(a, b, Math.Clamp(t, 0, 1));
    }

    void Transparency(CanvasGroup icon, float from, float to)
    {
        // A missing group adds nothing to t, so the flip takes longer: at speed 1, t gains 3.8 a
        // second with both groups and 1.8 with neither, about 0.26 against 0.56 seconds.
        if (icon == null)
            return;
        t += speed * Time.Delta;
        icon.Alpha = from + (to - from) * Math.Clamp(t, 0, 1);
    }

    Vector3 SmoothMove(float from, float to)
    {
        t += speed * 0.8f * Time.Delta;
        float x = from + (to - from) * Math.Clamp(t, 0, 1);
        // Comes after x is worked out, because it may set t back to 0, which would put the knob at
        // its starting point again for this frame.
        StopSwitching();
        return new(x, 0, 0);
    }

    void StopSwitching()
    {
        if (t <= 1)
            return;
        toggleBgImage.Color = isOn ? offColorBg : onColorBg;
        // The flip is closed before the listener runs, so a listener can read the new isOn and
        // call Switching again without this reset undoing it.
        switching = false;
        t = 0;
        isOn = !isOn;
        onValueChanged?.Invoke(isOn);
    }

    static void Show(SceneObject icon, bool shown)
    {
        if (icon != null && icon.ActiveSelf != shown)
            icon.SetActive(shown);
    }
}
