using System.Globalization;
using Host.Shell;

namespace Host.Pages;

/// <summary>A sign that can be tapped, and how many there are; no number for none.</summary>
sealed class Tally : Stack
{
    readonly Label number = new("", Theme.SmallStrong, Theme.Quiet, lines: 1) { Down = Align.Centre };

    public readonly Icon Sign;

    public Tally(string name, string icon)
    {
        Name = name;
        Sideways = true;
        Gap = 6;
        Height = 32;
        Corner = 16;
        Padding = (10, 0);
        Add(Sign = new Icon(icon, 21, Theme.Quiet), number);
    }

    public long Number
    {
        set
        {
            number.Text = value == 0 ? "" : value.ToString(CultureInfo.InvariantCulture);
            number.Visible = value > 0;
        }
    }

    /// <summary>A heart that is one's own.</summary>
    public bool IsFull { set => (Sign.Full, Sign.Colour) = (value, value ? Theme.Coral : Theme.Quiet); }
}
