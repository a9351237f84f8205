using System.Numerics;
using HotUpdate.FrameWork;

public enum DemoAvatarType { Type1, Type2, Type3, Type4, Type5, Type6, Type7, Type8, Type9, Type10 }

public static class DemoUtility
{
    /// <summary>Somebody to look at, in one of the sample outfits.</summary>
    public static ET_Avatar CreateDemoAvatar(LogicWorld world, DemoAvatarType type) =>
        world.CreateAvatar<ET_Avatar>(Json.Read<Data_Dress>(TestAvatarData.avatarDataArray[(int)type]).ToDTDressUp(), Vector3.Zero);
}
