using System.IO;
using Engine;
using Xunit;

namespace Boot.Tests.Host;

public class PreferenceTests : FreshStart
{
    string File_ => Path.Combine(Runtime.PersistentFolder, "preferences.json");

    [Fact]
    public void Values_have_one_type_and_are_on_disk_at_once()
    {
        SharePreference.SaveBoolean("b", true);
        SharePreference.SaveLong("l", -5);
        SharePreference.SaveFloat("f", 1.5f);
        Assert.Equal(1, SharePreference.GetInt("b"));
        SharePreference.SaveInt("b", 2);
        Assert.False(SharePreference.GetBoolean("b", true));
        Assert.Equal((-5, 7), (SharePreference.GetLong("l"), SharePreference.GetLong("none", 7)));
        Assert.Equal("-5", SharePreference.GetString("l"));
        SharePreference.SaveString("f", "now a text");
        Assert.Equal(0, SharePreference.GetFloat("f"));

        // Another run with the same folder.
        string saved = File.ReadAllText(File_), other = Path.Combine(Folder, "other");
        Directory.CreateDirectory(other);
        File.WriteAllText(Path.Combine(other, "preferences.json"), saved);
        Runtime.Begin(Runtime.PackagedFolder, other, Runtime.TemporaryFolder);
        Assert.Equal((2, "now a text"), (SharePreference.GetInt("b"), SharePreference.GetString("f")));
        SharePreference.DeleteAll();
        Assert.False(SharePreference.HasKey("b"));
    }

    [Fact]
    public void An_unreadable_file_is_put_aside()
    {
        File.WriteAllText(File_, "{ torn");
        Assert.Equal("x", SharePreference.GetString("k", "x"));
        SharePreference.SaveString("k", "y");
        Assert.Equal("y", SharePreference.GetString("k"));
        Assert.True(File.Exists(File_ + ".unreadable"));
        Assert.Single(Errors);
    }

    [Theory]
    [InlineData("prod", 0)]
    [InlineData("pre", 1)]
    [InlineData("qa", 2)]
    [InlineData("test", 2)]
    [InlineData("dev", 3)]
    [InlineData("QA", 0)]
    public void The_environment_follows_its_preference(string name, int environment)
    {
        SharePreference.SaveString("serverEnv", name);
        Assert.Equal(environment, (int)APIEnvironmentUtility.GetAPIEnvironment());
    }
}
