using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// The finished look: the avatar steps into the middle, and the person sees that it is saved.
public sealed partial class WardrobePage
{
    readonly Label finished = new("", Theme.Title, align: Align.Centre, lines: 1);
    readonly Label finishedLine = new("", Theme.Body, Theme.Quiet, Align.Centre, 2);
    Button done;
    View finish;

    View BuildFinish()
    {
        done = Buttons.Main(Phrase.Of("phone_done"), () => Close(), "DoneLook");
        return finish = new Stack
        {
            Name = "Finished", Down = Align.End, Visible = false, Solid = true, Springy = false, Gap = 4, Fill = Theme.Paper,
            Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (24, 22, 24, 26),
        }.Add(finished, finishedLine, new View { Height = 12 }, done, Buttons.Plain(Phrase.Of("phone_look_go_on"), Resume, "KeepDressing"));
    }

    async void Save()
    {
        save.Busy = true;
        var answer = await editor.Ask("NewSaveDress");
        save.Busy = false;
        if (answer?.Get("IsShowCompletionPage", false) != true)
        {
            // The 3D part opens the cart by itself.
            if (answer == null || !answer.ContainsKey("IsShowCompletionPage")) Screen.Toast(Phrase.Of("phone_look_changing"));
            return;
        }
        ShowFinish(true);
        var saved = await editor.Ask("SaveDressCompleted", new JObject { ["isRegister"] = false });
        if (saved is not { Count: > 0 })
        {
            Resume();
            Screen.Toast(Phrase.Of("phone_look_not_saved"));
            return;
        }
        changed = false;
        finished.Text = Phrase.Of("phone_look_good");
        finishedLine.Text = Phrase.Of("phone_look_saved");
        done.Busy = false;
        if (Screen.KeepPictures != null) await Screen.KeepPictures(saved);
        Screen.Greet();
    }

    /// <summary>What held up the save is paid.</summary>
    public void Bought()
    {
        Screen.Toast(Phrase.Of("phone_look_bought"));
        var shown = menu;
        menu = -1;
        Open(shown);
        Screen.Display.Motion.After(this, "bought", 0.3f, Save);
    }

    void ShowFinish(bool show)
    {
        finished.Text = Phrase.Of("phone_look_moment");
        finishedLine.Text = Phrase.Of("phone_look_pictures");
        done.Busy = show;
        header.Visible = !show;
        finish.Visible = true;
        Screen.Display.Layout();
        var tall = finish.Frame.Height + 30;
        Screen.Display.Motion.Spring(sheet, "away", sheet.Y, y => sheet.Y = y, show ? sheet.Frame.Height + 30 : 0, 0.4f);
        Screen.Display.Motion.Spring(finish, "away", show ? tall : finish.Y, y => finish.Y = y, show ? 0 : tall, 0.4f, done: () => finish.Visible = show);
    }

    async void Resume()
    {
        ShowFinish(false);
        await editor.Ask("BackToEdit");
        await editor.Ask("FullScreenToBefore");
    }
}
