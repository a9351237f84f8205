/*
 * Keeps a pool of text lines under a scroll view and lends them out for messages. InitInstance
 * fills the queue of free lines, AddLog moves one to the list of shown ones and starts a routine
 * for it, and Free brings it back, whether its time ran out, newer lines pushed it out or
 * ClearLogs was called. A line is in one of the two collections at a time, and the shown ones
 * stand oldest first.
 */
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace framework.common;

/// <summary>Shows lines at the bottom of a scroll view, each for some seconds.</summary>
public class UIScreenLog : SingletonBehaviour<UIScreenLog>
{
    sealed class Line
    {
        public Label Text;
        public Routine Expiry;
    }

    public ScrollRect scrollView;
    public RectTransform content;

    /// <summary>Copied for each line.</summary>
    public Label lineTemplate;

    public int poolSize = 20;
    public float logDuration = 10;

    readonly List<Line> shown = [];
    readonly Queue<Line> free = new();

    protected override void InitInstance()
    {
        for (int i = 0; i < poolSize; i++)
            free.Enqueue(Make());
    }

    Line Make()
    {
        var copy = Instantiate(lineTemplate.SceneObject, content);
        copy.SetActive(false);
        return new Line { Text = copy.Get<Label>() };
    }

    public void AddLog(string message)
    {
        var line = free.Count > 0 ? free.Dequeue() : Make();
        line.Text.Text = message;
        line.Text.FontSize = 32;
        line.Text.SceneObject.SetActive(true);
        shown.Add(line);
        // With a poolSize of 20, the twenty-first line at once is made anew, and then the oldest
        // goes back to the queue.
        if (shown.Count > poolSize)
            Free(shown[0]);

        var rect = line.Text.SceneObject.Rect;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = new Vector2(1, 0);
        rect.Pivot = new Vector2(0.5f, 0);
        rect.AnchoredPosition = Vector2.Zero;
        scrollView.NormalizedPosition = Vector2.Zero;
        line.Expiry = StartRoutine(Expire(line));
    }

    public void ClearLogs()
    {
        while (shown.Count > 0)
            Free(shown[^1]);
    }

    IEnumerator Expire(Line line)
    {
        yield return new WaitSeconds(logDuration);
        // Cleared first, so that Free doesn't stop the routine that is calling it.
        line.Expiry = null;
        Free(line);
    }

    void Free(Line line)
    {
        line.Expiry?.Stop();
        line.Expiry = null;
        shown.Remove(line);
        free.Enqueue(line);
        line.Text.SceneObject.SetActive(false);
    }
}
