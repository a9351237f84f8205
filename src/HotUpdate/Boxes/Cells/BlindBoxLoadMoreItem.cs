/*
 * Shows a spinner or an end note at the foot of the album list. SetVisible folds the row to zero
 * height or opens it, while the two Display methods choose what it contains. The spin is kept in
 * animLoadingTween and stopped whenever nobody would see it.
 */
namespace KivoroFramework;

/// <summary>Below the last series: more is coming, or that was all.</summary>
public class BlindBoxLoadMoreItem : Behaviour
{
    const float Height = 80, BonusHeight = 118;

    [Authored] SceneObject m_GoLoadMoreUI, m_GoLastOneUI;
    [Authored] Image m_ImgLoading;

    Tween animLoadingTween;

    public void SetVisible(bool isVisible, ulong categoryId)
    {
        if (!isVisible)
            KillAnimLoadingTween();
        // The list keeps it active: without height nobody sees it.
        ((RectTransform)Transform).SetSize(1, !isVisible ? 0 : categoryId == BlindBoxConst.CATEGORY_BONUS ? BonusHeight : Height);
    }

    public void DisplayLoadMoreUI(bool isShown)
    {
        m_GoLoadMoreUI.SetActive(isShown);
        // A non-null tween means that it's already spinning, so repeated calls don't stack a
        // second one. KillAnimLoadingTween therefore sets it back to null.
        if (!isShown)
            KillAnimLoadingTween();
        else if (animLoadingTween == null)
            animLoadingTween = m_ImgLoading.Transform.Spin();
    }

    public void DisplayLastOneUI(bool isShown) => m_GoLastOneUI.SetActive(isShown);

    public void KillAnimLoadingTween()
    {
        animLoadingTween?.Kill();
        animLoadingTween = null;
    }

    void OnDestroy() => KillAnimLoadingTween();
}
