/*
 * Lists actions as cells and grows or shrinks the dialog that holds them. InitData replaces the
 * cells, and each ActionItemMono passes its action to the given callback on a click.
 * MoveActionDialog works apart from that; IsInScreen tells what was last asked for, even while the
 * closing tween still runs.
 */
using System;
using App.Data.Models;
using Extension;

/// <summary>What one's avatar can do for everybody.</summary>
public class LudoGameActionDialog : Behaviour
{
    const float openDuration = .5f, closeDuration = .2f;

    public RectTransform Content;
    public SceneObject Item;

    public bool IsInScreen { get; private set; }

    public void InitData(CommonAnimAssetListMsg actions, Action<CommonAnimAssetItemInfo> chosen)
    {
        // Runs backwards because each removal would shift the children behind it, and stops before
        // child 0, which stays.
        for (int i = Content.ChildCount - 1; i > 0; i--)
            EngineObject.DestroyNow(Content.GetChild(i).SceneObject);
        // A missing list counts as empty.
        foreach (var action in actions.list ?? [])
        {
            var cell = EngineObject.Instantiate(Item);
            cell.Name = "Do_" + action.GetAssetIdByIndex(0);
            cell.Transform.SetParent(Content, false);
            cell.SetActive(true);
            cell.Get<ActionItemMono>().SetData(actions.cdnDomain, action, chosen);
        }
    }

    public void MoveActionDialog(bool isInScreen)
    {
        // Both must agree: a dialog that is active at the start still closes on a first call with
        // false, though IsInScreen is false already.
        if (IsInScreen == isInScreen && SceneObject.ActiveSelf == isInScreen)
            return;
        IsInScreen = isInScreen;
        // Otherwise a closing tween still under way would, on completing, switch off a dialog that
        // has just been opened again.
        Transform.KillTweens();
        if (!isInScreen)
        {
            Transform.TweenScale(.2f, closeDuration).SetEase(Ease.OutQuad).OnComplete(() => SceneObject.SetActive(false));
            return;
        }
        SceneObject.SetActive(true);
        Transform.LocalScale = new(.2f);
        Transform.TweenScale(1, openDuration).SetEase(Ease.OutBack);
    }
}

/// <summary>One of them.</summary>
public class ActionItemMono : Behaviour
{
    public Button ActionItemBtn;
    public Image Picture;

    public CommonAnimAssetItemInfo CurrentItemModel { get; private set; }

    public void SetData(string domain, CommonAnimAssetItemInfo action, Action<CommonAnimAssetItemInfo> chosen)
    {
        CurrentItemModel = action;
        // A path that starts with "http" is used whole; one such as "a.png" gets the domain put
        // before it.
        Picture.ShowFromUrl(action.thumbPath.StartsWith("http", StringComparison.Ordinal) ? action.thumbPath : domain + action.thumbPath);
        // Adds a listener at each call, so SetData belongs once to a cell; InitData makes new
        // cells instead of filling old ones again.
        ActionItemBtn.OnClick.Add(() => chosen(CurrentItemModel));
    }
}
