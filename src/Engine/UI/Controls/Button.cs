/*
 * Raises OnClick for pointer clicks, dropping them while not interactable.
 */
namespace Engine;

public class Button : Selectable, IPointerClick
{
    public Signal OnClick = new();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!IsInteractable)
            return;
        // Already done if a listener throws.
        EventSystem.Answer();
        OnClick.Invoke();
    }
}
