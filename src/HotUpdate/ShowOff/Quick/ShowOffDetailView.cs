/*
 * Writes a post's creation time into two labels and fades the camera's background in behind them;
 * without a post it empties both.
 */
using System;
using System.Globalization;

/// <summary>Says on which day and at what time a post was made.</summary>
public class ShowOffDetailView : Behaviour
{
    const float FadeSeconds = 0.3f;
    static readonly Color ground = new(0, 1, 0, 1);

    public WorldLabel TextDate, TextTime;
    public Camera Camera;

    void Start() => ClearShowOffView();

    public void ClearShowOffView()
    {
        TextDate.Text = TextTime.Text = "";
        Camera.Background = Color.Clear;
    }

    public void SetShowOffView(SingleShowOffData detail)
    {
        if (detail == null)
        {
            ClearShowOffView();
            return;
        }
        // The text counts milliseconds since 1970 in UTC: "90000000", which is 25 hours, gives
        // 01/02 and 01:00. Text that isn't a number leaves the view as it was.
        if (!long.TryParse(detail.create_time, CultureInfo.InvariantCulture, out long milliseconds))
            return;
        var at = DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).UtcDateTime;
        // The invariant culture keeps "/" and ":" as written; another might put its own separators
        // there.
        TextDate.Text = at.ToString("MM/dd", CultureInfo.InvariantCulture);
        TextTime.Text = at.ToString("HH:mm", CultureInfo.InvariantCulture);
        var before = Camera.Background;
        Tween.Between(0f, 1f, FadeSeconds, t => Camera.Background = Color.Lerp(before, ground, t)).SetTarget(Transform);
    }
}
