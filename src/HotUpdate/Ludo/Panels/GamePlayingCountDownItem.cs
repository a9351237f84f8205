/*
 * Runs a turn's clock and hides it at zero. StartCountDown sets the time and draws at once; Update
 * takes off each frame's time and redraws through Show.
 */
using System;

/// <summary>The seconds that are left of a turn. On one's own turn the last ten are red.</summary>
public class GamePlayingCountDownItem : Behaviour
{
    const int Hurry = 10;

    static readonly Color usual = Color.Parse("#FFFFFF"), late = Color.Parse("#E8504F"), ink = Color.Parse("#3B2A3A");

    public Label TimerText;
    public Image TimerBg;

    [Runtime] public float left;
    [Runtime] public bool isMine;

    public void StartCountDown(float seconds, bool mine)
    {
        (left, isMine) = (seconds, mine);
        SceneObject.SetActive(true);
        Show();
    }

    public void HideCountDown() => SceneObject.SetActive(false);

    void Update()
    {
        left -= Time.Delta;
        if (left <= 0)
            HideCountDown();
        else
            Show();
    }

    void Show()
    {
        // Rounded up, so 9.2 seconds read as 10, and Update hides the clock before it could read
        // 0.
        int seconds = (int)MathF.Ceiling(left);
        string text = seconds.ToString();
        // What follows runs when the number changes, not in each frame, so reaching ten vibrates
        // once.
        if (TimerText.Text == text)
            return;
        TimerText.Text = text;
        bool isLate = isMine && seconds <= Hurry;
        (TimerBg.Color, TimerText.Color) = isLate ? (late, usual) : (usual, ink);
        if (isLate && seconds == Hurry)
            VibrateNativeService.RequestVibrateService(VibrateNativeService.VibrationLevel.Level5);
    }
}
