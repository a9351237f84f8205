using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>
/// Stands in for a phone's keyboard while something is being written: emoji for the mouse, and a way to finish.
/// The keys themselves are the computer's.
/// </summary>
sealed class TypingTray : View
{
    const float Tall = 60;
    static readonly string[] faces =
    [
        "😀", "😂", "🥰", "😍", "😊", "😉", "😎", "🤗", "🤔", "😴", "😭", "😮", "😅", "🥺", "😡", "👍", "👏", "🙏", "👋", "💪", "✌️", "👀",
        "❤️", "💛", "💚", "💙", "💜", "✨", "🎉", "🎂", "🔥", "🌈", "🌸", "🐱", "🐶", "☕", "🍰", "🎮", "🎵", "🏡",
    ];

    readonly PhoneScreen screen;
    readonly Label done = new("", new TextStyle(16, 22, 500), Theme.Coral, Align.Centre) { Down = Align.Centre };
    bool up;

    public TypingTray(PhoneScreen screen)
    {
        this.screen = screen;
        Name = "TypingTray";
        KeepsFocus = true;
        Height = Tall;
        MaxWidth = InputBar.Widest;
        Down = Align.End;
        Fill = Theme.Paper;
        Shadow = Theme.Wide;
        Solid = true;
        Visible = false;
        var row = new Stack { Sideways = true, Padding = (10, 0) };
        foreach (var face in faces)
            row.Add(new View { Width = 42, Tapped = () => (Display.Focus as TextField)?.Insert(face) }
                .Add(new Label(face, new TextStyle(24, 32, 400), align: Align.Centre) { Down = Align.Centre }));
        Add(new Stack { Sideways = true }.Add(
            new Scroller(true) { Grow = 1 }.Add(row),
            new View { Name = "TypingDone", Width = 76, Tapped = () => Display.SetFocus(null) }
                .Add(done)));
    }

    /// <summary>Rises and sinks with the focus, tells the 3D part how high it is, and keeps the field in sight.</summary>
    public void Follow()
    {
        var field = Display?.Focus as TextField;
        if (field != null != up)
        {
            up = field != null;
            Visible = true;
            done.Text = Say.Of("phone_done");
            Display.Motion.Spring(this, "y", up ? Tall : Y, y => Y = y, up ? 0 : Tall + 20, 0.3f, done: () => Visible = up);
            if (up) Y = Tall;
            var high = screen.ToPixels(Tall);
            screen.Tell(up ? "NAKeyboardWillShowNotification" : "NAKeyboardWillHideNotification", new JObject { ["keybord_height"] = high });
        }
        screen.KeepInSight(field, Tall);
    }
}
