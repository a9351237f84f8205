/*
 * Saves what the avatar wears, and puts words and two buttons in place of the sheet meanwhile.
 * Save lets the waiting cards finish, asks the 3D part whether the look can be completed, shows
 * the finish and only then starts the real saving. Resume leads back to dressing, by the person's
 * tap or because saving failed. The two share the saving task and the busy state of goOn, which
 * tells Save that Resume is already waiting.
 */
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

// The finished look: the avatar steps into the middle, and the person sees that it is saved.
public sealed partial class WardrobePage
{
    const float BesideAvatar = 90;

    readonly Label finished = new("", Theme.Title, align: Align.Centre, lines: 1);
    readonly Label finishedLine = new("", Theme.Body, Theme.Quiet, Align.Centre, 2);
    Button done, goOn;
    /// <summary>
    /// The saving under way, null when there is none.
    /// </summary>
    Task<JObject> saving;
    Stack finish, praise;

    /// <summary>Words above the avatar, or beside it where the window is low, and buttons below it: all of the new look shows.</summary>
    View[] BuildFinish()
    {
        done = Buttons.Main(Say.Of("phone_done"), () => Close(), "DoneLook");
        goOn = Buttons.Quiet(Say.Of("phone_look_go_on"), Resume, "KeepDressing");
        done.Grow = goOn.Grow = 1;
        done.Padding = goOn.Padding = (8, 0);
        praise = new Stack { Visible = false, Gap = 2 };
        finish = new Stack
        {
            Name = "Finished", Sideways = true, Down = Align.End, Visible = false, Solid = true, Springy = false, Gap = 12, Fill = Theme.Paper,
            Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (18, 18, 18, 26), MaxWidth = 520,
        };
        return [praise.Add(finished, finishedLine), finish.Add(goOn, done)];
    }

    async void Save()
    {
        if (save.Busy) return;
        // Resume springs the sheet back up without telling the grip, which would then still take
        // it for down.
        if (grip.IsDown) grip.Settle(false);
        save.Busy = true;
        // Cards still waiting for their turn would be missing from the saved look.
        await editor.Settled();
        var answer = await editor.Ask("NewSaveDress");
        save.Busy = false;
        if (answer?.Get("IsShowCompletionPage", false) != true)
        {
            // The 3D part opens the cart by itself.
            if (answer == null || !answer.ContainsKey("IsShowCompletionPage")) Screen.Toast(Say.Of("phone_look_changing"));
            return;
        }
        ShowFinish(true);
        saving = editor.Ask("SaveDressCompleted", new JObject { ["isRegister"] = false });
        var saved = await saving;
        saving = null;
        // No answer and an empty one both count as not saved.
        if (saved is not { Count: > 0 })
        {
            // Unless the person has asked for that already.
            if (!goOn.Busy) Resume();
            Screen.Toast(Say.Of("phone_look_not_saved"));
            return;
        }
        // Cleared only now that the saving has succeeded; after a failure the look still counts as
        // changed.
        changed = false;
        finished.Text = Say.Of("phone_look_good");
        finishedLine.Text = Say.Of("phone_look_saved");
        done.Busy = false;
        if (Screen.KeepPictures != null) await Screen.KeepPictures(saved);
        Screen.Greet();
    }

    /// <summary>What held up the save is paid.</summary>
    public void Bought()
    {
        Screen.Toast(Say.Of("phone_look_bought"));
        var shown = menu;
        menu = -1;
        Open(shown);
        Screen.Display.Motion.After(this, "bought", 0.3f, Save);
    }

    /// <summary>
    /// Plays the change both ways: true sends the sheet down and brings the finish up, false the
    /// reverse. The done button stays busy from here until Save has its answer.
    /// </summary>
    void ShowFinish(bool show)
    {
        finished.Text = Say.Of("phone_look_moment");
        finishedLine.Text = Say.Of("phone_look_pictures");
        done.Busy = show;
        header.Visible = !show;
        finish.Visible = praise.Visible = true;
        var window = Screen.Display.Points;
        var isLow = window.Width > window.Height;
        praise.Down = isLow ? Align.Centre : Align.Start;
        // In a window wider than high the words start right of the avatar: at a width of 800, 800
        // / 2 + 90 = 490 from the left.
        praise.Padding = isLow ? (window.Width / 2 + BesideAvatar, 0, 24, 0) : (24, Theme.StatusBar + 8, 24, 0);
        praise.Opacity = show ? 0 : 1;
        // The finish may have been hidden until now; its height, read next, is right only after a
        // layout.
        Screen.Display.Layout();
        var tall = finish.Frame.Height + 30;
        Screen.Display.Motion.Spring(sheet, "away", sheet.Y, y => sheet.Y = y, show ? sheet.Frame.Height + 30 : 0, 0.4f);
        // Coming in, it starts below the edge; going out, it starts from where it is, so that
        // turning back halfway doesn't make it jump. It is hidden only when the motion ends.
        Screen.Display.Motion.Spring(finish, "away", show ? tall : finish.Y, y => finish.Y = y, show ? 0 : tall, 0.4f, done: () => finish.Visible = show);
        Screen.Display.Motion.Ease(praise, "fade", praise.Opacity, o => praise.Opacity = o, show ? 1 : 0, 0.25f, () => praise.Visible = show);
    }

    /// <summary>The 3D part hears nothing while it saves: until then the button is busy.</summary>
    async void Resume()
    {
        if (saving != null)
        {
            goOn.Busy = true;
            await saving;
            goOn.Busy = false;
        }
        ShowFinish(false);
        await editor.Ask("BackToEdit");
        await editor.Ask("FullScreenToBefore");
    }
}
