namespace Engine;

public enum ControlTransition { None, Color, Sprite }

/// <summary>The base of controls: whether they react, and how they show it.</summary>
public class Selectable : Behaviour, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, ISelect, IDeselect
{
    [Authored] bool interactable = true;

    /// <summary>What changes its look; the graphic beside it when none is set.</summary>
    public Graphic TargetGraphic;

    public ControlTransition Transition = ControlTransition.Color;
    public Color NormalTint = Color.White;
    public Color PressedTint = new(0.94f, 0.94f, 0.94f);
    public Color DisabledTint = new(1, 1, 1, 0.45f);
    public Sprite PressedSprite, DisabledSprite;

    bool shownInteractable = true;
    int groupsSeen = -1;

    protected bool IsPressed { get; private set; }

    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            ShowState();
        }
    }

    /// <summary>Its own switch and those of all groups above.</summary>
    public bool IsInteractable => interactable && CanvasGroup.AllowsInteraction(Transform);

    public RectTransform Rect => (RectTransform)Transform;

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (!IsInteractable)
            return;
        if (EventSystem.Current is { } events)
            events.SelectedObject = SceneObject;
        IsPressed = true;
        ShowState();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        IsPressed = false;
        ShowState();
    }

    public virtual void OnPointerEnter(PointerEvent e) { }
    public virtual void OnPointerExit(PointerEvent e) { }
    public virtual void OnSelect() { }
    public virtual void OnDeselect() { }

    protected virtual void ShowState()
    {
        var graphic = TargetGraphic != null ? TargetGraphic : Owner.Get<Graphic>();
        if (graphic == null)
            return;
        shownInteractable = IsInteractable;
        switch (Transition)
        {
            case ControlTransition.Color:
                graphic.Tint = !shownInteractable ? DisabledTint : IsPressed ? PressedTint : NormalTint;
                // It would shine through.
                if (DisabledTint.A < 1 && graphic.Get<SoftShadow>() is var shadow && shadow != null)
                    shadow.Enabled = shownInteractable;
                break;
            case ControlTransition.Sprite when graphic is Image image:
                image.OverrideSprite = !shownInteractable ? DisabledSprite : IsPressed ? PressedSprite : null;
                break;
        }
    }

    protected virtual void OnEnable() => ShowState();

    protected virtual void OnDisable() => IsPressed = false;

    protected internal override void OnParentChanged() => groupsSeen = -1;

    protected virtual void LateUpdate()
    {
        if (groupsSeen == CanvasGroup.Revision)
            return;
        groupsSeen = CanvasGroup.Revision;
        if (shownInteractable != IsInteractable)
            ShowState();
    }
}
