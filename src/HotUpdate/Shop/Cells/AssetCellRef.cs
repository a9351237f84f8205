/*
 * The contract between AssetCell<T> and its templates: the cell logic reaches the parts of a card
 * only through these properties, so one implementation can serve several layouts. The three
 * template classes in APP take it on with empty partial declarations, which means that a property
 * added here must exist in each of them under the same name and type.
 */
using KivoroFramework;

/// <summary>What the templates of all cards for rooms have.</summary>
public interface IAssetCellRef
{
    Button Button { get; }
    /// <summary>
    /// A button, unlike UnCheckTip, because the cell listens for taps on it.
    /// </summary>
    Button CheckTip { get; }
    RawImage Image { get; }
    RawImage Icon { get; }
    Image ColorBg { get; }
    Image Bg { get; }
    Image ImgBlackGround { get; }
    Image TagIconImage { get; }
    Image TagIconNormalImage { get; }
    Label Text { get; }
    Label TextLegacy { get; }
    Label TxtCount { get; }
    Label TextUI { get; }
    Label TextSellingPrice { get; }
    Label TextSellingPriceCur { get; }
    Label TextSellingPriceOrgin { get; }
    Label TextCurSelCount { get; }
    /// <summary>
    /// The body of the card, which is scaled, moved and hidden as one, apart from EndingTips.
    /// </summary>
    SceneObject ItemRoot { get; }
    SceneObject SelectedIcon { get; }
    SceneObject Loading { get; }
    SceneObject Add { get; }
    SceneObject AddIcon { get; }
    SceneObject DefaultPosIcon { get; }
    SceneObject PhotoFrameMask { get; }
    /// <summary>
    /// Its children are looked up by name, and in the chosen one "Mask/Photo".
    /// </summary>
    SceneObject PosterMask { get; }
    SceneObject NewTag { get; }
    SceneObject UnSupport { get; }
    SceneObject TxtCountRoot { get; }
    SceneObject ObjSellingPrice { get; }
    SceneObject ObjSellingDiscountPrice { get; }
    SceneObject ObjCurSelCount { get; }
    SceneObject TagIcon { get; }
    SceneObject TagIconText { get; }
    SceneObject TagIconNormalTextContainer { get; }
    SceneObject UnCheckTip { get; }
    SceneObject ActivityTip { get; }
    /// <summary>
    /// A CanvasGroup, since SetLoading controls its alpha.
    /// </summary>
    CanvasGroup LoadingRoot { get; }
    EndingTips EndingTips { get; }
}

namespace APP
{
    partial class EditScrollItemRef : IAssetCellRef;
    partial class PSLoopScrollItemRef : IAssetCellRef;
    partial class RoomToyLoopScrollItemRef : IAssetCellRef;
}
