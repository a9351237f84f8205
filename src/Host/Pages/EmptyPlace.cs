using Host.Shell;

namespace Host.Pages;

/// <summary>Where nothing is yet: somebody asleep, and a friendly line. Without a line it isn't there.</summary>
sealed class EmptyPlace : Stack
{
    readonly Label line = new("", Theme.Body, Theme.Quiet, Align.Centre, 4);
    readonly Picture asleep = new("") { Width = 154, Height = 112, Whole = true, Fill = default, Across = Align.Centre };

    public EmptyPlace()
    {
        (Name, Gap, Down, Margin, Visible) = ("Empty", 12, Align.Centre, 40, false);
        Add(asleep, line);
    }

    public string Text
    {
        get => line.Text;
        set
        {
            line.Text = value;
            Visible = value != "";
            Relayout();
        }
    }

    /// <summary>Its picture comes from there.</summary>
    public EmptyPlace In(PhoneScreen screen)
    {
        asleep.Source = screen.AddressOf?.Invoke("content/server/asleep.png");
        return this;
    }
}
