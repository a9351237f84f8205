using System.Collections.Generic;
using AssetCfg;

/// <summary>A loaded animation on its way to the avatar. The controller that plays it destroys it.</summary>
public class ChatAnimProp
{
    public SceneObject AnimGo;
    public Dictionary<string, TruAnimGraph> GraphDic;
    public AssetConfArtItem AssetConf;
    public string AssetId;

    /// <summary>Carries both seats of an action for two.</summary>
    public ET_Furniture TogetherFurniture;

    PrivateChatAnimGraph _graph;

    public PrivateChatAnimGraph Graph => _graph ??= AssetConf == null ? null : new(AssetConf);

    public void Destroy()
    {
        if (AnimGo != null)
            EngineObject.Destroy(AnimGo);
        if (TogetherFurniture == null)
            return;
        if (TogetherFurniture.SceneObject != null)
            TogetherFurniture.SceneObject.SetActive(false);
        TogetherFurniture.SetDestroy(true);
    }
}
