/*
 * Checks that ShowOffDetailView turns a creation time, given as text, into a date and an hour, and
 * clears the date when there is no post.
 */
namespace HotUpdate.Tests;

public class QuickPostTests : WidgetTest
{
    /// <summary>
    /// The number is milliseconds since 1970, 14 November 22:13:20 in UTC; text that is no number
    /// gives two empty labels.
    /// </summary>
    [Theory]
    [InlineData("1700000000000", "11/14", "22:13"), InlineData("soon", "", "")]
    public void A_post_says_when_it_was_made(string time, string date, string hour)
    {
        var view = new SceneObject("view").Add<ShowOffDetailView>();
        (view.TextDate, view.TextTime, view.Camera) = (Text("date"), Text("time"), new SceneObject("camera").Add<Camera>());
        Frame();
        view.SetShowOffView(new() { create_time = time });
        Assert.Equal((date, hour), (view.TextDate.Text, view.TextTime.Text));
        view.SetShowOffView(null);
        Assert.Equal("", view.TextDate.Text);
    }

    static WorldLabel Text(string name) => new SceneObject(name, null, ui: true).Add<WorldLabel>();
}
