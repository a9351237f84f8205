/*
 * Turns a typed line into a call of a public static method of GameCommand. InvokeCommandByName
 * splits the line into words, finds the method by the first, converts the rest with Read and
 * invokes it. Whatever goes wrong in the typing comes back as a text to show, while null stands
 * for success. All, Describe and Usage serve the page that lists the commands.
 */
using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;

/// <summary>Finds the methods of <see cref="GameCommand"/> by name, and runs them as somebody has typed them.</summary>
public static partial class FindCommandHelper
{
    public static IEnumerable<MethodInfo> All() =>
        typeof(GameCommand).GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly).OrderBy(static m => m.Name, StringComparer.OrdinalIgnoreCase);

    public static string Describe(MethodInfo command) => command.GetCustomAttribute<DescriptionAttribute>()?.Description ?? "";

    /// <summary>"duck 3 (0,1,0)": what it takes, for somebody who is about to type it.</summary>
    public static string Usage(MethodInfo command) =>
        string.Join(' ', command.GetParameters().Select(static p => $"{p.Name}:{p.ParameterType.Name.ToLowerInvariant()}{(p.HasDefaultValue ? "?" : "")}").Prepend(command.Name));

    /// <param name="line">A name and its arguments, divided by blanks; quotes keep words together.</param>
    /// <returns>Null when it ran, else why it didn't.</returns>
    public static string InvokeCommandByName(string line)
    {
        if (string.IsNullOrWhiteSpace(line))
        {
            YLog.Error("The params 'methodName' can not be null by using the InvokeCommandsByName().");
            return "Which command?";
        }
        // The line isn't blank, so there is at least one word. duck "big one" 3 gives duck, big
        // one and 3.
        string[] words = [.. Words().Matches(line).Select(static m => m.Value.Trim('"'))];
        // Upper and lower case must match here, though the list is sorted without regard to them.
        if (All().FirstOrDefault(m => m.Name == words[0]) is not { } command)
            return $"There is no command {words[0]}";
        var takes = command.GetParameters();
        // With three parameters, one of them optional, two or three arguments are accepted.
        if (words.Length - 1 > takes.Length || words.Length - 1 < takes.Count(static p => !p.HasDefaultValue))
            return Usage(command);
        var given = new object[takes.Length];
        // All words are converted before the command starts, so a bad one can't leave it half
        // done. Left-out arguments take their declared default.
        try
        {
            for (int i = 0; i < takes.Length; i++)
                given[i] = i + 1 < words.Length ? Read(words[i + 1], takes[i].ParameterType) : takes[i].DefaultValue;
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            return $"{Usage(command)}: {e.Message}";
        }
        try
        {
            command.Invoke(null, given);
            return null;
        }
        catch (TargetInvocationException e)
        {
            // Reflection wraps what the command threw; the inner exception has the useful message.
            YLog.Error(e.InnerException, command.Name);
            return e.InnerException?.Message;
        }
    }

    static object Read(string word, Type type)
    {
        if (type.IsEnum)
            return Enum.Parse(type, word, ignoreCase: true);
        if (type != typeof(Vector3))
            return Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
        // Brackets are optional. Blanks inside need quotes, since (0, 1, 0) would otherwise arrive
        // as three words.
        float[] parts = [.. word.Trim('(', ')').Split(',').Select(static p => float.Parse(p, CultureInfo.InvariantCulture))];
        return parts.Length == 3 ? new Vector3(parts[0], parts[1], parts[2]) : throw new FormatException("a place is written like 0,1,0");
    }

    /// <summary>
    /// The quoted form comes first, or \S+ would break it at its first blank.
    /// </summary>
    [GeneratedRegex("\"[^\"]*\"|\\S+")]
    private static partial Regex Words();
}
