/*
 * Stands in for a post that can't be shown and offers a button that opens the market through
 * GlobalNet.
 */
namespace App.Modules.Common.Player.Bubble;

/// <summary>A post that only a newer app can show.</summary>
public class BubbleUnsupported : BaseBubble
{
    Button actionButton;

    protected override void Init()
    {
        Make(BubbleConfig.UnsupportedPath);
        actionButton = m_Transform.Find("BgImage/ActionButton").SceneObject.Get<Button>();
        actionButton.OnClick.Add(OnClick);
    }

    static void OnClick() => NetManager.Instance.GlobalNet.OpenMarket();

    public override void Dispose()
    {
        // The button is null if Init never ran. RemoveAll also drops handlers added elsewhere.
        if (actionButton != null)
            actionButton.OnClick.RemoveAll();
        base.Dispose();
    }
}
