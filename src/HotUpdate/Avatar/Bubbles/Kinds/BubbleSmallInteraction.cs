/*
 * Shows an icon for the type of a post. The icon is loaded asynchronously at each update, and the
 * folded state is passed to the view only once it has arrived.
 */
namespace App.Modules.Common.Player.Bubble;

/// <summary>A small sign that tells what kind of post there is.</summary>
public class BubbleSmallInteraction : BaseBubble
{
    const string Icons = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_common_sprites/Bubble/bubble_icon_";

    BubbleSmallInteractionMono view;
    Image icon;

    protected override void Init()
    {
        Make(BubbleConfig.SmallInteractionPath);
        view = m_GameObjet.GetOrAdd<BubbleSmallInteractionMono>();
        icon = m_Transform.FindDeep("Icon").SceneObject.Get<Image>();
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        base.UpdateContent(bubbleInfo);
        // No icon is loaded for this type, and the view isn't told the folded state.
        if (bubbleInfo.Type == PostDataType.MultiPhoto)
            return;
        var type = bubbleInfo.Type;
        // A Photo post, for instance, loads bubble_icon_Photo.png.
        var handle = ResourcesMgr.LoadAssetAsyncByHandle<Sprite>($"{Icons}{type}.png");
        m_GameObjet.GetOrAdd<AssetHandlesReference>().Add(handle);
        handle.Completed += _ =>
        {
            // The bubble may have gone or taken another type while loading; without this check a
            // late icon could replace the right one.
            if (view == null || m_Data.Type != type)
                return;
            icon.Sprite = handle.GetAssetObject<Sprite>();
            view.SetTheFoldedShow(IsCurFolded());
        };
    }
}
