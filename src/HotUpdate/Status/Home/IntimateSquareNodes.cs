/*
 * Registers the nodes of this square and decides which screen comes first. Start pushes the init
 * node, which reads the entry parameters, prepares ground and camera, and pushes the home page
 * node for EnterModel 0 or the wait node for 1. The wait node makes sure there is data and then
 * puts the focus screen on top of itself. The parameters stay in the model, where later nodes read
 * them, and the post travels in the intent.
 */
using System.Collections.Generic;
using static KivoroFramework.NodeStartupMode;
using Node = SquareBusinessNodeType;

/// <summary>The user, alone or with their partner.</summary>
public class IntimateSquareBusinessNodeManager : SquareBaseBusinessNodeManager
{
    public IntimateSquareBusinessNodeManager(SquareMdu mdu) : base(mdu)
    {
        RegisterNode<IntimateSquareInitNode>(Node.IntimateSquareInitNode, new IntimateSquareInitNodeConfig());
        RegisterNode<IntimateSquareHomePageNode>(Node.IntimateSquareHomePageNode, new IntimateSquareHomePageNodeConfig());
        RegisterNode<IntimateSquareWaitInputNode>(Node.IntimateSquareWaitInputNode, new IntimateSquareWaitInputNodeConfig());
        RegisterNode<IntimateSquareQuitNode>(Node.IntimateSquareQuitNode, new IntimateSquareQuitNodeConfig());
        RegisterNode<IntimateSquareFocusNode>(Node.IntimateSquareFocusNode, new IntimateUserFocusNodeConfig());
    }

    public override void Start() => Push(Node.IntimateSquareInitNode, null);
}

public class IntimateSquareInitNodeConfig() : SquareNodeConfig(Standard, false);
public class IntimateSquareHomePageNodeConfig() : SquareNodeConfig(SingleInstance, true);
public class IntimateSquareWaitInputNodeConfig() : SquareNodeConfig(SingleInstance, true);
public class IntimateSquareQuitNodeConfig() : SquareNodeConfig(Standard, false);
public class IntimateUserFocusNodeConfig() : SquareNodeConfig(SingleTop, false);

/// <summary>Goes on to how the square was entered.</summary>
public class IntimateSquareInitNode : SquareBusinessNode
{
    public override Node NodeType => Node.IntimateSquareInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        var model = SquareMdu.Model;
        // Missing data gives an object with default values, so the lines below and the later nodes
        // can rely on one being there.
        model.EnterIntimateSquareParams = model.SquareDataCenter?.ToObject<EnterIntimateSquareParams>() ?? new();
        SquareMdu.ControllerGroup.SquareCameraCtrl.Enabled = false;
        // Only a host that names a Space has its own landscape; otherwise floor, meadow and sky
        // stay.
        if (model.EnterIntimateSquareParams.Space != null)
            ClearGround();
        ToNextNode(model.EnterIntimateSquareParams);
    }

    /// <summary>The phone app has a landscape of its own behind the avatar, bright also at night. Of the time of day a touch of its light stays.</summary>
    void ClearGround()
    {
        const float Brighter = .72f;
        // An alpha of 0 lets the phone app's landscape show through wherever nothing is drawn.
        SquareMdu.Camera.Background = new(0, 0, 0, 0);
        var place = SquareMdu.Root.Transform.Find("MapSquareEnv");
        foreach (var ground in place.Find("Floor").SceneObject.GetAllInChildren<MeshRenderer>(true))
            ground.Enabled = false;
        place.Find("Meadow").SceneObject.SetActive(false);
        place.Find("Sun").Get<Light>().CastsShadow = false;
        // The floor's renderers are off, but the light components beneath it are still adjusted,
        // as they carry the colours of the time of day.
        foreach (var light in place.Find("Floor").SceneObject.GetAllInChildren<SquareDaylight>(true))
        {
            (light.sunColor, light.above, light.around, light.below) = (Lit(light.sunColor), Lit(light.above), Lit(light.around), Lit(light.below));
            (light.sunIntensity, light.ambientIntensity, light.shadowStrength) = (1, .62f, 0);
        }

        // Goes 72 percent of the way to white: a channel of .5 becomes .5 + .5 * .72 = .86, and
        // black becomes .72.
        static Color Lit(Color color) => Color.Lerp(color, Color.White, Brighter);
    }

    /// <summary>
    /// EnterModel picks the first screen, and the camera is placed before the push so that the new
    /// node starts from a fitting view. A value other than 0 or 1 pushes nothing.
    /// </summary>
    void ToNextNode(EnterIntimateSquareParams entered)
    {
        YLog.DevChannel1("EnterModel:" + entered.EnterModel);
        var intent = new BusinessNodeIntent();
        // May be null; the wait node then loads the data itself.
        intent.PutExtra(IntimateSquareIntent.StatePostInfo, entered.StatePostInfo);
        if (entered.EnterModel == 1)
        {
            SetDefaultCameraParams(FromType.IntimateFocus);
            intent.PutExtra(IntimateSquareIntent.EnterModel, 1);
            Push(Node.IntimateSquareWaitInputNode, intent);
        }
        else if (entered.EnterModel == 0)
        {
            SetDefaultCameraParams(FromType.IntimateHomePage);
            Push(Node.IntimateSquareHomePageNode, intent);
        }
    }

    void SetDefaultCameraParams(FromType fromType)
    {
        if (SquareMdu.Camera is not { } camera)
            return;
        var config = StatePostConfigHelper.CreateIntimateSquareDefaultCamera(fromType);
        (camera.Transform.Position, camera.Transform.Rotation, camera.OrthographicSize) =
            (config.CameraPosition, Angles.ToRotation(config.CameraRotation), config.CameraSize);
        // Follows the new camera values, the same order as in MoveCamera of the stage nodes.
        SquareMdu.ControllerGroup.SquareGroundCtrl.UpdateFloorSize();
    }
}

