/*
 * Fills the bar's row of cells and answers touches on them. FillCells takes the known list of
 * props or fetches it, and FillItemList joins the fixed cells with one cell per prop and registers
 * OnClick, OnPress and OnLongPress with the row. Cells below FirstProp are fixed, and those from
 * FirstProp on are props. In the handlers a moving row comes first and cancels the shot. The
 * microphone and keyboard actions go through WhenAllowed, which drops them once the bar shows
 * another post.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using KivoroFramework;

// The row: a microphone, a keyboard, and everything that can be thrown.
public partial class EchoBar
{
    /// <summary>
    /// Prop cells by their place in the row, so the first prop has the key FirstProp. MakeCell
    /// enters them.
    /// </summary>
    readonly Dictionary<int, ScrollContentItem> echoItemDataDic = [];

    void FillCells()
    {
        var net = NetManager.Instance.GlobalNet;
        if (net.echoItemAssetListMsg is { list.Count: > 0 } known)
        {
            FillItemList(known);
            return;
        }
        // The callback is ready for more than one answer. The first fills the row at once, even if
        // it failed; a later good one goes through AddProps.
        bool isFilled = false;
        net.FetchEchoItemList(this.Life, answer =>
        {
            if (!isFilled)
                // Without props one can still write and speak.
                FillItemList(answer.Value ?? new());
            else if (answer.IsGood)
                this.Life.Play(() => AddProps(answer.Value));
            isFilled = true;
        });
    }

    /// <summary>They come late: whoever speaks or turns the row isn't disturbed.</summary>
    async Task AddProps(CategoryAssetListMsg found)
    {
        // A row without a centre cell counts as not pressed, so the wait can end then too.
        await this.Life.Until(() => !m_scrollRectCenterScale.IsDragging && m_scrollRectCenterScale.GetCurCenterScrollContentItem() is not { IsPressDown: true }, int.MaxValue);
        FillItemList(found);
    }

    void FillItemList(CategoryAssetListMsg netResultData)
    {
        var items = netResultData.list ?? [];
        if (items.Count == 0)
            YLog.Warning("netResultData.list.Count is null in EchoBar");
        // Set before the cells are made, because MakeCell hands it to them.
        CdnDomain = netResultData.cdnDomain ?? "";
        var row = m_scrollRectCenterScale;
        if (row.Content.Get<HorizontalLayout>() is { } line)
            line.Enabled = true;
        // Children that are already there are used again. With FirstProp + 3 children and five
        // items, items 0 to 2 take existing cells, and cells are made for 3 and 4.
        int known = row.Content.ChildCount;
        var cells = new List<ScrollContentItem>();
        // The fixed cells must already be the first children of the content, in the order of their
        // index.
        for (int i = 0; i < FirstProp; i++)
        {
            cells.Add(row.Content.GetChild(i).Get<ScrollContentItem>());
            cells[i].SetAssetUIItem(i);
        }
        for (int i = 0; i < items.Count; i++)
            cells.Add(FirstProp + i < known
                ? row.Content.GetChild(FirstProp + i).Get<ScrollContentItem>()
                : MakeCell(i, items[i], row.Content));
        // Without props the default place can lie beyond the end. A default of 4 in a row of 3
        // cells gives 2, the last one.
        int center = Math.Min(_defaultCenterType, cells.Count - 1);
        row.SetAllUIItems(cells, center);
        row.SetBusinessParam(center, OnClick, OnPress, OnLongPress);
    }

    /// <summary>
    /// The i counts props, not cells. The cell and the dictionary use FirstProp + i, while the
    /// object's name uses i alone.
    /// </summary>
    ScrollContentItem MakeCell(int i, AssetUIItem item, Transform content)
    {
        var made = Instantiate(gPrefabItem, content);
        made.Transform.LocalPosition = Vector3.Zero;
        made.Name = gPrefabItem.Name + i;
        made.SetActive(true);
        var cell = made.Get<ScrollContentItem>();
        cell.SetAssetUIItem(FirstProp + i, item, CdnDomain);
        return echoItemDataDic[FirstProp + i] = cell;
    }

    /// <summary>
    /// Null when there is no entry for the index or its cell is gone.
    /// </summary>
    public AssetUIItem GetEchoMenuItemUI(int type) => echoItemDataDic.GetValueOrDefault(type).Alive()?.AssetUIItem;

    /// <summary>Half a second after the last touch.</summary>
    void OnClick(int i)
    {
        if (m_scrollRectCenterScale.IsMoving(i))
            CancelShoot();
        else if (i >= FirstProp)
            PublishCounted();
    }

    /// <summary>
    /// Acts when the finger lifts. The start of a press does no more than cancel the shot if the
    /// row is moving.
    /// </summary>
    void OnPress(int i, bool isPressEnd)
    {
        if (m_scrollRectCenterScale.IsMoving(i))
            CancelShoot();
        else if (!isPressEnd)
            return;
        else if (i == (int)EBtnType.Microphone)
            OnClickMicrophone();
        else if (i == (int)EBtnType.Keyboard)
            OnClickKeyboard();
        else
            OnClickProps(i);
    }

    /// <summary>
    /// Props hear of both the start and the end of a long press, the microphone acts at the start,
    /// and the keyboard at the end.
    /// </summary>
    void OnLongPress(int i, bool isLongPressEnd)
    {
        if (m_scrollRectCenterScale.IsMoving(i))
            CancelShoot();
        else if (i >= FirstProp)
            OnLongClickProps(isLongPressEnd, i);
        else if (i == (int)EBtnType.Microphone && !isLongPressEnd)
            OnLongClickMicrophone();
        else if (i == (int)EBtnType.Keyboard && isLongPressEnd)
            // Whoever presses a key long means to write all the same.
            OnClickKeyboard();
    }

    /// <summary>Runs the action when the user may answer this post; nothing when the bar has gone on meanwhile.</summary>
    void WhenAllowed(bool withVoice, Action<EchoBarUIParam> action)
    {
        SayHiGuidePanel.CloseMySelf();
        // Remembers which post the touch was meant for, since _uiParam may be another by the time
        // an answer comes.
        var asked = _uiParam;
        // Wraps each following step, because the checks answer later: the step is dropped if the
        // bar is gone or shows another post.
        Action Still(Action next) => () =>
        {
            if (this != null && asked == _uiParam)
                next();
        };
        // The order is whether the target can be answered, then JudgeRequest, then the voice
        // permission if one is needed, then the action. A check that doesn't call back ends the
        // chain.
        SayHiHelper.CheckEchoAvailable(asked.TargetUserId, Still(() => NetManager.Instance.SayHiNet.JudgeRequest(Still(() =>
        {
            if (withVoice)
                SayHiService.AskVoicePermission(Still(() => action(asked)));
            else
                action(asked);
        }))));
    }

    void OnClickKeyboard()
    {
        WhenAllowed(false, asked =>
        {
            asked.KeyboardClick?.Invoke();
            UpdateNotificationBar();
        });
        // Runs at once, whether or not the checks let the action through.
        _trackClickParma?.OnClickKeyboard?.Invoke();
    }

    void OnClickMicrophone()
    {
        // A short press does nothing but show a message that it was too short, and that too after
        // the checks.
        WhenAllowed(true, static _ => UIManager.Instance.ShowMessageWithKey("map_showoff_toast_tooshort"));
        _trackClickParma?.OnClickMicrophone?.Invoke();
    }

    void OnLongClickMicrophone()
    {
        // Comes before the checks, so the user feels the long press without waiting for answers.
        Vibrate();
        WhenAllowed(true, asked =>
        {
            if (m_scrollRectCenterScale.GetCurCenterScrollContentItem() is not { } cell)
                return;
            // The finger may have been lifted while the checks ran, so MicrophoneClick is called
            // just if the cell is still held.
            if (cell.IsPressDown)
            {
                asked.MicrophoneClick?.Invoke();
                UpdateNotificationBar();
            }
            // Done in either case, so the cell doesn't stay in its pressed state.
            cell.Reset();
        });
        _trackClickParma?.OnLongClickMicrophone?.Invoke();
    }

    static void Vibrate() => SquareVibrateHelper.PlayVibrate();
}
