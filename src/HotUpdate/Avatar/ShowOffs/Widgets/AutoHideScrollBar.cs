/// <summary>Shows a list's bar while it is touched and a moment longer.</summary>
public class AutoHideScrollBar : Behaviour, IPointerDown, IPointerUp
{
    public SceneObject SlidingArena;
    public float delay = 1;

    float timer;
    bool _checkScroll;

    void Start() => SlidingArena.SetActive(false);

    public void OnPointerDown(PointerEvent e)
    {
        SlidingArena.SetActive(true);
        // A new touch calls off the countdown that the last release began, so the bar can't vanish
        // under a finger.
        _checkScroll = false;
    }

    public void OnPointerUp(PointerEvent e)
    {
        // Each release counts the full delay from zero, whatever was left of an earlier countdown.
        timer = 0;
        _checkScroll = true;
    }

    void Update()
    {
        if (!_checkScroll || !SlidingArena.ActiveSelf)
            return;
        timer += Time.Delta;
        if (timer < delay)
            return;
        _checkScroll = false;
        SlidingArena.SetActive(false);
    }
}
