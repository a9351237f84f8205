using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>Words that stand in any story and tell nothing of what it is about.</summary>
static class Plain
{
    const int Shortest = 3;

    static readonly HashSet<string> words = [.. ("""
        the and but for nor yet not just only even still already again also too very really quite pretty much many more most less least lot lots bit kind kinda sort little few some any all both each every another other same else
        his her hers him she they them their theirs its our ours your yours you mine myself himself herself itself themselves yourself who whom whose what which where when why how that this these those there here then than
        was were are been being isnt wasnt arent werent has have had havent hasnt hadnt having does did dont doesnt didnt doing done can cant could couldnt will wont would wouldnt shall should shouldnt may might must gonna gotta wanna
        ive youre youve hes shes theyre weve ill youll hell shell theyll id youd lol haha omg tbh ngl idk btw yeah yes yep nah nope okay well like maybe perhaps probably actually honestly literally basically anyway though tho
        get got gets getting gotten give gave given gives take took taken takes make made makes making put let lets say said says saying tell told tells ask asked asks talk talked know knew known knows think thought thinks see saw seen sees look looked looks looking
        come came comes coming going goes went gone leave left leaving stay stayed keep kept keeps try tried trying start started starting stop stopped finish finished begin began happen happened happens turn turned turns find found want wanted wants need needed needs
        feel felt feels feeling hope hoped wish mean means meant seem seems use used work worked works wait waited waiting call called calls show showed bring brought hold held last lasted live lives deal dealt sit sat stand stood
        good great nice fine bad worse worst better best sad mad angry happy glad sorry worth fun funny weird strange odd crazy cool awesome terrible awful amazing big small long short old new young right wrong true sure easy hard free full
        one two three four five six seven eight nine ten first second third once twice half day days week weeks month months year years hour hours minute minutes time times today tomorrow yesterday tonight morning evening night now later soon ago before after since until till while never ever always sometimes often
        thing things something anything nothing everything someone anyone everyone somebody anybody everybody nobody people guy guys man woman place way stuff part rest end side point
        out off over under into onto from with without about around through between behind next near down away back because cause almost nearly exactly totally completely finally suddenly together alone
        """).Split([' ', '\n', '\r'], System.StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>Whether a sentence could be about anything: "now I can't be mad", "it was worth it".</summary>
    public static bool IsAll(string english) => Message.Words(english).All(word => word.Length < Shortest || words.Contains(word) || word.All(char.IsDigit));
}
