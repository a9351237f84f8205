using System.Linq;

namespace Host.People.Meaning;

/// <summary>How a sentence is meant, whatever it is about: whether somebody asks, about whom, and which words fell that turn it.</summary>
readonly record struct Manner(bool Asks, int About, int Turns, bool Denies)
{
    const float AsksInstead = 0.1f, AboutTheOther = 0.12f, AboutOthers = 0.06f, SameTurn = 0.14f, OtherTurn = 0.1f;

    /// <summary>"I miss my old flat" is nearer to "I miss home" than to "I have a new flat".</summary>
    static readonly string[][] turns =
    [
        [" sorry ", " apologise ", " forgive "], [" thank ", " thanks ", " thx "], [" miss ", " missed ", " homesick "], [" guess who ", " guess what "], [" should i "],
        [" is it normal ", " is it weird ", " is it bad "], [" you never ", " you dont ", " you always ", " you forgot ", " you promised "], [" too old ", " too late "], [" ever been ", " have you been "],
        [" want to ", " wanna ", " lets ", " shall we "], [" why did the ", " what do you call "], [" congratulations ", " congrats "], [" died ", " dead ", " passed away ", " funeral "], [" forgot ", " forgotten "],
        [" how do i ", " how can i ", " how do you ", " how to ", " how should i ", " how does one "],
        [" dont feel ", " not feeling ", " not feel "], [" not going to sleep ", " wont sleep ", " cant sleep ", " not sleep "], [" dont have ", " have no ", " didnt have ", " dont own "],
    ];

    static readonly string[] you = ["you", "your", "youre", "u", "ur", "yours", "yourself"], me = ["i", "im", "ive", "my", "me", "ill", "id", "we", "our", "mine"];

    static readonly string[] denials = ["not", "never", "no", "nobody", "none", "nothing", "without", "isnt", "wasnt", "arent", "werent", "dont", "doesnt", "didnt", "cant", "couldnt", "wont", "wouldnt", "hasnt", "havent", "hadnt"];

    /// <param name="text">In English.</param>
    public static Manner Of(string text)
    {
        var message = new Message(text);
        var words = $" {string.Join(' ', message.Spoken)} ";
        return new(message.IsQuestion, message.Spoken.Any(you.Contains) ? 1 : message.Spoken.Any(me.Contains) ? -1 : 0,
            turns.Select((turn, i) => turn.Any(words.Contains) ? 1 << i : 0).Sum(), message.Spoken.Any(denials.Contains));
    }

    /// <summary>How much nearer it comes to an example that is meant alike.</summary>
    public float Towards(Manner example) =>
        (Turns == 0 ? 0 : (Turns & example.Turns) != 0 ? SameTurn : -OtherTurn) - (Asks == example.Asks ? 0 : AsksInstead) - (About * example.About < 0 ? AboutTheOther : About == 0 && example.About > 0 ? AboutOthers : 0);
}
