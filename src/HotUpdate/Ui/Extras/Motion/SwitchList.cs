/*
 * Shows a window onto a list of strings and moves a choice through it step by step. Long lists use
 * a ring of rows that are placed again on each move of the window; short ones use a fixed set of
 * rows without movement. Init must come first, since it stores the list and the window's start;
 * after that each step changes the choice, moves the window if needed and then refreshes texts and
 * sizes. The refresh comes last because it reads the data indices that the placing has just
 * written.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>A picker: five rows of a list around the chosen entry, larger in the middle. Up to three entries simply stand there.</summary>
public class SwitchList : Behaviour
{
    const int Visible = 5, MostSmall = 3, FirstMiddle = 1, LastMiddle = 2;

    public SceneObject MaskNormal, MaskSmall;

    /// <summary>Six, which go round; and three for short lists.</summary>
    public List<SwitchListItem> items = [], smallItems = [];
    public float distance = 2, moveTime = 0.2f;

    List<string> _dataList = [];
    /// <summary>
    /// The second number is the data index that stands on row 0, so a row plus this number gives
    /// the entry.
    /// </summary>
    int _curSelectItemIndex, _scrollRectMoveTime;

    public int SelectedIndex => _curSelectItemIndex;

    bool IsLarge => _dataList.Count > MostSmall;

    float Pitch => items[0].rectTransform.Rect.Height + distance;

    public void Init(List<string> list, int selected)
    {
        _dataList = list;
        // The inner Max keeps the upper limit at 0 for an empty list, as Clamp throws when its
        // maximum lies below its minimum.
        _curSelectItemIndex = Math.Clamp(selected, 0, Math.Max(list.Count - 1, 0));
        // Entry 6 gives a window start of 4 and so rests on row 2; entries 0 to 2 leave the start
        // at 0.
        _scrollRectMoveTime = _curSelectItemIndex > LastMiddle ? _curSelectItemIndex - LastMiddle : 0;
        MaskNormal.SetActive(IsLarge);
        MaskSmall.SetActive(!IsLarge && list.Count > 1);
        if (IsLarge)
            Place(0);
        RefreshSelteState();
    }

    public void ScrollNext() => Scroll(1);

    public void ScrollPre() => Scroll(-1);

    void Scroll(int by)
    {
        int next = _curSelectItemIndex + by;
        if (next < 0 || next >= _dataList.Count)
            return;
        _curSelectItemIndex = next;
        // With the start at 0, a step from entry 2 to 3 gives row 3, so the window moves to 1 and
        // the choice is back on row 2. A step onto the first or last entry moves the choice alone.
        int row = next - _scrollRectMoveTime;
        bool isEnd = next == 0 || next == _dataList.Count - 1;
        // The choice rests in the middle; only there the list moves under it.
        if (IsLarge && !isEnd && (by > 0 ? row > LastMiddle : row < FirstMiddle))
        {
            _scrollRectMoveTime += by;
            Place(by);
        }
        RefreshSelteState();
    }

    void Place(int by)
    {
        float pitch = Pitch;
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            // The remainder is taken twice because it is negative for a negative number: of six
            // items, item 0 with the window at 1 gives -1, then 5. Going forward, that spare row
            // becomes -1, so the item slides out at the top and still shows entry 0. Item 5 goes
            // from -1 to 4 in the same step, which is more than one row, so it is first put on row
            // 5 and slides in from below.
            int row = ((i - _scrollRectMoveTime) % items.Count + items.Count) % items.Count, before = item.Index;
            // The spare row stands on the side where it left.
            item.Index = row >= Visible && by >= 0 ? -1 : row;
            item.DataIndex = item.Index + _scrollRectMoveTime;
            item.rectTransform.KillTweens();
            if (by == 0)
            {
                item.rectTransform.AnchoredPosition = new(0, -item.Index * pitch);
                continue;
            }
            // It may be needed on the other one.
            if (Math.Abs(item.Index - before) > 1)
                item.rectTransform.AnchoredPosition = new(0, -(item.Index + by) * pitch);
            item.rectTransform.TweenAnchoredPosition(new Vector2(0, -item.Index * pitch), moveTime);
        }
    }

    void RefreshSelteState()
    {
        foreach (var item in items)
            Show(item, IsLarge && item.DataIndex >= 0 && item.DataIndex < _dataList.Count, item.Index is FirstMiddle or LastMiddle);
        for (int i = 0; i < smallItems.Count; i++)
        {
            smallItems[i].DataIndex = i;
            Show(smallItems[i], !IsLarge && i < _dataList.Count, false);
        }
    }

    void Show(SwitchListItem item, bool shown, bool isMiddle)
    {
        item.SceneObject.SetActive(shown);
        if (!shown)
            return;
        item.SetText(_dataList[item.DataIndex]);
        item.SelectItem(item.DataIndex == _curSelectItemIndex, IsNormalState(item, isMiddle));
    }

    bool IsNormalState(SwitchListItem item, bool isMiddle) => isMiddle || item.DataIndex == 0 || item.DataIndex == _dataList.Count - 1;
}
