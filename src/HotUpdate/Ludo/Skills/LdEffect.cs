using System;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

public enum Effect_usePlayer { target = 1, self }

public enum Effect_trigger { after_use = 1, after_use_effect, after_target_effect, after_move, after_choes, after_special_show, after_dice }

/// <summary>What somebody does when a prop has been used, in the words of the server's list.</summary>
public class LdEffect(PropEffect told)
{
    readonly Effect_usePlayer usePlayer = Enum.Parse<Effect_usePlayer>(told.EffectTarget);

    public Effect_trigger EffectTrigger { get; } = Enum.Parse<Effect_trigger>(told.EffectTrigger);

    public void Play(LdCharacter self, LdCharacter target) => (usePlayer == Effect_usePlayer.self ? self : target).Act(told.AssetId, told.NodeId is { Length: > 0 } node ? node : "0");
}
