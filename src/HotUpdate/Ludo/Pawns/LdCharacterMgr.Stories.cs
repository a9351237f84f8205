/*
 * Acts out a scene with copies of the pawns, far from the board, and leaves the pawns themselves
 * alone. Both public methods hand PlayStory a cast and a way to start; it waits for the copies to
 * be dressed, announces the act, starts it and waits for its end or the limit. The cleanup runs
 * however that turns out.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace KivoroGame;

// What pawns act out together, apart from the board. Each story ends in any case.
public partial class LdCharacterMgr
{
    const int StoryLimit = 8000, DressLimit = 5000;
    const string FloatingPhotoLayerName = "FloatingPhoto";

    /// <summary>Nothing is acted out.</summary>
    public bool StoryboardPlayEnd { get; private set; } = true;

    static readonly Vector3 stage = new(-200, -200, 0);

    /// <param name="p1">Plays the second part; null when the other one is alone.</param>
    public Task PlayStoryboardAni(LdCharacter p1, LdCharacter p2, string assetid, string nodeid1, string nodeid2) => PlayStory(
        p1 == null ? [p2] : [p2, p1], (copies, begun, ended) => ShowOffUtility.PlayDoubleAni(copies[0], copies.ElementAtOrDefault(1), assetid, nodeid1, nodeid2, begun, ended));

    /// <summary>
    /// Needs four pawns and four nodes, matched by index.
    /// </summary>
    public Task PlayStoryboardAniFourSlot(LdCharacter[] four, string asset, string[] nodes) => PlayStory(four, (copies, begun, ended) =>
        ShowOffUtility.PlayFourAni(asset, copies[0], copies[1], copies[2], copies[3], nodes[0], nodes[1], nodes[2], nodes[3], begun, ended));

    async Task PlayStory(LdCharacter[] cast, Action<ET_Avatar[], Action, Action> play)
    {
        ET_Avatar[] copies = [.. cast.Select(pawn => pawn.CloneAvatar(stage))];
        bool hasEnded = StoryboardPlayEnd = false;
        try
        {
            // Copies that are not dressed in time are not shown: the act is skipped, and the block
            // below still clears up.
            if (!await Core.Show.Until(() => Array.TrueForAll(copies, c => c.IsSkinComplete()), DressLimit))
                return;
            Messenger.Broadcast(MsgType.EnterTheStoryboardAct, true);
            NativeDialogWidget.Instance.HideLudoImageDialog();
            Core.LudoMdu.CtrlGroup.LudoTipsCtrl.HideTips();
            foreach (var copy in copies)
                copy.SetLayer(FloatingPhotoLayerName, true);
            play(copies, () =>
            {
                // The camera is part of the first copy, which is destroyed with the story, so a
                // late start must not hand it over.
                if (!hasEnded && copies[0].Transform.FindDeep("PlayCamera")?.Get<Camera>() is { } camera)
                    Core.Cameras.UITransfer(camera);
            }, () => hasEnded = true);
            await Core.Show.Until(() => hasEnded, StoryLimit);
        }
        finally
        {
            // Raised before the copies go, so that a late callback finds the story closed.
            hasEnded = StoryboardPlayEnd = true;
            foreach (var copy in copies)
                copy.SetDestroy(true);
            if (!Core.Life.HasEnded)
            {
                Core.Cameras.UITransfer(null);
                Messenger.Broadcast(MsgType.EnterTheStoryboardAct, false);
            }
        }
    }
}
