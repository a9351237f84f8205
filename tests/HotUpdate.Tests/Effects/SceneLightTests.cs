using System.Linq;
using System.Numerics;
using HotUpdate.Tests.Avatar;
using Script.Benchmark;

namespace HotUpdate.Tests.Effects;

public class SceneLightTests : AvatarTest
{
    const string Template = "Assets/GameRes/Prefab/Scene/DressUp/sc_avatar_DressUpLight.prefab";

    readonly SceneObject light;

    DotReferencesComponent Scene => light.Get<DotReferencesComponent>();

    public SceneLightTests()
    {
        // The test's own sun.
        EngineObject.DestroyNow(SceneObject.Find("sun"));
        light = ResourcesMgr.InstantiateSync(Template);
    }

    static void SetQuality(int level)
    {
        QualitySettingChanger.ModifyQualitySettings(level);
        Frame();
    }

    Texture2D Portrait(string name)
    {
        var picture = Picture(new(0, 1.75f, 0), 4, 180, 300, 300);
        Save(picture, name);
        return picture;
    }

    static double Brightness(Texture2D picture) => picture.Pixels.Average(p => (p & 255) + (p >> 8 & 255) + (p >> 16 & 255));

    [Fact]
    public void Each_quality_has_its_own_light_from_the_next_frame_on()
    {
        Dressed(Looks[2]).SceneObject.Transform.Rotation = Angles.ToRotation(0, 180, 0);
        SetQuality(0);
        Assert.Equal((true, false, false), (Scene.Lights.MainLight.SceneObject.IsActive, Scene.Lights.FaceLight.SceneObject.IsActive, Scene.Lights.BackLight.SceneObject.IsActive));
        Portrait("light0");
        SetQuality(3);
        Assert.True(Scene.Lights.BackLight.SceneObject.IsActive);
        var first = Portrait("light3");
        SetQuality(1);
        Portrait("light1");
        SetQuality(3);
        Assert.Equal(first.Pixels, Portrait("light3").Pixels);
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_shadow_camera_brings_the_shadow_and_takes_it_along()
    {
        Dressed(Looks[2]).SceneObject.Transform.Rotation = Angles.ToRotation(0, 180, 0);
        SetQuality(2);
        var shaded = Portrait("shaded");
        Assert.NotEqual(default, ShaderGlobals.GetMatrix("_CustomShadowMaticesView"));
        light.GetInChildren<SetShadowsCamera>().Enabled = false;
        Assert.True(Brightness(Portrait("unshaded")) > Brightness(shaded) + .5);
        Assert.Equal(default, ShaderGlobals.GetMatrix("_CustomShadowMaticesView"));
    }
}
