/*
 * Runs commands that are typed or pressed, and writes the outcome in one answer text. Buttons and
 * descriptions come from FindCommandHelper, which also parses and invokes the line.
 */
using System.Linq;

/// <summary>A line to type in, and a button for each command.</summary>
public sealed class CommandsPage : ToolPage
{
    ToolField line;
    Label answer;

    protected override void Build()
    {
        line = Panel.Field("Command and arguments", null);
        line.Entered += Run;
        answer = Panel.Text("");
        foreach (var command in FindCommandHelper.All())
        {
            Panel.Button(command.Name, () =>
            {
                // True also for a command without parameters. Others get their name put in the
                // line, to be completed by hand.
                if (command.GetParameters().All(static p => p.HasDefaultValue))
                {
                    Run(command.Name);
                    return;
                }
                line.Text = command.Name + " ";
                line.Write();
                answer.Text = FindCommandHelper.Usage(command);
            });
            Panel.Text(FindCommandHelper.Describe(command));
        }
    }

    /// <summary>
    /// Null from the helper means that it ran.
    /// </summary>
    void Run(string typed) => answer.Text = FindCommandHelper.InvokeCommandByName(typed) ?? "Done: " + typed;
}
