/*
 * Keeps the index of the target itself and reports it as the current one, so the page changes when
 * a target is chosen and not when the content arrives.
 */
using System;

/// <summary>Moves by one item at most for each drag, and only after a certain distance.</summary>
public class CustomFixedDistanceContentScrollSnap : ContentScrollSnap
{
    public float m_DistanceThreshold = 20;
    int m_LerpTargetIndex;

    protected override int CurrentIndex => m_LerpTargetIndex;
    protected override int TargetIndex => m_LerpTargetIndex;

    protected override void SetTarget(int index)
    {
        m_LerpTargetIndex = index;
        base.SetTarget(index);
    }

    /// <summary>
    /// Compares the content with the item it came from: with that item's position at -200 and the
    /// content at -230, way is 30, more than 20, so the next item follows. At -215 the way of 15
    /// leads back.
    /// </summary>
    protected override void ChooseTarget()
    {
        float way = m_ContentPositions[m_LerpTargetIndex].X - m_ContentTransform.LocalPosition.X;
        int step = MathF.Abs(way) <= m_DistanceThreshold ? 0 : way >= 0 ? 1 : -1;
        SetTarget(Math.Clamp(m_LerpTargetIndex + step, 0, m_ContentPositions.Count - 1));
    }

    protected override void ShowPage(Transform dot, bool isCurrent)
    {
        if (dot.Get<CustomPaginationDot>() is not { } page)
            return;
        if (isCurrent)
            page.OnSelected();
        else
            page.OnDeselected();
    }
}

/// <summary>Shows whether its page is the current one.</summary>
public abstract class CustomPaginationDot : Behaviour
{
    public abstract void OnSelected();
    public abstract void OnDeselected();
}
