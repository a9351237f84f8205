/*
 * Checks that the settings page saves what is chosen without losing what was there: the picture
 * quality in a key-value store on disk, and the person's name on the server. Each test makes its
 * own Hand, sets up the store or the server before pushing the page, then works the page by taps.
 */
using System.IO;
using System.Threading.Tasks;
using Host.Pages;
using Host.Shell;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

public class SettingsTests
{
    [Fact]
    public void Whoever_lets_pictures_adjust_themselves_keeps_the_level_chosen_before()
    {
        var folder = Directory.CreateTempSubdirectory("choice").FullName;
        using var kept = new Host.Bridge.KeyValueStore(folder);
        kept.SaveString("key_quality_setting", """{"quality_level":3}""");
        var told = 0;
        var hand = new Hand();
        hand.Screen.Pictures = new(kept, () => told++);
        hand.Screen.Push(new SettingsPage());
        hand.Run(1);
        hand.Tap("AutomaticQuality");
        // Compared as text, so the level must stay first and unchanged with auto_quality added
        // behind it. The callback runs once for the one tap.
        Assert.Equal(("""{"quality_level":3,"auto_quality":true}""", 1), (kept.GetString("key_quality_setting"), told));
        Directory.Delete(folder, true);
    }

    [Theory]
    [InlineData("Mo", false, "Mo")]
    [InlineData("", false, "Sunny")]
    [InlineData("Mo", true, "Sunny")]
    public void A_name_is_kept_unless_it_is_empty_or_refused(string written, bool refused, string after)
    {
        var hand = new Hand();
        var name = "Sunny";
        hand.Screen.Server = (path, parameters) =>
        {
            if (path == "user/user/info/updateuserinfo")
            {
                // Thrown before the name is stored, so phone/account goes on giving the old one.
                if (refused) throw new Host.Server.ServerError(Host.Server.ServerError.Malformed, "no");
                // An empty name would be accepted here, so it is the phone that has to hold it
                // back.
                name = (string)parameters["nickname"];
            }
            return Task.FromResult<JToken>(path == "phone/account" ? new JObject { ["userid"] = "1", ["nickname"] = name } : new JArray());
        };
        hand.Screen.Greet();
        hand.Run(0.1);
        hand.Screen.Push(new SettingsPage());
        hand.Run(1);
        hand.Tap("MyName");
        var field = Assert.IsType<TextField>(hand.Screen.Display.Focus);
        field.Text = written;
        // Going back ends the writing, and only then is the name kept or put back.
        hand.Screen.Back();
        hand.Run(0.5);
        Assert.Equal(after, field.Text);
        // The field and the signed-in person must agree, also after a refusal.
        Assert.Equal(after, hand.Screen.Me.Name);
    }
}
