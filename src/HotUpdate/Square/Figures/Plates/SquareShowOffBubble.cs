/// <summary>The keyword of one post on the square.</summary>
public class SquareShowOffBubble(SquareShowOffInfo data, Transform parent, Transform followTarget)
{
    /// <summary>
    /// Made during construction, so the keyword exists before the first call to SetBubbleActive.
    /// </summary>
    KeyworldBubbleItem _keyworldBubbleItem =
        KeyworldBubbleMgr.Instance.CreateKeyworldBubbleItem(data.ShowOffId, data.ShowData, parent, followTarget);

    public void Dispose()
    {
        if (_keyworldBubbleItem != null)
            KeyworldBubbleMgr.Instance.DestroyKeyworldBubbleItem(_keyworldBubbleItem);
        // A second Dispose then does nothing, and neither does a later SetBubbleActive.
        _keyworldBubbleItem = null;
    }

    public void SetBubbleActive(bool active)
    {
        if (active)
            _keyworldBubbleItem?.Show();
        else
            _keyworldBubbleItem?.Hide();
    }
}
