/*
 * Checks how a device gets its level from hardware facts or a list of models, and how presets and
 * resolution requests reach the drawing settings. The rating is saved under a preference key, and
 * later calls read that instead of rating again. A model list can still replace a saved level.
 */
using App.Data.Models;
using Script.Benchmark;

namespace HotUpdate.Tests.Performance;

public class DeviceRatingTests : FeatureTest
{
    /// <summary>
    /// An Intel GPU or 3000 of memory means Low even at clock 3500. Bounds rise with memory: clock
    /// 3000 is High at 5632, while 2900 is still Medium at 7700. More is not always better, as 4400
    /// with 8 cores gives Medium where 3200 gives High. With clock 0 the cores decide, and with
    /// memory 0 the clock does.
    /// </summary>
    [Theory]
    [InlineData(16384, 8, 3500, DeviceFacts.Intel, DeviceLevel.Low)]
    [InlineData(3000, 8, 3500, 0, DeviceLevel.Low)]
    [InlineData(5632, 8, 2400, 0, DeviceLevel.Low)]
    [InlineData(5632, 8, 2800, 0, DeviceLevel.Medium)]
    [InlineData(5632, 8, 3000, 0, DeviceLevel.High)]
    [InlineData(7700, 8, 1900, 0, DeviceLevel.Low)]
    [InlineData(7700, 8, 2900, 0, DeviceLevel.Medium)]
    [InlineData(7700, 8, 3200, 0, DeviceLevel.High)]
    [InlineData(7700, 12, 3300, 0, DeviceLevel.Super)]
    [InlineData(7700, 8, 4400, 0, DeviceLevel.Medium)]
    [InlineData(6144, 8, 0, 0, DeviceLevel.Medium)]
    [InlineData(6144, 4, 0, 0, DeviceLevel.Low)]
    [InlineData(0, 8, 2800, 0, DeviceLevel.Medium)]
    [InlineData(0, 8, 3000, 0, DeviceLevel.High)]
    public void A_device_is_rated_once(int memory, int cores, int clock, int vendor, DeviceLevel level)
    {
        DeviceFacts.Current = new() { Memory = memory, Cores = cores, Clock = clock, GraphicsVendor = vendor };
        Assert.Equal(level, DynamicPerformanceUtility.GetCurrentDeviceLevel());
        // Empty facts would rate differently, so an equal level here shows that the saved one is
        // used.
        DeviceFacts.Current = new();
        Assert.Equal(level, DynamicPerformanceUtility.GetCurrentDeviceLevel());
        Assert.Equal((int)level, SharePreference.GetInt("key_performance_device_level"));
    }

    [Fact]
    public void A_list_of_models_can_fix_a_device_s_level()
    {
        DeviceFacts.Current = new() { Model = "Maker Model 5" };
        Assert.Equal(DeviceLevel.Low, DynamicPerformanceUtility.GetCurrentDeviceLevel());
        // An entry fits when its name is part of the device's: "Model 5" is found in "Maker Model
        // 5", "Model 4" is not. It replaces the Low saved by the call before, and the user's
        // default level follows.
        DynamicPerformanceUtility.SetDefaultDeviceLevelJson("""[{"Model":"Model 4","Level":"Super"},{"Model":"Model 5","Level":"High"}]""");
        Assert.Equal(DeviceLevel.High, DynamicPerformanceUtility.GetCurrentDeviceLevel());
        Assert.Equal(UserSettingQualityLevel.High, DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel());
        // One that nobody can read changes nothing, and stops nothing.
        DynamicPerformanceUtility.SetDefaultDeviceLevelJson("""[{"Model":"Model 5","Level":"Su""");
        Assert.Equal(DeviceLevel.High, DynamicPerformanceUtility.GetCurrentDeviceLevel());
    }

    [Fact]
    public void A_preset_draws_as_it_says_where_that_makes_sense()
    {
        // Drawing is shared by all tests, so its values are put back in the finally block.
        var (scale, shadow) = (Drawing.RenderScale, Drawing.ShadowSize);
        try
        {
            // The second preset is out of range on purpose. Its scale of 9 and shadow size of 3
            // must leave no trace, and the empty list must change nothing, so .5 and 512 remain.
            DynamicQualitySettings[] presets = [new() { renderScale = .5f, shadowResolution = 512 }, new() { renderScale = 9, shadowResolution = 3 }];
            QualitySettingChanger.ModifyRenderPipelineLevel(2, presets);
            QualitySettingChanger.ModifyRenderPipelineLevel(1, presets);
            QualitySettingChanger.ModifyRenderPipelineLevel(1, []);
            Assert.Equal((.5f, 512), (Drawing.RenderScale, Drawing.ShadowSize));

            Screen.Resize(540, 1170);
            // The request halves only the height, yet the result is 270x585: both sides shrink by
            // .5, which keeps the proportions.
            ScreenResolutionChanger.Request(540, 585, 0);
            ScreenResolutionChanger.ChangeScreenResolution();
            Assert.Equal("540x1170;;270x585", ScreenResolutionChanger.ResolutionString);
            // Without a new request this call changes nothing, and neither does a negative factor.
            // A factor above 1 is cut to 1.
            ScreenResolutionChanger.ChangeScreenResolution();
            ScreenResolutionChanger.ChangeScreenResolutionByFactor(-1);
            Assert.Equal(.5f, Drawing.RenderScale);
            ScreenResolutionChanger.ChangeScreenResolutionByFactor(1.4f);
            Assert.Equal(1, Drawing.RenderScale);
        }
        finally
        {
            (Drawing.RenderScale, Drawing.ShadowSize) = (scale, shadow);
        }
    }
}
