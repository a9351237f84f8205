using System.Collections.Generic;

namespace App.Modules.Chat.PrivateChat.Net;

/// <summary>What one avatar is playing. Every action message carries that of both.</summary>
public struct AnimInfoCollection
{
    public string SitAssetId;
    public List<string> HeldList;
    public string StateAssetId, ExpressionAssetId, TogetherAssetId;

    /// <summary>Asset to node.</summary>
    public Dictionary<string, string> CurrentNodes;
}
