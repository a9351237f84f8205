using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace VoiceRooms;

// What copies of the players act out before a camera of their own.
public partial class MedCharacterMgr
{
    /// <summary>The stage rests meanwhile.</summary>
    public async Task PlayStoryboard(StoryCast cast, string asset, IReadOnlyList<string> nodes, Action loaded)
    {
        var cameras = MedCore.CurMap.CamController;
        try
        {
            await cast.Play(asset, nodes, () =>
            {
                cameras.SetAllCameraEnabled(false);
                loaded?.Invoke();
            });
        }
        finally
        {
            cameras.SetAllCameraEnabled(true);
        }
    }
}
