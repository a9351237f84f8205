using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace VoiceRooms;

// What copies of the players act out before a camera of their own.
public partial class MedCharacterMgr
{
    /// <summary>Dresses copies ahead, so that no frame has to wait for them.</summary>
    public StoryCast CloneAvatar(params MedCharacter[] players)
    {
        var cast = new StoryCast(World, Core.Life);
        cast.Gather([.. players.Select(static player => player.Avatar)]);
        return cast;
    }

    /// <summary>Two who think alike, before the stage.</summary>
    public Task PlayStoryboardAni(StoryCast cast, string assetid, params string[] nodes) => cast.Play(assetid, nodes, static () =>
    {
        MedEffectPanel.Current?.SetNameVisible(false, false);
        MedCore.CurMap.CamController.SetHepaiActive(true);
    });

    /// <summary>Up to five, in place of the stage, which rests meanwhile.</summary>
    public async Task PlayStoryboardAniFiveSlot(StoryCast cast, string assetid, IReadOnlyList<string> aryNodeId, Action loadFinish)
    {
        var cameras = MedCore.CurMap.CamController;
        try
        {
            await cast.Play(assetid, aryNodeId, () =>
            {
                cameras.SetAllCameraEnabled(false);
                loadFinish?.Invoke();
            });
        }
        finally
        {
            cameras.SetAllCameraEnabled(true);
        }
    }
}
