/*
 * Holds plain configuration records for chat animations, floating boats and pictures, with fields
 * and no logic.
 */
using System.Collections.Generic;

namespace Cfg;

/// <summary>An animation of a private chat.</summary>
public class ChatJsonCopy
{
    public string asset_id;
    public string property_id;
    public string statusId;
    public string animationType;
    public bool isDivide;
    public List<string> listNames;
    public string SlotId;
    /// <summary>
    /// This and the three blocks below have no initialiser, so each is null until it is set; test a
    /// block before reading it.
    /// </summary>
    public ChatEmotionalConf emotionalConf;
    public ChatPoseConf poseConf;
    public ChatPassiveConf passiveConf;
    public ChatTogetherConf togetherConf;
}

public class ChatEmotionalConf
{
    public int LoopType;
    public int Time;
}

public class ChatPoseConf
{
    public float OffsetL;
    public float OffsetR;
    public string AvatarMask;
}

public class ChatPassiveConf
{
    public int LoopType;
    public int TriggerLoop;
    public int TriggerId;
    public int TriggerWeight;
}

public class ChatTogetherConf
{
    public string AvatarMaskActive;
}

public class CfgBasic
{
    public string typeID;
    public string basicAssets;
}

/// <summary>
/// Declares its own asset_id and property_id, which code that holds it as a CfgBasic can't reach
/// without a cast.
/// </summary>
public class FloatingBoat : CfgBasic
{
    public string asset_id;
    public string property_id;
    public int boatType;
}

public class IMPicture : CfgBasic
{
    public string asset_id;
    public string property_id;
    public bool hasShadow;
}
