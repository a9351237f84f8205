/*
 * Checks that typed text is stored per user and per place: it outlives a restart, is hidden from
 * another user and is gone after Forget.
 */
namespace HotUpdate.Tests;

public class TypedWordsTests : JoinedTest
{
    [Fact]
    public void What_was_typed_is_back_after_a_new_start_for_whoever_typed_it_and_where()
    {
        const string typed = "Tea at five 🍵\n带上蛋糕";
        // Setting Text is enough to store it; the object itself is thrown away.
        _ = new TypedWords("notice") { Text = typed };
        Restart();
        Assert.Equal((typed, ""), (new TypedWords("notice").Text, new TypedWords("note").Text));
        DataManager.SetMe("20000001");
        Assert.Equal("", new TypedWords("notice").Text);
        DataManager.SetMe(Me);
        new TypedWords("notice").Forget();
        Assert.Equal("", new TypedWords("notice").Text);
    }
}
