/*
 * Defines what each screen of the flow does when it is created, resumed, paused and destroyed.
 * Most nodes open their panels in OnResume and close them in OnPause, so these vanish while
 * another node is on top. The rewards and gallery nodes work from OnCreate to OnDestroy instead,
 * which keeps their panels open underneath others. Some nodes also switch the map, its light or
 * the avatar preloading, and have to put that back when they go. Values handed over by a push are
 * read from Intent.
 */
using static BlindBoxMapCtrl;

public class BlindBoxInitNode : BlindBoxBaseBusinessNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // This node shows nothing itself and only hands on to loading.
        Push(BlindBoxBusinessNodeType.BlindBoxLoadingNode, null);
    }
}

/// <summary>Somebody's very first box.</summary>
public class BlindBoxNewUserNode : BlindBoxBaseBusinessNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxNewUserNode;

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.BlindBoxNewUserSelectPanel);
        ShowBindUI(UIType.BlindBoxMenuPanel);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseBindUI(UIType.BlindBoxNewUserSelectPanel);
        CloseBindUI(UIType.BlindBoxMenuPanel);
    }
}

public class BlindBoxMainNode : BlindBoxBaseBusinessNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxMainNode;

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.BlindBoxMainPanel);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseBindUI(UIType.BlindBoxMainPanel);
        // The pay panel isn't opened by this node, but it mustn't stay when the main screen goes.
        CloseBindUI(UIType.BlindBoxPayPanel);
    }
}

/// <summary>Boxes that are paid stand there to be opened.</summary>
public class BlindBoxLotteryNode : BlindBoxBaseBusinessNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxLotteryNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // Whoever pushes this node has to put an int under openBoxNum. 1 gives the map for one
        // box, any other number the one for ten.
        Ctrl.MapCtrl.SwitchMap((int)Intent["openBoxNum"] == 1 ? MapType.One : MapType.Ten);
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.BlindBoxMenuPanel);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseBindUI(UIType.BlindBoxMenuPanel);
    }
}

public class BlindBoxNewUserTipNode : BlindBoxBaseBusinessNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxNewUserTipNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // Set on creation, so it is already true when OnResume opens the panel.
        Model.isFromNewUser = true;
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.BlindBoxNewUserEndInfoPanel);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseBindUI(UIType.BlindBoxNewUserEndInfoPanel);
    }
}

public class BlindBoxRewardsNode : BlindBoxBaseBusinessNode
{
    const int EasterEgg = 3;

    /// <summary>
    /// Set by the first OnDestroy, so that a second one neither closes panels nor switches the map
    /// back to Home.
    /// </summary>
    bool isOver;

    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxRewardsNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // The push has to bring an int under openBoxType. It is passed on to the result panel, and
        // 3 also opens the easter egg on the map beforehand.
        int openBoxType = (int)Intent["openBoxType"];
        // What the panel is written around stands there first.
        if (openBoxType == EasterEgg)
            Ctrl.MapCtrl.OpenEasterEgg();
        ShowBindUI(UIType.BlindBoxResultPanel, openBoxType);
    }

    // Comes twice when the next boxes are drawn from here; the second time another scene may be shown already.
    public override void OnDestroy()
    {
        base.OnDestroy();
        if (isOver)
            return;
        isOver = true;
        CloseBindUI(UIType.BlindBoxResultPanel);
        CloseBindUI(UIType.BlindBoxPayPanel);
        // The boxes' map gives way to the home map only when the result is left for good, not when
        // it is merely covered.
        Ctrl.MapCtrl.SwitchMap(MapType.Home);
        Model.isNewUser = false;
    }
}

/// <summary>Somebody tries an outfit on.</summary>
public abstract class BlindBoxDressedNode : BlindBoxBaseBusinessNode
{
    /// <summary>
    /// The one thing that differs between the dressed nodes; it has to give the same panel in
    /// OnResume and OnPause, or the wrong one is closed.
    /// </summary>
    protected abstract UIType Panel { get; }

    public override void OnResume()
    {
        base.OnResume();
        // Preloading of avatars stops before the panel opens and is resumed in OnPause, so these
        // two calls belong together. The map light is paired in the same way.
        Ctrl.ResourceCtrl.CancelPreloadAvatar();
        ShowBindUI(Panel);
        Ctrl.MapCtrl.SetMapLightActive(false);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseBindUI(Panel);
        Ctrl.MapCtrl.SetMapLightActive(true);
        Ctrl.ResourceCtrl.Resume();
    }
}

public class BlindBoxPreviewNode : BlindBoxDressedNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxPreviewNode;

    protected override UIType Panel => UIType.BlindBoxAvatarPreviewPanel;
}

/// <summary>
/// Shares its steps with the preview but joins the stack, as its config says.
/// </summary>
public class BlindBoxEasterEggNode : BlindBoxDressedNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxEasterEggNode;

    protected override UIType Panel => UIType.BlindBoxBonusPanel;
}

/// <summary>The album stays open under what is looked at from there.</summary>
public class BlindBoxCollectionGalleryNode : BlindBoxBaseBusinessNode
{
    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxCollectionGalleryNode;

    /// <summary>
    /// Opened here and not in OnResume, so pausing the node for a preview leaves the album, its tab
    /// and its lists as they were.
    /// </summary>
    public override void OnCreate()
    {
        base.OnCreate();
        ShowBindUI(UIType.BlindBoxAlbumPanel);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        CloseBindUI(UIType.BlindBoxAlbumPanel);
    }
}
