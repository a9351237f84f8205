/*
 * Plays random sequences of outfit changes on one avatar while some of its files come late or
 * fail, then compares it with a fresh avatar dressed once in the last outfit. Each sequence has
 * its own seed, which decides the outfits, the faults, the changes and the waits between them.
 * Change and Wait write what they do into the story, which is printed with the seed when a
 * comparison fails. Look turns an avatar into sorted lines of text, so that two avatars can be
 * compared and their differences listed.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests.Avatar;

/// <summary>However quickly clothes are changed, and whatever comes late or not at all: the last outfit is worn, and nothing else.</summary>
public class ChangingClothesTests : AvatarTest
{
    /// <summary>
    /// Steps of the current sequence, emptied at the start of each seed and read only for the
    /// failure message.
    /// </summary>
    readonly List<string> story = [];

    public override void Dispose()
    {
        // A sequence that fails midway leaves its faults set, so they are cleared here before the
        // base class tears down.
        PackageFaults.Clear();
        base.Dispose();
    }

    static DT_DressUp Outfit(Equipments record) => GameUtility.CreateDressUp(GameUtility.Normal, record, false);

    /// <summary>All that can be seen: each mesh with its colours and shapes, and whether it hangs on the avatar's own bones.</summary>
    static string[] Look(ET_Avatar avatar)
    {
        // Inactive transforms count as own bones too, while only active renderers are described
        // below. Shapes of weight 0 are left out and the others rounded to whole numbers; sorting
        // makes the order in the hierarchy irrelevant.
        var own = avatar.SceneObject.GetAllInChildren<Transform>(true).ToHashSet();
        return [.. avatar.SceneObject.GetAllInChildren<SkinnedRenderer>().Where(r => r.SceneObject.IsActive).Select(r =>
        {
            string bones = r.Bones.All(b => b != null && own.Contains(b)) ? "" : " on foreign bones";
            var shapes = Enumerable.Range(0, r.Mesh?.ShapeCount ?? 0).Where(i => r.GetShapeWeight(i) != 0).Select(i => $"{r.Mesh.ShapeName(i)}={r.GetShapeWeight(i):0}");
            var colours = new[] { "_BaseColor", "_AddColor" }.Where(r.Material.Has).Select(p => r.Material.GetColor(p).ToString());
            return $"{r.Name}{bones} {string.Join(' ', colours)} {string.Join(' ', shapes)}";
        }).Order()];
    }

    void Change(ET_Avatar avatar, Random random, List<Equipments> records, List<DT_DressUp> outfits)
    {
        // Drawn even for the cases that don't use it. Adding, removing or moving a draw changes
        // what every seed plays. Of eight outcomes one adds a hat, one removes everything, two
        // reuse an outfit and four build a new one.
        int which = random.Next(records.Count);
        switch (random.Next(8))
        {
            case 0:
                string piece = PiecesOf("Hats")[random.Next(3)];
                story.Add("add " + piece);
                avatar.GetCom<CM_DressUp>().AddDressUpPart(piece);
                break;
            case 1:
                story.Add("remove all");
                avatar.RemoveAllDressUp();
                break;
            // Hands over the same DT_DressUp object as before, where the default case builds
            // another from the record.
            case 2 or 3:
                story.Add("again " + which);
                avatar.RefreshDressUpData(outfits[which]);
                break;
            default:
                story.Add("into " + which);
                avatar.RefreshDressUpData(Outfit(records[which]));
                break;
        }
    }

    void Wait(Random random)
    {
        // No frame passes in 5 of 12 cases (1/3 + 2/3 × 1/8), so that changes also follow each
        // other directly; otherwise it is 1 to 7 frames.
        int frames = random.Next(3) == 0 ? 0 : random.Next(8);
        story.Add(frames + " frames");
        Frame(frames);
    }

    [Fact]
    public void The_last_outfit_is_worn_and_nothing_else()
    {
        // Files that fail are asked for, or not, as the time goes.
        Allow("Assets/GameRes/Avatar/");
        // Without the variables, seeds 1 to 12 are played. A failure message starts with its seed:
        // for 7, CLOTHES_SEED=7 and CLOTHES_CHANGES=1 play that sequence alone.
        int sequences = int.TryParse(Environment.GetEnvironmentVariable("CLOTHES_CHANGES"), out int many) ? many : 12;
        int first = int.TryParse(Environment.GetEnvironmentVariable("CLOTHES_SEED"), out int seed) ? seed : 1;
        for (int number = first; number < first + sequences; number++)
        {
            var random = new Random(number);
            story.Clear();
            List<Equipments> records = [.. Enumerable.Range(0, 4).Select(_ => Any(random))];
            var outfits = records.ConvertAll(Outfit);
            var files = records.SelectMany(r => r.dress["normal"].item).Select(id => AssetUtility.LoadAssetItemResourcePath(id, 0))
                .Append(DressUpConst.cDefaultBody).Append(DressUpConst.cDefaultHead).ToArray();
            for (int i = random.Next(5); i > 0; i--)
            {
                // Up to four faults, each 0 to 29 ms late and one in three failing. The files come
                // from these outfits and the default body and head, so they concern what the
                // avatar may ask for.
                var (file, delay, fails) = (files[random.Next(files.Length)], random.Next(30) / 1000.0, random.Next(3) == 0);
                story.Add($"{file} {delay} s late{(fails ? ", fails" : "")}");
                PackageFaults.Add(file, delay, fails);
            }

            var avatar = World.CreateAvatar<ET_Avatar>(outfits[0], default);
            for (int i = random.Next(1, 6); i > 0; i--)
            {
                Wait(random);
                Change(avatar, random, records, outfits);
            }
            Wait(random);
            // Faults end before the last outfit is put on, since that one has to arrive whole.
            PackageFaults.Clear();
            int last = random.Next(records.Count);
            avatar.RefreshDressUpData(random.Next(2) == 0 ? outfits[last] : Outfit(records[last]));
            Frame();
            UntilPictured(avatar.IsSkinComplete);

            // The yardstick: an avatar that wore nothing before and met no faults.
            var fresh = Dressed(records[last]);
            string told = $"{number}: {string.Join("; ", story)}; last {last}";
            Assert.True(Look(fresh).SequenceEqual(Look(avatar)), $"{told}\n{string.Join('\n', Look(fresh).Except(Look(avatar)).Select(l => "missing " + l).Concat(Look(avatar).Except(Look(fresh)).Select(l => "too much " + l)))}");
            Assert.True(fresh.GetAllPartIds().SequenceEqual(avatar.GetAllPartIds()), $"{told}\n{string.Join(' ', fresh.GetAllPartIds())}\n{string.Join(' ', avatar.GetAllPartIds())}");
            // The next seed starts without these two avatars, after 0 to 2 frames.
            World.KillAllEntity(true);
            Frame(random.Next(3));
        }
    }
}
