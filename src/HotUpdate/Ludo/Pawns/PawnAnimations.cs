/*
 * Answers which asset and node to play for a state of a pawn. Of takes the configured asset if
 * there is one and otherwise looks in a fixed table, built once. States may share an asset:
 * anim_happy, happy and win all play the same one. A state without an entry, such as none, gives
 * two empty strings instead of an exception, so whoever calls must be ready for an empty asset.
 */
using System.Collections.Generic;
using static AnimState;

namespace KivoroGame;

/// <summary>What a pawn plays unless the server names something else: animation and node, "0" for the first.</summary>
static class PawnAnimations
{
    /// <summary>
    /// Each of these serves four states: one starts at the first node, the other three name a node
    /// of their own. So anim_teleport is Sending with "0", while teleport_rise, teleport_loop and
    /// teleport_down are Sending with nodes ending in 110, 120 and 130. The constant keeps the four
    /// on one asset; whoever changes it must check the three nodes too.
    /// </summary>
    const string Sending = "250410084223103000010310", Sent = "250410084330103000011810", Bouncing = "250409111617103000001410";

    /// <summary>
    /// Filled through the indexer, so a state listed twice raises no error: the later entry
    /// silently wins. A node goes with the asset beside it, so the two change together.
    /// </summary>
    static readonly Dictionary<AnimState, (string Asset, string Node)> all = new()
    {
        [anim_ready] = ("241128104133101200009310", "0"), [anim_start] = ("22092816281601010000012", "0"), [anim_idle] = ("22092821120901010000015", "6060300310"),
        [anim_move] = ("241029093526101100000610", "0"), [anim_jump] = ("240820075815100800002610", "0"), [anim_fly] = ("240826081221100800006810", "0"),
        [anim_beat] = ("250408094255103000008110", "0"), [anim_bebeat] = ("250408094416103000009310", "6020010210"), [beslow] = ("250305061513102600004410", "0"),
        [anim_hurt] = ("250408120952103000012210", "0"), [anim_hurt2] = ("250409065444103000007410", "0"), [anim_gohome] = ("250408120952103000012210", "0"),
        [additem] = ("250411102700103000011010", "0"), [anim_dice_default] = ("250224065155102400006110", "0"), [anim_dice_roll] = ("250224065155102400006210", "0"),
        [anim_dice_longpress] = ("250224065155102400006310", "0"), [anim_dice_afterroll] = ("250224065155102400006410", "0"), [anim_movedodge] = ("250305061108102600003510", "0"),
        [anim_idledodge] = ("250305040109102600012610", "0"), [anim_happy] = ("250328030527103000004010", "0"), [anim_disappoint] = ("250328031250103000006910", "0"),
        [anim_useItem] = ("2150328031250103000006910", "0"), [anim_robber] = ("250414050222103000000310", "0"), [anim_berobber] = ("250417092410103000005810", "0"),
        [anim_finalgo] = ("250414040100103000007710", "0"), [anim_air] = ("250424140524103000009010", "0"),
        [teleport] = ("22120718484001020000015", "6060530111"), [restart] = ("241217024732101800012510", "0"), [berocket] = ("22092816272201010000012", "6020010210"),
        [berobber] = ("22100723490301010000015", "6060280111"), [useItem1] = ("240921075407101000012410", "0"), [useItem2] = ("240821034139100800000810", "0"),
        [useItem3] = ("250207033050102100004410", "0"), [useItem4] = ("240820064232100800003810", "0"), [DisappearItem] = ("241119060934101100001210", "0"),
        [happy] = ("250328030527103000004010", "0"), [anim_sp_rocket] = ("250305061513102600004410", "0"), [anim_teleport] = (Sending, "0"), [anim_beteleport] = (Sent, "0"),
        [anim_additem] = ("250411102700103000011010", "0"), [anim_finalback] = (Bouncing, "0"), [dengdai] = ("240820064232100800003810", "0"), [dati] = ("250415072558103000009310", "0"),
        [dawanti] = ("240921112239101000012310", "0"), [zhunbei] = ("241122035636101100003610", "0"), [reshen] = ("250212064937102100012410", "0"),
        [shuruzhong] = ("230923124012010100000110", "0"), [jupai] = ("250415072558103000009310", "0"), [sp_hepai] = ("250514041429103100003010", "0"), [jiafen] = ("22101122104101010000012", "0"),
        [jianfen] = ("22101122162501010000012", "0"), [hepai] = ("241225025524101900006610", "0"), [qinsong] = ("241213083734101800000410", "0"),
        [sp_taotai] = ("250414034657103000000910", "0"), [taotai] = ("241217024732101800012510", "0"), [sp_win] = ("250414054502103000008910", "0"), [win] = ("250328030527103000004010", "0"),
        [teleport_rise] = (Sending, "6240030110"), [teleport_loop] = (Sending, "6240030120"), [teleport_down] = (Sending, "6240030130"),
        [beteleport_rise] = (Sent, "6240040110"), [beteleport_loop] = (Sent, "6240040120"), [beteleport_down] = (Sent, "6240040130"),
        [finalback_up] = (Bouncing, "6220160110"), [finalback_loop] = (Bouncing, "6220160120"), [finalback_down] = (Bouncing, "6220160130"),
    };

    /// <summary>
    /// A configured asset gets node "0" even where the table names another: anim_idle has node
    /// 6060300310 by itself, but "0" as soon as an asset is configured. Null and empty both count
    /// as not configured.
    /// </summary>
    public static (string Asset, string Node) Of(AnimState state, string configured) => !string.IsNullOrEmpty(configured) ? (configured, "0") : all.GetValueOrDefault(state, ("", ""));
}
