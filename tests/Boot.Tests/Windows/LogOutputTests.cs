/*
 * Checks two log outputs: a component that writes its lines to a file, and a screen panel that
 * shows a few lines for a limited time. Both are built by hand on scene objects, and Frame moves
 * the panel's time on.
 */
using System.IO;
using System.Linq;
using Engine;
using framework.common;
using Xunit;

namespace Boot.Tests.Windows;

public class LogOutputTests : FreshStart
{
    [Fact]
    public void The_last_lines_are_written_when_the_log_ends()
    {
        var log = new SceneObject("log").Add<FileLog>();
        log.Name = "Run";
        log.Push("one");
        log.Push("two");
        // The file is read right after this, so destroying must have written both lines by then.
        EngineObject.DestroyNow(log.SceneObject);
        string file = Assert.Single(Directory.GetFiles(Path.Combine(Runtime.PersistentFolder, "Log")));
        Assert.Matches(@"Log_\d+-\d+-\d+-\d+-\d+-\d+-Run\.txt$", file);
        Assert.Equal("one\ntwo\n", File.ReadAllText(file));
    }

    [Fact]
    public void A_line_leaves_after_its_own_time_or_when_pushed_out()
    {
        var holder = new SceneObject("panel", ui: true);
        // The fields are set before the panel is switched on.
        holder.SetActive(false);
        var panel = holder.Add<UIScreenLog>();
        panel.scrollView = holder.Add<ScrollRect>();
        panel.content = panel.scrollView.Content = new SceneObject("content", holder.Transform, ui: true).Rect;
        panel.lineTemplate = new SceneObject("line", holder.Transform, ui: true).Add<Label>();
        panel.poolSize = 2;
        panel.logDuration = 0.3f;
        holder.SetActive(true);

        panel.AddLog("a");
        panel.AddLog("b");
        Frame(6);
        panel.AddLog("c");
        Assert.Equal(["b", "c"], Shown());
        // Now b is 11 frames old and c only 5, so the duration of 0.3 must end between 6 and 11
        // frames.
        Frame(5);
        Assert.Equal(["c"], Shown());
        panel.ClearLogs();
        panel.AddLog("d");
        Frame(6);
        Assert.Equal(["d"], Shown());

        // Sorted by text, so this tells which lines are visible, not their order on screen.
        string[] Shown() => panel.GetAllInChildren<Label>().Where(l => l.SceneObject.IsActive && l.Text != "").Select(l => l.Text).Order().ToArray();
    }
}
