/*
 * Shows one line of text on a circle and animates it. SetText starts a routine that reveals the
 * string bit by bit, while the setters for size, alpha, height and angle pass through Change,
 * which either jumps to the value or runs a tween. Those four properties have a tween field each,
 * so a new call replaces just the movement of its own property. The angle can also turn steadily
 * in Update, until SetRotationZ takes it over.
 */
using System;
using System.Collections;
using System.Globalization;

/// <summary>One line of a typewriter, bent around a circle.</summary>
public class ShowOffTypewriterItem : Behaviour
{
    const float LetterSeconds = 0.02f;

    public Label text;
    public AnimationCurve PositionCurve = AnimationCurve.EaseInOut(0, 0, 1, 1);

    /// <summary>
    /// Added to the angle per second by Update; zero means no steady turn.
    /// </summary>
    float _rotationSpeed;
    /// <summary>
    /// The text that the typing routine was last started for. It says something about the present
    /// only while typing isn't null, which is why SetText tests both.
    /// </summary>
    string _tweenText;
    Routine typing;
    Tween size, alpha, position, rotation;

    /// <summary>Half the arc that the text covers, in half turns.</summary>
    public float Radians => text.Layout.Characters.Length == 0 ? 0 : text.Circle.Arc / MathF.PI * 0.5f;

    /// <summary>The angle of half the first letter.</summary>
    public float HalfCharWidth => text.Layout.Characters.Length == 0 ? 0 : text.Circle.HalfFirst;

    void Awake() => text.Markup = false;

    void Update()
    {
        if (_rotationSpeed != 0)
            Angle += Time.Delta * _rotationSpeed;
    }

    float Angle
    {
        get => Angles.Wrap(Transform.LocalEuler.Z);
        set => Transform.LocalEuler = Transform.LocalEuler with { Z = value };
    }

    float Height
    {
        get => Transform.LocalPosition.Y;
        set => Transform.LocalPosition = Transform.LocalPosition with { Y = value };
    }

    public string GetText() => text.Text;
    public float GetTextWidth() => text.PreferredWidth;
    public int GetCharacterCount() => text.Layout.Characters.Length;
    public void SetActive(bool active) => SceneObject.SetActive(active);
    public void SetRotationZContinuously(float speed) => _rotationSpeed = speed;

    /// <summary>Typed letter by letter, or at once. Continuing keeps what already stands there.</summary>
    public void SetText(string value, bool isTween, float duration, bool isContinue)
    {
        if (!isContinue)
            text.Text = isTween ? "" : value;
        if (string.IsNullOrEmpty(value))
        {
            StopTyping();
            return;
        }
        // Asking again for the text that is being typed leaves the running routine alone, so
        // repeated calls don't start it over.
        if (!isTween || typing != null && _tweenText == value)
            return;
        StopTyping();
        _tweenText = value;
        // Typing picks up at the length that is shown: with "Hel" standing and "Hello" wanted, it
        // starts at 3 and adds "lo". Only lengths are compared, and a value no longer than the
        // shown text is put in whole.
        if (text.Text.Length < value.Length)
            typing = StartRoutine(Type(value));
        else
            text.Text = value;
    }

    IEnumerator Type(string whole)
    {
        for (int at = text.Text.Length; at < whole.Length;)
        {
            // Steps by text elements, not chars, so that an emoji made of two chars moves the
            // position by 2 and is never shown cut in half.
            at += StringInfo.GetNextTextElementLength(whole, at);
            text.Text = whole[..at];
            yield return new WaitSeconds(LetterSeconds);
        }
        // Marks the routine as finished; otherwise SetText would take the same text for one still
        // being typed.
        typing = null;
    }

    void StopTyping()
    {
        typing?.Stop();
        typing = null;
    }

    // Hidden objects run no routines.
    void OnDisable() => StopTyping();

    /// <summary>Ends all its movements where they are.</summary>
    public void Rest()
    {
        size?.Kill();
        alpha?.Kill();
        position?.Kill();
        rotation?.Kill();
    }

    public void SetFontSize(float value, bool isTween, Action callBack = null, float duration = 0) =>
        Change(ref size, () => text.FontSize, v => text.FontSize = v, value, isTween, callBack, duration);

    public void SetAlpha(float value, bool isTween, Action callBack = null, float duration = 0) =>
        Change(ref alpha, () => text.Color.A, v => text.Color = text.Color.WithAlpha(v), value, isTween, callBack, duration);

    /// <summary>
    /// Change gives null when the value is set at once, hence the conditional call for the easing.
    /// </summary>
    public void SetLocalPosition(float value, bool isTween, Action callBack = null, float duration = 0) =>
        Change(ref position, () => Height, v => Height = v, value, isTween, callBack, duration)?.SetEase(PositionCurve);

    public void SetRotationZ(float value, bool isTween, Action callBack = null, float duration = 0)
    {
        // Update would otherwise go on adding to the angle that the tween writes.
        _rotationSpeed = 0;
        Change(ref rotation, () => Angle, v => Angle = v, value, isTween, callBack, duration);
    }

    Tween Change(ref Tween running, Func<float> get, Action<float> set, float value, bool isTween, Action callBack, float duration)
    {
        // Two tweens on one property would overwrite each other each frame, so the old one goes
        // first, even when the new value is set at once. The callback and the duration matter only
        // for a tween.
        running?.Kill();
        if (isTween)
            return running = Tween.To(get, set, value, duration).SetTarget(this).OnComplete(callBack);
        running = null;
        set(value);
        return null;
    }
}
