using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Content.Avatar.Wardrobe;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Somebody in each outfit that boxes hold.</summary>
static class PrizePictures
{
    static readonly string[] own = ["eyes", "brows", "hair"];

    public static string PathOf(BoxPrize prize) => $"server/boxes/{prize.Name}.png";

    public static Look LookOf(BoxPrize prize)
    {
        var person = Looks.All[prize.Look];
        return person with { Wears = [.. person.Wears.Where(w => own.Contains(w.Split('_')[0])), .. prize.Wears.Select(w => BoxClothes.NameOf(prize, w))] };
    }

    /// <param name="keep">Gives the picture of an earlier build where all that it shows is still the same.</param>
    public static void Write(IReadOnlyDictionary<string, Model> models, Action<string, byte[]> write, Func<string, string[], Func<byte[]>, byte[]> keep)
    {
        var pictures = new Thumbnails(models);
        Parallel.ForEach(BoxClothes.All.SelectMany(s => s.Prizes), prize =>
        {
            var look = LookOf(prize);
            write(PathOf(prize), keep("prize_" + prize.Name + ".png", look.Wears, () => pictures.Prize(look)));
        });
    }
}
