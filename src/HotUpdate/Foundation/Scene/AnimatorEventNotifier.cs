using System;

namespace App.Utils;

/// <summary>An animation's last frame calls it on the model.</summary>
public class AnimatorEventNotifier : Behaviour
{
    public event Action onAnimationComplete;

    public void OnAnimComplete() => onAnimationComplete?.Invoke();
}
