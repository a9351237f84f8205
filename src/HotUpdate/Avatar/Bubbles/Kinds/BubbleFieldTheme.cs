/*
 * Hands a post's content data to a BubbleFieldThemeMono that Init adds to the prefab.
 */
using System.Numerics;

namespace App.Modules.Common.Player.Bubble;

public class BubbleFieldTheme : BaseBubble
{
    BubbleFieldThemeMono view;

    protected override void Init()
    {
        m_Offset = Vector3.Zero;
        Make(BubbleConfig.FieldThemePath);
        view = m_GameObjet.Add<BubbleFieldThemeMono>();
        view.Init(null);
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        // The base version isn't called, so the data is stored here; contentProvider must not be
        // null.
        m_Data = bubbleInfo;
        view.UpdateContent(bubbleInfo.contentProvider.GetContentData());
    }
}
