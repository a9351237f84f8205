/*
 * Lights a dressed avatar with a scene light prefab and checks lights, shadows, saved settings and
 * templates at different quality levels. The constructor replaces the base scene's sun with the
 * prefab, and Scene reads the references from it. SetQuality switches the level and runs a frame;
 * Portrait then takes the picture that the tests compare. Quality, shader globals, the sun and the
 * active scene are shared by the whole engine, so the order of steps within a test matters.
 */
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
        // The lights follow a new level on the next frame, so reading them without this one would
        // show the old level.
        Frame();
    }

    Texture2D Portrait(string name)
    {
        var picture = Picture(new(0, 1.75f, 0), 4, 180, 300, 300);
        Save(picture, name);
        return picture;
    }

    /// <summary>
    /// Averages the sum of the three low bytes of a pixel, so the result runs from 0 to 765. The
    /// top byte is left out.
    /// </summary>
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
        // A detour through level 1 and back must give the same pixels as before, which shows that
        // nothing of the other level stays behind.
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
        // The shadow darkens the portrait, so without it the average must rise by more than .5 on
        // the scale of 765.
        Assert.True(Brightness(Portrait("unshaded")) > Brightness(shaded) + .5);
        Assert.Equal(default, ShaderGlobals.GetMatrix("_CustomShadowMaticesView"));
    }

    [Fact]
    public void A_scene_written_down_looks_the_same_when_it_is_put_back()
    {
        SetQuality(3);
        var group = new DotTimeEffectConfig();
        // Gives the group an entry for the face light. This is what switches that light on again
        // below, after quality 0 has turned it off.
        group.Data.Effect.SetLight(LightID.FaceLight, new(LightID.FaceLight, LightComponentRenderMode.NotImportant));
        group.SetReferenceComponent(Scene);
        // Intensity and ground colour are changed before saving, so they can only come back from
        // what was written down.
        Scene.Lights.MainLight.Intensity = .4f;
        RenderEnvironment.Current.AmbientGround = new(.1f, .2f, .3f);
        PostVolume told = null;
        group.SaveOnEditMode((volume, _) => told = volume);
        Assert.Equal(Scene.GlobalVolume, told);

        SetQuality(0);
        Assert.False(Scene.Lights.FaceLight.SceneObject.IsActive);
        group.ApplyDataChange();
        // Intensity and face light return from the saved data, while the back light stays off
        // although the scene was saved at quality 3.
        Assert.Equal((.4f, true, false), (Scene.Lights.MainLight.Intensity, Scene.Lights.FaceLight.SceneObject.IsActive, Scene.Lights.BackLight.SceneObject.IsActive));
        Assert.Equal((AmbientMode.Trilight, new Color(.1f, .2f, .3f)), (RenderEnvironment.Current.AmbientMode, RenderEnvironment.Current.AmbientGround));
    }

    [Fact]
    public void Of_a_light_template_only_the_part_for_this_quality_is_there()
    {
        var template = new SceneObject("Noon");
        // Only B gets blue in its colour, so the colour read at the end tells which part was
        // loaded. "notes" stands for a child that is no quality level.
        foreach (string level in (string[])["c", "B", "A", "APlus", "notes"])
            new SceneObject(level, template.Transform).Add<DotLightingComponent>().LightingConfig = new() { BackgroundPlaneColor = new(1, 0, level == "B" ? 1 : 0) };
        var loader = new SceneObject("loader").Add<DotEffectLoader>();
        // A child from before the load, which loading has to clear away: the loader must end up
        // with one child.
        new SceneObject("left over", loader.Transform);
        loader.LoadType = DotEffectLoadType.LoadByLevelsPrefab;
        Assert.False(loader.TryGetBackgroundPlaneColor(out _));
        SetQuality(1);
        // Loading twice shows that the new object replaces the last one instead of joining it. Its
        // name stays "Noon", and at quality 1 only B is left inside.
        for (int i = 0; i < 2; i++)
        {
            var made = loader.LoadGameObject(DotEffectLoadType.LoadByLevelsPrefab, template);
            Assert.Equal(("Noon", 1, "B", 1), (made.Name, made.Transform.ChildCount, made.Transform.GetChild(0).Name, loader.Transform.ChildCount));
        }
        Assert.True(loader.TryGetBackgroundPlaneColor(out var color) && color == new Color(1, 0, 1));
    }

    [Fact]
    public void A_shadow_light_is_the_sun_while_its_scene_is_in_front()
    {
        var home = global::Engine.Scene.Active;
        // This local hides the field of the same name; the Scene property still reads the prefab
        // held in the field.
        var light = new SceneObject("shadow light").Add<Light>();
        var shadow = light.SceneObject.Add<ShadowLight>();
        shadow.originalMainLight = Scene.Lights.MainLight;
        shadow.enableShadowLight = true;
        Frame();
        Assert.Equal((light, 1f, new Color(1, 0, 0)), (Light.Sun, light.Intensity, light.Color));
        // The shader gets the direction towards the original main light, its forward vector
        // negated, with 0 as the fourth value.
        Assert.Equal(new Vector4(-Scene.Lights.MainLight.Transform.Forward, 0), ShaderGlobals.GetVector("_OriginalMainLightPos"));
        var (other, pictures) = (new Scene("other"), new Scene("Snapshot"));
        try
        {
            other.Activate();
            Assert.Equal(0, light.Intensity);
            home.Activate();
            Assert.Equal(1, light.Intensity);
            // With the sun cleared first, finding the light there again shows that it comes back
            // when the scene named Snapshot is in front, even though the shadow light reports
            // itself as off.
            Light.Sun = null;
            pictures.Activate();
            Assert.Equal((light, false), (Light.Sun, shadow.IsOn));
        }
        finally
        {
            // The home scene comes to the front before the other two are unloaded, so neither is
            // active when it goes.
            home.Activate();
            other.Unload();
            pictures.Unload();
        }
    }
}
