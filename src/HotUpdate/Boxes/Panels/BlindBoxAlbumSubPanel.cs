/*
 * Lists the series of one category and fetches more as the user reaches the end. SetData names the
 * category, and the first SetVisible(true) either shows what the model has cached or asks for the
 * first page. The scroll list then gets its rows from GetObject and gives them back through
 * ReturnObject, with one extra row at the end as footer. Update watches the scroll position and
 * starts the next page. Replies are only counted here: the rows themselves are read from the model
 * again after each one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Blindbox.Protobuf.APIPlayerBoxCollectList;
using Kivoro.Blindbox.Protobuf.GamePanoramic;

namespace KivoroFramework;

/// <summary>One kind of series, fetched a few at a time.</summary>
public class BlindBoxAlbumSubPanel : Behaviour, ICellProvider
{
    const uint pageSeriesCnt = 3;
    /// <summary>
    /// How far a finger has to pull beyond the end before more is fetched.
    /// </summary>
    const float PullLength = 130;
    const string Row = "BlindBoxAlbumSeriesItem", BonusRow = "BlindBoxAlbumEESeriesItem", Footer = "BlindBoxLoadMoreItem";

    [Authored] LoopScrollList mLoopListView;
    [Authored] CanvasGroup mCgNetException;
    [Authored] Button mBtnRetry;
    [Authored] Image mImgLoading;

    /// <summary>
    /// Rows by kind: the hidden template and the used ones waiting to be shown again. A row's name
    /// is its key.
    /// </summary>
    readonly Dictionary<string, (SceneObject Template, Stack<Transform> Spare)> cells = [];
    BlindBoxMdu blindBoxMdu;
    Lifetime asking;
    ulong blindBoxCategory;
    List<CollectBlindBoxSeries> collectSeriesDataList = [];
    /// <summary>
    /// initialized is set at the first showing, isListing once the list has rows to give.
    /// isLoadingMore keeps a second page from being asked for meanwhile, and hasNoMoreData ends the
    /// asking.
    /// </summary>
    bool initialized, isListing, isLoadingMore, hasNoMoreData;
    Tween animLoadingTween;

    bool IsBonus => blindBoxCategory == BlindBoxConst.CATEGORY_BONUS;

    void Awake()
    {
        mBtnRetry.OnClick.Add(OnClick2RetryRequest);
        this.Life.Hear<ulong, string>(MsgType.PreviewBlindBox, OnPreviewBlindBox);
    }

    /// <summary>
    /// Only stores the two values; it has to come before the list is first shown.
    /// </summary>
    public void SetData(BlindBoxMdu mdu, ulong category) => (blindBoxMdu, blindBoxCategory) = (mdu, category);

    public void SetVisible(bool isVisible)
    {
        SceneObject.SetActive(isVisible);
        if (isVisible)
            InitWithCheck();
    }

    void InitWithCheck()
    {
        // On later showings the rows are filled again. If the first request is still running or
        // has failed there is no list yet, and nothing is asked for here.
        if (initialized)
        {
            if (isListing)
                Refill();
            return;
        }
        initialized = true;
        PrepareLoopListData();
        if (collectSeriesDataList.Count > 0)
            InitOrRefreshLoopListView();
        else
            RequestInitialData();
    }

    /// <summary>
    /// If the model has nothing for this category the present list is kept, so it is never null.
    /// </summary>
    void PrepareLoopListData() => collectSeriesDataList = blindBoxMdu.Model.BlindBoxAlbumDict.GetValueOrDefault(blindBoxCategory) ?? collectSeriesDataList;

    /// <summary>
    /// Bonus outfits all sit in the first series and stand two to a row, so 5 outfits need (5 + 1)
    /// / 2 = 3 rows. Other categories have a row for each series.
    /// </summary>
    int GetSourceDataCnt() => IsBonus && collectSeriesDataList is [var first, ..] ? (first.BoxGoods.Count + 1) / 2 : collectSeriesDataList.Count;

    void InitOrRefreshLoopListView()
    {
        isListing = true;
        mLoopListView.CellProvider = this;
        // One more than the data, for the footer.
        mLoopListView.TotalCount = GetSourceDataCnt() + 1;
        mLoopListView.RefillCells();
    }

    /// <summary>Where it is: the place below the last series may be another series' by now.</summary>
    void Refill() => mLoopListView.RefillCells(offset: mLoopListView.Content.AnchoredPosition.Y);

    /// <summary>
    /// The index right after the data is the footer: with 6 series, 0 to 5 are series and 6 is the
    /// footer.
    /// </summary>
    public SceneObject GetObject(int index)
    {
        string name = index == GetSourceDataCnt() ? Footer : IsBonus ? BonusRow : Row;
        if (!cells.TryGetValue(name, out var kind))
        {
            // On the first use of a kind its template is taken out of its place and hidden; the
            // rows shown are copies of it.
            var template = mLoopListView.Transform.FindDeep(name).SceneObject;
            template.Transform.SetParent(mLoopListView.Transform, false);
            template.SetActive(false);
            cells[name] = kind = (template, new());
        }
        var cell = kind.Spare.TryPop(out var used) ? used.SceneObject : Instantiate(kind.Template);
        // ReturnObject finds the right pile by this name, so a copy must carry exactly the
        // template's.
        cell.Name = name;
        cell.SetActive(true);
        if (name == Footer)
        {
            UpdateLoadMoreAndLastTip(cell.Get<BlindBoxLoadMoreItem>());
            return cell;
        }
        var item = cell.Get<BlindBoxAlbumSeriesItem>();
        item.Init(blindBoxMdu);
        // Every bonus row gets the same first series and picks its outfits by the index.
        item.SetData(collectSeriesDataList[IsBonus ? 0 : index], index);
        return cell;
    }

    public void ReturnObject(Transform cell)
    {
        cell.SceneObject.SetActive(false);
        // Moved out from under the content, so that a spare row takes no part in its layout.
        cell.SetParent(mLoopListView.Transform, false);
        cells[cell.Name].Spare.Push(cell);
    }

    /// <summary>
    /// Having reached the end wins over loading, so the two hints don't show together.
    /// </summary>
    void UpdateLoadMoreAndLastTip(BlindBoxLoadMoreItem footer)
    {
        footer.SetVisible(hasNoMoreData || isLoadingMore, blindBoxCategory);
        footer.DisplayLastOneUI(hasNoMoreData);
        footer.DisplayLoadMoreUI(isLoadingMore && !hasNoMoreData);
    }

    // A wheel comes to the end without a finger that pulls.
    void Update()
    {
        if (!isListing || hasNoMoreData || isLoadingMore || mLoopListView.LastVisibleItem < GetSourceDataCnt() - 1)
            return;
        // How far the view's lower edge is past the content's end: position 500, view 600 and
        // content 1000 give 100. While dragging that is short of 130, but without a finger it is
        // enough.
        float beyond = mLoopListView.Content.AnchoredPosition.Y + mLoopListView.View.Rect.Height - mLoopListView.Content.Rect.Height;
        if (beyond >= (mLoopListView.IsDragging ? PullLength : -1))
            LoadMoreData();
    }

    void LoadMoreData()
    {
        // Set before the refill, so that the footer already shows that more is coming.
        isLoadingMore = true;
        Refill();
        Request(blindBoxMdu.Model.GetAlbumLastSeriesIdOfHistoryRequest(blindBoxCategory), OnLoadMoreDataSuccess, OnLoadMoreDataFail);
    }

    /// <summary>
    /// Both callbacks are bound to this object's Life, as they touch its rows.
    /// </summary>
    void Request(ulong last, Action<Response> success, Action<Result> fail) => blindBoxMdu.CtrlGroup.NetCtrl.RequestGetCollectList(
        blindBoxCategory, pageSeriesCnt, last, this.Life.Guard(success), this.Life.Guard(fail));

    void OnLoadMoreDataSuccess(Response reply)
    {
        // An empty page is the only sign of the end; a short one just leads to another request.
        hasNoMoreData = reply.CollectBoxs.Count == 0;
        PrepareLoopListData();
        OnRefreshAfterLoadMore();
    }

    /// <summary>
    /// isLoadingMore stays true through the wait, and that is what holds Update back.
    /// </summary>
    void OnLoadMoreDataFail(Result error)
    {
        if (!string.IsNullOrEmpty(error?.Reason))
            UIManager.Instance.ShowMessage(error.Reason);
        // The end is still in sight: it isn't asked for again at once.
        this.Life.After(2, OnRefreshAfterLoadMore);
    }

    void OnRefreshAfterLoadMore()
    {
        isLoadingMore = false;
        // The count has to follow the data before the refill, or the new rows wouldn't be asked
        // for.
        mLoopListView.TotalCount = GetSourceDataCnt() + 1;
        Refill();
    }

    void RequestInitialData()
    {
        ShowRequestLoading();
        // The request's lifetime is held in asking, where a later request takes its place.
        blindBoxMdu.CtrlGroup.NetCtrl.FetchCollectList(this.Life.Instead(ref asking), blindBoxCategory, pageSeriesCnt, reply =>
        {
            HideRequestLoading();
            DisplayNetException(false);
            // Even with an empty answer the list is set up, and then consists of the footer alone.
            hasNoMoreData = reply.CollectBoxs.Count == 0;
            PrepareLoopListData();
            InitOrRefreshLoopListView();
        }, () =>
        {
            HideRequestLoading();
            DisplayNetException(true);
        });
    }

    void ShowRequestLoading()
    {
        mImgLoading.Color = mImgLoading.Color with { A = 1 };
        animLoadingTween = mImgLoading.Transform.Spin();
    }

    void HideRequestLoading()
    {
        // Ends the spinning, which would otherwise go on behind the invisible image.
        animLoadingTween?.Kill();
        mImgLoading.Color = mImgLoading.Color with { A = 0 };
    }

    /// <summary>
    /// When hidden it also lets touches through to the list below.
    /// </summary>
    void DisplayNetException(bool isShown) => (mCgNetException.Alpha, mCgNetException.BlocksRaycasts) = (isShown ? 1 : 0, isShown);

    void OnClick2RetryRequest()
    {
        DisplayNetException(false);
        RequestInitialData();
    }

    /// <summary>
    /// Each list hears this message, and one that doesn't hold the series ignores it. The preview
    /// data has to be made before the push, because the preview panel reads it from the factory.
    /// </summary>
    void OnPreviewBlindBox(ulong seriesId, string goodsId)
    {
        if (collectSeriesDataList.Find(s => s.BoxSeriesId == seriesId) is not { } series || blindBoxMdu == null)
            return;
        blindBoxMdu.Model.DataFactory.CollectBlindBoxGoods2PreviewData(series, goodsId);
        GoToNode(BlindBoxBusinessNodeType.BlindBoxPreviewNode);
    }

    void GoToNode(BlindBoxBusinessNodeType type)
    {
        // Pushes only while the album is the current node, so a second tap during a preview does
        // nothing.
        if (blindBoxMdu.BusinessNodeManager?.GetCurrentNode() is BlindBoxCollectionGalleryNode node)
            node.Push(type, null);
    }

    public void Dispose() => animLoadingTween?.Kill();
}
