/*
 * Carries a uid together with an animation type; both fields stay writable after construction.
 */
namespace KivoroFramework.Common.Animations;

public enum AvatarAnimationType { Normal, Map, AR, Publish, Snapshot, Placeholder, Square }

public class AvatarAnimationParams(string uid, AvatarAnimationType type)
{
    public string uid = uid;
    public AvatarAnimationType type = type;
}
