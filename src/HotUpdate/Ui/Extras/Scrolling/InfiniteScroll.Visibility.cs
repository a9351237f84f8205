// Which children show.
public partial class InfiniteScroll
{
    public Signal<Transform> ElementPartiallyEnteredViewport = new(), ElementPartiallyExitsViewport = new();

    /// <summary>With the whole child.</summary>
    public Signal<Transform> ElementFullyEnteredViewport = new(), ElementFullyExitsViewport = new();

    /// <summary>
    /// Works out where a child's edges were by subtracting moved from where they are now, so
    /// nothing has to be remembered per child. In a window from 0 to 100 with moved at 10, a child
    /// now at 5 to 25 was at -5 to 15: it has fully entered, but its partial state has not changed.
    /// </summary>
    void CheckElementVisibility(float moved)
    {
        int axis = Axis;
        var view = View.Rect;
        float low = view.Min[axis], high = view.Max[axis];
        for (int i = 0; i < Content.ChildCount; i++)
        {
            var child = (RectTransform)Content.GetChild(i);
            var (near, far) = EdgesOf(child, axis);
            // The comparisons are strict: a child whose edge lies exactly on the window's edge
            // does not count as fully inside.
            Tell(near > low && far < high, near - moved > low && far - moved < high, ElementFullyEnteredViewport, ElementFullyExitsViewport);
            Tell(far > low && near < high, far - moved > low && near - moved < high, ElementPartiallyEnteredViewport, ElementPartiallyExitsViewport);

            void Tell(bool now, bool before, Signal<Transform> entered, Signal<Transform> left)
            {
                if (now != before)
                    (now ? entered : left).Invoke(child);
            }
        }
    }
}
