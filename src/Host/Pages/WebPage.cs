/*
 * Shows a web address on a card with buttons to open it in the browser or copy it. The address is
 * checked once, into link, and both the card and Browse depend on the result: without a link there
 * are no buttons, only the address as text.
 */
using System;
using System.Diagnostics;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A web address as a card, to be opened in the computer's browser.</summary>
public sealed class WebPage(string address, string title) : Page
{
    readonly Uri link = Uri.TryCreate(address, UriKind.Absolute, out var found) && found.Scheme is "http" or "https" ? new Uri(address) : null;

    protected override View Build() => new Stack { Name = "WebPage", Fill = Theme.Paper, Solid = true }.Add(
        Header.Of(title, () => Close()),
        new View { Grow = 1 }.Add(new Stack
        {
            Gap = 8, Fill = SKColors.White, Corner = 30, Shadow = Theme.Soft, Padding = (24, 30, 24, 24), Margin = (18, 0, 18, 60), MaxWidth = 480, Down = Align.Centre,
        }.Add(
            new View { Width = 84, Height = 84, Corner = 28, Fill = Theme.Tint(Theme.Sky), Across = Align.Centre, Margin = (0, 0, 0, 8) }.Add(new Icon("globe", 42, Theme.Sky)),
            new Label(link?.Host ?? Say.Of("phone_web_nowhere"), Theme.Heading, align: Align.Centre, lines: 2),
            new Label(address, Theme.Small, Theme.Quiet, Align.Centre, 3),
            link == null ? null : new Stack { Gap = 10, Margin = (0, 14, 0, 0) }.Add(
                Buttons.Main(Say.Of("phone_web_open"), Browse, "OpenBrowser"),
                Buttons.Quiet(Say.Of("phone_copy_link"), () =>
                {
                    Screen.Display.Copy(address);
                    Screen.Toast(Say.Of("phone_copied"));
                }, "CopyLink")))));

    void Browse()
    {
        // UseShellExecute hands the address to the system, which picks the browser; without it the
        // address would be taken for a program file. Start may return null when no new process was
        // needed, hence the "?.". If it fails, the address is copied instead.
        try { Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true })?.Dispose(); }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Screen.Display.Copy(address);
            Screen.Toast(Say.Of("phone_web_no_browser"));
        }
    }
}
