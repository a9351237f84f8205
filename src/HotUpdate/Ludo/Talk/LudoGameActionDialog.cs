using System;
using App.Data.Models;
using Extension;

/// <summary>What one's avatar can do for everybody.</summary>
public class LudoGameActionDialog : Behaviour
{
    const float Opening = .25f;

    public RectTransform Content;
    public SceneObject Item;

    public void InitData(CommonAnimAssetListMsg actions, Action<string, string> chosen)
    {
        foreach (var action in actions.list ?? [])
        {
            if (action.GetAssetIdByIndex(0) is not { Length: > 0 } asset)
                continue;
            var cell = EngineObject.Instantiate(Item);
            cell.Name = "Do_" + asset;
            cell.Transform.SetParent(Content, false);
            cell.SetActive(true);
            _ = cell.Transform.GetChild(0).Get<Image>().LoadImageFromUrlAsync(actions.cdnDomain + action.thumbPath);
            cell.Get<Button>().OnClick.Add(() => chosen(asset, GameUtility.GetAssetConfArtFirstNodeId(asset)));
        }
    }

    public void MoveActionDialog(bool isInScreen)
    {
        Transform.KillTweens();
        SceneObject.SetActive(isInScreen);
        if (!isInScreen)
            return;
        Transform.LocalScale = new(.3f);
        Transform.TweenScale(1, Opening).SetEase(Ease.OutBack);
    }
}
