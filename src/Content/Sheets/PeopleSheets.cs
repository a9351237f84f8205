/*
 * Draws every look but the bare one on a board of people, then one face with each expression on a
 * second board.
 */
using System.Linq;
using Content.Avatar;

namespace Content.Sheets;

/// <summary>Dressed avatars, and what their faces can do.</summary>
static class PeopleSheets
{
    static readonly string[] poses = ["stand", "wave", "walk"];

    public static void Make(string repository, string folder)
    {
        // Builds the clothes in parallel first, so that the drawing below finds them made.
        Portrait.Prepare(Looks.All.Values.SelectMany(l => l.Wears));
        var people = new Board("People", 5, 360, 500);
        // Each fourth person is seen from a quarter; with three poses in turn, that view meets all
        // of them.
        foreach (var (name, look) in Looks.All.Where(l => l.Key != "bare"))
            people.Add(Portrait.Title(name), Portrait.Draw(look, people.Count % 4 == 3 ? "quarter" : "front", poses[people.Count % poses.Length], 360, 500));
        people.Save($"{folder}/people.png");

        var faces = new Board("Expressions", 6, 300, 320);
        foreach (var (name, shape) in Animation.Controls.Faces)
            faces.Add(name, Portrait.Draw(Looks.All["mia"], "face", "stand", 300, 320, shape));
        faces.Save($"{folder}/people expressions.png");
    }
}
