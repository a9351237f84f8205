/// <summary>Notices a long press on the avatar.</summary>
public class TabShowOffInputCtrl : Behaviour, IPointerDown, IPointerUp
{
    public const string LogTag = "[TabShowOffInputCtrl]";
    public const float LongPressDuration = 0.2f;

    bool _isDown;
    double _downBeginTime;

    public void OnPointerDown(PointerEvent e) => (_isDown, _downBeginTime) = (true, Time.UnscaledNow);

    public void OnPointerUp(PointerEvent e) => _isDown = false;

    public void OnShowoffClick(bool isLongTap) { }

    void Update()
    {
        // The press has to last longer than 0.2 seconds of unscaled time.
        if (!_isDown || Time.UnscaledNow - _downBeginTime <= LongPressDuration)
            return;
        // Cleared so that one press is noticed once, not in every frame it's held.
        _isDown = false;
        YLog.Notice(LogTag + "---ShowOff.");
    }

    /// <summary>
    /// Forgets a press whose release may not arrive while this is disabled.
    /// </summary>
    void OnDisable() => _isDown = false;
}
