/*
 * Two panels drawn over the square. The first carries a header of title and faces with a refresh
 * and a return button; SetData takes the model from SquareMdu, and both buttons read the shown
 * post list from it at the moment of the click. Refresh leaves the loading to the current node,
 * while Return leaves the square. The second panel only shows a text in one of two looks.
 */
namespace KivoroFramework;

/// <summary>Around a post and those who answered it, while nobody is looked at from near.</summary>
public class ShowOffSquareUnselectedPanel : SquareBasePanel<APP.ShowOffSquareUnselectedPanelRef, ShowOffSquareWaitInputNode>
{
    const float ClickInterval = 1;

    [Runtime] SquareModel _squareModel;
    [Runtime] EchoHeader _header;
    [Runtime] double _lastClickTime = -1;

    ShowoffRetOfSingleShowoff Shown => _squareModel?.showOffInfo;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(Return);
        viewRef.BtnRefresh.OnClick.Add(Refresh);
        viewRef.TxtSearch.SceneObject.SetActive(false);
        _header = new()
        {
            Title = viewRef.TxtTitleName, Groups = viewRef.Groups, NumItem = viewRef.NumItem, AvatarGroup = viewRef.AvatarGroup, HeadShot = viewRef.HeadShot,
        };
        _header.Hide();
        Life.Back(OnHandleBack);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _squareModel = SquareMdu?.Model;
        if (Shown == null)
            return;
        // The writer's name is the title only over answers to a post; a showoff square or an empty
        // list passes null.
        _header.ShowTitle(Shown.echo_type != EchoType.showoff && Shown.show_off_list is [{ } post, ..] ? post.nickname : null);
        _header.ShowFaces(_squareModel.LatestProfileList, -1);
    }

    void Refresh()
    {
        double now = Time.UnscaledNow;
        // The bound is inclusive: after a click at 10.0, one at 11.0 is refused and one at 11.1
        // passes. A refused click doesn't move the time, and the starting value of -1 lets the
        // first one through.
        if (_lastClickTime >= 0 && now - _lastClickTime <= ClickInterval)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        // Noted before the checks below, so a click that ends at one of them also starts the
        // interval.
        _lastClickTime = now;
        if (Game.EchoRecordWorld.IsOpen || Shown == null)
            return;
        if (string.IsNullOrEmpty(_squareModel.nextEchoId))
        {
            UIManager.Instance.ShowMessageWithKey("map_echo_echolistpage_toast_nomoreecho");
            return;
        }
        // The second entry is what CreateSecondInfo puts beside the post, so it goes before more
        // are asked for. The count is tested because RemoveAt(1) throws on a shorter list.
        if (Shown is { echo_type: EchoType.echofinish, show_off_list.Count: > 1 })
            Shown.show_off_list.RemoveAt(1);
        CurrentNode?.OnClickRefreshBtn();
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(SquareMdu.ControllerGroup.SquareDataCtr.TrackedPage).SetCard("refresh_card"));
    }

    bool OnHandleBack()
    {
        Return();
        return true;
    }

    void Return()
    {
        Game.EchoRecordWorld.CloseWorld();
        // Type 1 is left by popping the echo page; other types, or no list at all, go through the
        // quit node.
        if (Shown is { type: 1 })
            EchoPage.CacheEchoPageForRecord?.Pop();
        else
            SquareMdu.BusinessNodeManager.Push(SquareBusinessNodeType.ShowOffSquareQuitNode, null);
    }
}

/// <summary>A line that says what the square is doing.</summary>
public class ShowOffSquareTipPanel : UIPanelViewRef<APP.ShowOffSquareTipPanelRef>
{
    /// <param name="args">Whether it is still looking, and the words.</param>
    public override void SetData(params object[] args)
    {
        base.SetData();
        // Needs at least two values with a string second; otherwise the panel keeps what it shows.
        if (args is not [var isLooking, string text, ..])
            return;
        viewRef.GameObject1.SetActive(isLooking is true);
        viewRef.GameObject2.SetActive(isLooking is not true);
        (viewRef.TxtTitleName1.Text, viewRef.TxtTitleName.Text) = (text, text);
        // Comes after both texts are set, since their length decides the size.
        Layout.Rebuild(Get<RectTransform>());
    }
}
