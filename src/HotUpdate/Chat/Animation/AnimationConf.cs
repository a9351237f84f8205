using Cfg;

/// <summary>Goes with every action; empty in a private chat.</summary>
public class AnimationConf : ChatJsonCopy
{
    public AnimationConf Clone() => (AnimationConf)MemberwiseClone();
}

public class TruAnimGraph;

/// <summary>A part of the body.</summary>
public enum AniPart { All, Upper, Chest, ArmR, ArmL, Head, LockPosition }
