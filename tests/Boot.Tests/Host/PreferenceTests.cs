/*
 * Checks the preference store, which keeps values in one JSON file in the persistent folder, and
 * the server environment that is read from it. The tests work through the static SharePreference
 * and look at or replace the file directly to see what is really stored.
 */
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
        // A boolean shares its place with the integers, true being 1. A stored 2 is therefore not
        // true, and since the key exists the default of true is not used either.
        Assert.Equal(1, SharePreference.GetInt("b"));
        SharePreference.SaveInt("b", 2);
        Assert.False(SharePreference.GetBoolean("b", true));
        Assert.Equal((-5, 7), (SharePreference.GetLong("l"), SharePreference.GetLong("none", 7)));
        Assert.Equal("-5", SharePreference.GetString("l"));
        SharePreference.SaveString("f", "now a text");
        // Saving a text under f removed the float, so the read falls back to 0.
        Assert.Equal(0, SharePreference.GetFloat("f"));

        // Another run with the same folder.
        string saved = File.ReadAllText(File_), other = Path.Combine(Folder, "other");
        Directory.CreateDirectory(other);
        File.WriteAllText(Path.Combine(other, "preferences.json"), saved);
        // The file was read without any flush call. Beginning with a different folder makes the
        // values come from the copied file.
        Runtime.Begin(Runtime.PackagedFolder, other, Runtime.TemporaryFolder);
        Assert.Equal((2, "now a text"), (SharePreference.GetInt("b"), SharePreference.GetString("f")));
        SharePreference.DeleteAll();
        Assert.False(SharePreference.HasKey("b"));
    }

    /// <summary>
    /// In the fifth row the number too large for an int, the null text and the cut-off entry are
    /// dropped, while i and other survive.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{ torn")]
    [InlineData("\0\0\0\0")]
    [InlineData("""{"Ints":{"i":5,"large":99999999999},"Texts":{"k":null,"other":"kept","torn":"ha""", 5, "kept")]
    [InlineData("""{"Ints":{"i":5},"Floats":[],"Texts":{"other":"kept"}}""", 5, "kept")]
    public void Of_a_damaged_file_counts_what_can_be_read(string file, int i = 0, string other = "")
    {
        File.WriteAllText(File_, file);
        Assert.Equal("x", SharePreference.GetString("k", "x"));
        Assert.Equal((i, other), (SharePreference.GetInt("i"), SharePreference.GetString("other")));
        SharePreference.SaveString("k", "y");
        Assert.Equal("y", SharePreference.GetString("k"));
        // The damaged content is set aside unchanged before saving replaces it. For the empty file
        // both branches give an empty text, so no copy is demanded there.
        Assert.Equal(file, File.Exists(File_ + ".unreadable") ? File.ReadAllText(File_ + ".unreadable") : "");
        Assert.Single(Errors);
    }

    /// <summary>
    /// Names are matched with their case, so QA falls back to 0 although qa gives 2.
    /// </summary>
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
