/*
 * Turns the command line into fields that the rest of the program reads. Read walks the arguments
 * once from left to right, checks walk, bench, time and size on the spot, and throws an
 * ArgumentException with a message for the person when something doesn't fit. Defaults that depend
 * on the whole line are filled in after the loop.
 */
using System;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Desktop;

/// <summary>What the command line says.</summary>
sealed class Options
{
    /// <summary>
    /// Also quoted in the error for an unknown option, so a new case below needs its line here.
    /// </summary>
    public const string Known = """
          --data DIR       where your things are kept
          --size 540x1170  the window's size
          --new            ask who is there, also in a walk
          --hidden         draw without showing a window
          --walk FILE      carry out the lines of a file, then end
          --at TIME        begin at that time, such as 2030-06-06T11:00Z
          --pictures DIR   where a walk's pictures go
          --record FILE    write every message between phone app and 3D part, and what is touched
          --report FILE    write speed and memory at the end
          --sounds FILE    write what is heard into a wave file, and beside it what began when
          --log FILE       write everything that the program has to say
          --workshop       benches and tools for developers: a card on the home page, and F4
          --bench NAME     one bench alone, without phone, server and people
        """;

    public string Data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Kivoro");
    /// <summary>
    /// Null means not asked for; only Pictures has a default.
    /// </summary>
    public string Walk, Pictures = "pictures", Record, Report, Sounds, Log, Bench;
    public bool Hidden, Help, New, HasWorkshop;
    public int Width, Height;
    /// <summary>
    /// Null leaves the clock at the present time.
    /// </summary>
    public DateTimeOffset? At;

    public static Options Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            // Takes the following argument and moves i past it, so the loop doesn't read a value
            // as an option. When nothing follows, i hasn't moved and the message names the option
            // itself.
            string Next() => i + 1 < args.Length ? args[++i] : throw new ArgumentException($"{args[i]} needs a value.");
            switch (args[i])
            {
                case "--walk":
                    options.Walk = Next();
                    // Checked here so that a mistyped name is reported before a window opens.
                    if (!File.Exists(options.Walk))
                        throw new ArgumentException($"There is no walk {options.Walk}.");
                    break;
                case "--hidden":
                    options.Hidden = true;
                    break;
                case "--bench":
                    options.Bench = Next();
                    // The name must match exactly, capitals included.
                    if (!Workshop.Benches().Any(bench => bench.Name == options.Bench))
                        throw new ArgumentException($"There is no bench {options.Bench}. Known: {string.Join(", ", Workshop.Benches().Select(static b => b.Name))}");
                    break;
                case "--workshop":
                    options.HasWorkshop = true;
                    break;
                case "--new":
                    options.New = true;
                    break;
                case "--data":
                    options.Data = Next();
                    break;
                case "--at":
                    // A time without an offset is taken as local; 11:00Z is UTC whatever the
                    // computer's zone.
                    if (!DateTimeOffset.TryParse(Next(), CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var at))
                        throw new ArgumentException("--at is written like 2030-06-06T11:00Z.");
                    options.At = at;
                    break;
                case "--pictures":
                    options.Pictures = Next();
                    break;
                case "--record":
                    options.Record = Next();
                    break;
                case "--report":
                    options.Report = Next();
                    break;
                case "--sounds":
                    options.Sounds = Next();
                    break;
                case "--log":
                    options.Log = Next();
                    break;
                case "--size":
                    // "540x1170" splits into 540 and 1170, parsed straight into the fields. Both
                    // must lie from 100 to 8000, so "90x1170" and "540" are refused.
                    var size = Next().Split('x');
                    if (size.Length != 2 || !int.TryParse(size[0], out options.Width) || !int.TryParse(size[1], out options.Height)
                        || options.Width is < 100 or > 8000 || options.Height is < 100 or > 8000)
                        throw new ArgumentException("--size is written like 540x1170.");
                    break;
                case "--help" or "-h":
                    // Reading goes on, so a wrong option after --help still throws.
                    options.Help = true;
                    break;
                default:
                    throw new ArgumentException($"There is no option {args[i]}. Known:\n{Known}");
            }
        }
        // Whoever runs a walk of the workshop needn't know that it is one.
        if (options.Walk != null)
            options.HasWorkshop |= File.ReadLines(options.Walk).Any(static line => line.StartsWith('#') && line.Contains("--workshop"));
        // Zero can only mean that --size wasn't given, since smaller sizes than 100 are refused
        // above.
        if (options.Width == 0)
            (options.Width, options.Height) = (540, 1170);
        return options;
    }
}
