using System.Collections.Generic;

namespace KivoroFramework;

// The three avatars: one listens while its user writes, one turns through poses while the server thinks, one acts out the post.
public partial class ShowOffMainPanel
{
    internal EtPlayer _etIdlePlayer, _etLoading, _etPlayer;
    internal Transform _etIdlePlayerParent, _etLoadingParent, _etPlayerParent;

    /// <summary>The one that acts out the post.</summary>
    internal ET_Avatar _etAvatar;

    /// <summary>The user's own outfits; "normal" is the everyday one.</summary>
    readonly Dictionary<string, DT_DressUp> _dtDressUps = [];

    public void TweenAvatarPosByLineNumber() { }
    public void TweenAvatarPosByReset() { }
}
