/*
 * Colours one dot per page and keeps it in step with a scroll view. OnScroll turns the scroll
 * position into a page index, recolours the dots and tells actionChangeIndex; GoToPage works the
 * other way and only moves the view.
 */
using System;
using System.Collections.Generic;

/// <summary>A dot for each page of a list; the page that shows has another colour.</summary>
public class DotNavigationController : Behaviour
{
    public ScrollRect scrollRect;
    public List<Image> dots = [];
    public Color activeColor = Color.White, inactiveColor = new(0.5f, 0.5f, 0.5f, 0.5f);
    public SceneObject dotPrefab;

    [Runtime] public int currentIndex;

    /// <summary>Told the page that somebody has scrolled to.</summary>
    [Runtime] public Action<int> actionChangeIndex;

    void Start()
    {
        UpdateDots(currentIndex);
        scrollRect.OnValueChanged.Add(OnScroll);
    }

    public void UpdateDots(int activeIndex)
    {
        for (int i = 0; i < dots.Count; i++)
            dots[i].Color = i == activeIndex ? activeColor : inactiveColor;
    }

    public void GenerateDots(int count)
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i--)
            Destroy(Transform.GetChild(i).SceneObject);
        dots.Clear();
        for (int i = 0; i < count; i++)
            dots.Add(Instantiate(dotPrefab, Transform).Get<Image>());
        // Starts again at the first page without calling actionChangeIndex.
        UpdateDots(currentIndex = 0);
    }

    void OnScroll(System.Numerics.Vector2 position)
    {
        // A vertical scroll position is 1 at the top, so it is turned round to make the first page
        // 0.
        float way = scrollRect.Horizontal ? position.X : 1 - position.Y;
        // With 5 dots a way of 0.6 gives 2.4 and so page 2. The clamp holds when the view is
        // pulled past its ends.
        int index = (int)MathF.Round(Math.Clamp(way, 0, 1) * (dots.Count - 1));
        // Scrolling within one page tells nobody; without dots the index would be no valid page.
        if (index == currentIndex || dots.Count == 0)
            return;
        UpdateDots(currentIndex = index);
        actionChangeIndex?.Invoke(index);
    }

    public void GoToPage(int pageIndex)
    {
        // Page 2 of 5 gives 2 / 4 = 0.5. A single page has nowhere to scroll and would divide by
        // zero.
        if (dots.Count > 1)
            scrollRect.HorizontalNormalizedPosition = pageIndex / (dots.Count - 1f);
    }
}
