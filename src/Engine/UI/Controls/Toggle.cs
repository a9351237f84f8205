namespace Engine;

/// <summary>On or off. In a group one of several is on.</summary>
public class Toggle : Selectable, IPointerClick
{
    const float FadeSeconds = 0.1f;

    [Authored] bool isOn;
    [Authored] ToggleGroup group;

    /// <summary>Visible while it is on.</summary>
    public Graphic Graphic;

    /// <summary>Fades the graphic instead of switching it.</summary>
    public bool Fades = true;

    /// <summary>Only when the value really changes.</summary>
    public Signal<bool> OnValueChanged = new();

    public bool IsOn
    {
        get => isOn;
        set => Set(value, tell: true);
    }

    public ToggleGroup Group
    {
        get => group == null ? null : group;
        set
        {
            if (group != null)
                group.Remove(this);
            group = value;
            if (group != null && IsLive)
                group.Add(this);
        }
    }

    public void SetWithoutNotice(bool on) => Set(on, tell: false);

    void Set(bool on, bool tell)
    {
        if (isOn == on)
            return;
        if (!on && group != null && group.IsLive && IsLive && !group.MayGoOff(this))
            return;
        isOn = on;
        if (on && group != null && group.IsLive && IsLive)
            group.SwitchOthersOff(this, tell);
        ShowGraphic(!Fades);
        if (tell)
            OnValueChanged.Invoke(isOn);
    }

    /// <summary>Brings the graphic in line with the value.</summary>
    protected virtual void ShowGraphic(bool atOnce)
    {
        if (Graphic == null)
            return;
        float alpha = isOn ? 1 : 0;
        if (atOnce || !IsLive)
        {
            Graphic.Tint = Graphic.Tint.WithAlpha(alpha);
            return;
        }
        var graphic = Graphic;
        Tween.To(() => graphic.Tint.A, a => graphic.Tint = graphic.Tint.WithAlpha(a), alpha, FadeSeconds).SetUnscaled().SetTarget(graphic);
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!IsInteractable)
            return;
        EventSystem.Answer();
        IsOn = !isOn;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (group != null)
            group.Add(this);
        ShowGraphic(atOnce: true);
    }

    protected override void OnDisable()
    {
        if (group != null)
            group.Remove(this);
        base.OnDisable();
    }
}
