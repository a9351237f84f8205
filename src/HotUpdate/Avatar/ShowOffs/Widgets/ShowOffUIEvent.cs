/*
 * Passes drag and scroll events on to a ScrollRect and calls back for clicks outside a drag. Init
 * has to come first, because the handlers use the ScrollRect unchecked; a null click callback just
 * makes clicks do nothing.
 */
using System;

/// <summary>Hands drags on to a scrolling text, and makes a tap of what was none.</summary>
public class ShowOffUIEvent : Behaviour, IPointerClick, IPrepareDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    ScrollRect scrollRect;
    Action clickCallBack;
    bool isDrag;

    public void Init(ScrollRect scrollRect, Action clickCallBack)
    {
        this.scrollRect = scrollRect;
        this.clickCallBack = clickCallBack;
        isDrag = false;
    }

    public void OnPrepareDrag(PointerEvent e) => scrollRect.OnPrepareDrag(e);

    public void OnBeginDrag(PointerEvent e)
    {
        isDrag = true;
        scrollRect.OnBeginDrag(e);
    }

    public void OnDrag(PointerEvent e) => scrollRect.OnDrag(e);

    public void OnEndDrag(PointerEvent e)
    {
        isDrag = false;
        scrollRect.OnEndDrag(e);
    }

    public void OnScroll(PointerEvent e) => scrollRect.OnScroll(e);

    public void OnPointerClick(PointerEvent e)
    {
        // A click that arrives between OnBeginDrag and OnEndDrag belongs to the drag and isn't
        // answered.
        if (isDrag || clickCallBack == null)
            return;
        EventSystem.Answer();
        clickCallBack();
    }
}