public static class IntimateSquareIntent
{
    public const string StatePostInfo = "StatePostInfo", EnterModel = "EnterModel";
}

/// <summary>Below the whole window when that was entered first.</summary>
public class IntimateSquareWaitInputNode : SquareBusinessNode
{
    /// <summary>
    /// Stays -1 when the intent brings no whole number, and a finished load then does not open the
    /// focus screen.
    /// </summary>
    int _EnterModel = -1;

    public override Node NodeType => Node.IntimateSquareWaitInputNode;

    public SquareDataCtr SquareDataCtrl => SquareMdu.ControllerGroup.SquareDataCtr;

    public override void OnCreate()
    {
        base.OnCreate();
        _EnterModel = Intent?.GetValueOrDefault(IntimateSquareIntent.EnterModel) as int? ?? _EnterModel;
        Life.Hear(MsgType.IntimateSquareDataLoadedSuccess, OnIntimateSquareDataLoadedSuccess);
        // A post that came along saves the load. It must be in the dictionary and the cache before
        // the items are created and the focus screen opens, as that screen reads the cache. A
        // record already cached is kept.
        if (Intent?.GetValueOrDefault(IntimateSquareIntent.StatePostInfo) is SquareStatePostInfo post)
        {
            SquareMdu.Model.AddToSquareItemsDataDic(post);
            SquareMdu.Model.CachedStatePostInfo ??= post;
            SquareDataCtrl.CreateSquareItems();
            GotoFocusNode();
        }
        else
            SquareDataCtrl.LoadIntimateSquareData();
    }

    void GotoFocusNode()
    {
        // The success message can also come from a later reload; while this node is inactive it
        // must not push the focus screen again.
        if (IsNodeActive())
            Push(Node.IntimateSquareFocusNode, null);
    }

    void OnIntimateSquareDataLoadedSuccess()
    {
        // Only the entry straight into the whole window goes on from here.
        if (_EnterModel == 1)
            GotoFocusNode();
    }
}

/// <summary>Leaves the page.</summary>
public class IntimateSquareQuitNode : MapSquareQuitNode
{
    public override Node NodeType => Node.IntimateSquareQuitNode;
}
