/*
 * Ties each node type of the flow to its node class and a config that says how it starts and
 * whether it joins the stack. The constructor takes the module and registers the nodes; Start then
 * pushes the first one. Nodes get back to the module through the manager's BlindBoxMdu. The
 * configs come from two bases, one for screens that stay out of the stack and one for those that
 * join it.
 */
using static BlindBoxBusinessNodeType;

/// <summary>The screens of the surprise boxes, and which of them stay below others.</summary>
public class BlindBoxBusinessNodeManager : BusinessNodeManager<BlindBoxBusinessNodeType>
{
    public BlindBoxMdu BlindBoxMdu;

    public BlindBoxBusinessNodeManager(BlindBoxMdu mdu)
    {
        // Nodes read the module through this field, so it has to be there before one of them is
        // created.
        BlindBoxMdu = mdu;
        RegisterNode<BlindBoxInitNode>(BlindBoxBusinessNodeType.BlindBoxInitNode, new BlindBoxInitNodeConfig());
        RegisterNode<BlindBoxLoadingNode>(BlindBoxBusinessNodeType.BlindBoxLoadingNode, new BlindBoxLoadingNodeConfig());
        RegisterNode<BlindBoxNewUserNode>(BlindBoxBusinessNodeType.BlindBoxNewUserNode, new BlindBoxNewUserNodeConfig());
        RegisterNode<BlindBoxMainNode>(BlindBoxBusinessNodeType.BlindBoxMainNode, new BlindBoxMainNodeConfig());
        RegisterNode<BlindBoxLotteryNode>(BlindBoxBusinessNodeType.BlindBoxLotteryNode, new BlindBoxLotteryNodeConfig());
        RegisterNode<BlindBoxNewUserTipNode>(BlindBoxBusinessNodeType.BlindBoxNewUserTipNode, new BlindBoxNewUserTipNodeConfig());
        RegisterNode<BlindBoxRewardsNode>(BlindBoxBusinessNodeType.BlindBoxRewardsNode, new BlindBoxRewardsNodeConfig());
        RegisterNode<BlindBoxPreviewNode>(BlindBoxBusinessNodeType.BlindBoxPreviewNode, new BlindBoxPreviewNodeConfig());
        RegisterNode<BlindBoxCollectionGalleryNode>(BlindBoxBusinessNodeType.BlindBoxCollectionGalleryNode, new BlindBoxCollectionGalleryNodeConfig());
        RegisterNode<BlindBoxEasterEggNode>(BlindBoxBusinessNodeType.BlindBoxEasterEggNode, new BlindBoxEasterEggNodeConfig());
    }

    /// <summary>
    /// The init node pushes the loading node from its own OnCreate, so this one call leads on to
    /// loading.
    /// </summary>
    public void Start() => Push(BlindBoxBusinessNodeType.BlindBoxInitNode, null);
}

/// <summary>Gone as soon as another screen comes.</summary>
public abstract class BlindBoxPassingConfig : IBusinessNodeConfig
{
    public virtual NodeStartupMode StartupMode => NodeStartupMode.Standard;
    public virtual bool JoinStack => false;
}

/// <summary>
/// Differs from its base only in JoinStack: the node is kept in the stack when another is pushed
/// over it.
/// </summary>
public abstract class BlindBoxStayingConfig : BlindBoxPassingConfig
{
    public override bool JoinStack => true;
}

public class BlindBoxInitNodeConfig : BlindBoxPassingConfig;

public class BlindBoxLoadingNodeConfig : BlindBoxPassingConfig;

public class BlindBoxNewUserNodeConfig : BlindBoxPassingConfig;

/// <summary>
/// The loading node and the bonus screen's way back both push the main node, and it is registered
/// as a single instance.
/// </summary>
public class BlindBoxMainNodeConfig : BlindBoxStayingConfig
{
    public override NodeStartupMode StartupMode => NodeStartupMode.SingleInstance;
}

public class BlindBoxLotteryNodeConfig : BlindBoxPassingConfig;

public class BlindBoxNewUserTipNodeConfig : BlindBoxPassingConfig;

public class BlindBoxRewardsNodeConfig : BlindBoxStayingConfig;

public class BlindBoxPreviewNodeConfig : BlindBoxPassingConfig;

public class BlindBoxCollectionGalleryNodeConfig : BlindBoxStayingConfig;

public class BlindBoxEasterEggNodeConfig : BlindBoxStayingConfig;
