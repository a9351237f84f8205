/// <summary>Makes the record with which a loaded animation goes to the action queue.</summary>
public class ChatAnimParserMgr : Singleton<ChatAnimParserMgr>
{
    public readonly ChatAnimParserEmotion ParserEmotion = new();
    public readonly ChatAnimParserPose ParserPosture = new();
    public readonly ChatAnimParserTogether ParserTogether = new();
    public readonly ChatAnimParserHurry ParserHurry = new();
    public readonly ChatAnimParserPassive ParserPassive = new();

    /// <summary>
    /// Gives the one parser here that overrides Parser; the other four inherit the base's null.
    /// </summary>
    public ChatAnimParserBase GetPaser() => ParserPosture;
}

public abstract class ChatAnimParserBase
{
    /// <summary>
    /// Null means that no record is made, which is what a subclass without an override returns.
    /// </summary>
    public virtual ChatAnimProp Parser(string assetId, AnimationConf conf, SceneObject go, ET_Furniture togetherFurniture) => null;
}

public class ChatAnimParserPose : ChatAnimParserBase
{
    /// <summary>
    /// AssetConf is looked up by assetId, not taken from conf. The object and the furniture are
    /// passed on as they come, null included, so a load onto an avatar leaves TogetherFurniture
    /// null.
    /// </summary>
    public override ChatAnimProp Parser(string assetId, AnimationConf conf, SceneObject go, ET_Furniture togetherFurniture) =>
        new() { AnimGo = go, AssetConf = ChatAnimHelper.GetAssetConf(assetId), AssetId = assetId, TogetherFurniture = togetherFurniture };
}

public class ChatAnimParserEmotion : ChatAnimParserBase;

public class ChatAnimParserTogether : ChatAnimParserBase;

public class ChatAnimParserHurry : ChatAnimParserBase;

public class ChatAnimParserPassive : ChatAnimParserBase;
