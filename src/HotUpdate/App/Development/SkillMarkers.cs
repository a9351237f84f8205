/// <summary>Marks an object whose avatar is looked at.</summary>
public class DebugSkillGrapGroup : Behaviour;

/// <summary>The same, with the bones that a movement leaves out.</summary>
public class DebugSkinPlayerAnimationLayer : Behaviour
{
    public bool isShowMaskBone;
}
