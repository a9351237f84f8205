/*
 * Offers a button for each storyboard whose first seat is seat_0, and plays the chosen one with
 * newly made avatars. Show clears the former cast, adds an avatar per seat, waits for their skins
 * and hands them to ShowOffUtility with two callbacks. The counter shown marks the latest choice,
 * so a Show that was overtaken while waiting gives up and leaves the shared cast alone.
 */
using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using System.Threading.Tasks;
using AssetCfg;

/// <summary>Each storyboard of content/skills/storyboards, in its own camera if it has one.</summary>
[Description("What two to five avatars act out before a camera of their own")]
public class sc_test_storyboards : Bench
{
    const string FirstSeat = "seat_0";

    readonly List<ET_Avatar> cast = [];
    int shown;

    protected override void Build()
    {
        Stage.Floor.SetActive(false);
        foreach (var (id, row) in AssetConfig<AssetConfArtItem>.GetAll().Where(r => r.Value.Seats.FirstOrDefault()?.SeatName == FirstSeat).OrderBy(r => r.Key))
            Panel.Button(id, () => this.Life.Play(() => Show(id, row)));
    }

    async Task Show(string id, AssetConfArtItem row)
    {
        int mine = ++shown;
        Clear();
        string[] nodes = [.. row.Seats.Select(s => s.AvatarAnim.DefaultNodeId)];
        for (int i = 0; i < nodes.Length; i++)
            cast.Add(AddAvatar(default, (DemoAvatarType)i));
        // The wait ends on a newer choice, on complete skins or after 20000 without either. The
        // first also counts as success, hence the second comparison.
        if (!await this.Life.Until(() => mine != shown || cast.All(a => a.IsSkinComplete()), 20000) || mine != shown)
            return;
        // Seats beyond those in the row are passed as null; the filter in Build guarantees the
        // first.
        ShowOffUtility.PlayFiveAni(
            id, cast[0], cast.ElementAtOrDefault(1), cast.ElementAtOrDefault(2), cast.ElementAtOrDefault(3), cast.ElementAtOrDefault(4),
            nodes[0], nodes.ElementAtOrDefault(1), nodes.ElementAtOrDefault(2), nodes.ElementAtOrDefault(3), nodes.ElementAtOrDefault(4),
            () => IfShown(Frame), () => IfShown(Clear));

        // Another may have been chosen while this one loaded.
        void IfShown(Action then)
        {
            if (mine == shown)
                then();
        }
    }

    /// <summary>Where one has no camera of its own, the bench's looks on.</summary>
    void Frame()
    {
        if (cast[0].Transform.FindDeep("PlayCamera")?.Get<Camera>() is { } camera)
            camera.Viewport = new(0, Free.Y, Free.Width, 1 - Free.Y);
    }

    void Clear()
    {
        foreach (var avatar in cast)
            avatar.SetDestroy(true);
        cast.Clear();
    }
}
