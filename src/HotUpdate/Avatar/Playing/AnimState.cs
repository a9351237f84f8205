/// <summary>What figures of the board game and the quiz do. The names are also keys of their animations, the numbers are stored.</summary>
public enum AnimState
{
    /// <summary>
    /// The numbers come from the order alone, starting with none at 0, so a name put in or taken
    /// out in the middle would shift the stored ones after it: anim_hurt2 is 11 and anim_gohome is
    /// 12.
    /// </summary>
    none, anim_ready, anim_start, anim_idle, anim_move, anim_jump, anim_fly, anim_beat, anim_bebeat, beslow, anim_hurt, anim_hurt2,
    anim_gohome, teleport, restart, berocket, berobber, additem, anim_dice_default, anim_dice_roll, anim_dice_longpress,
    /// <summary>
    /// Names that differ only in a prefix are members of their own, with their own keys and
    /// numbers, such as happy, 29, and anim_happy, 30.
    /// </summary>
    anim_dice_afterroll, anim_movedodge, anim_idledodge, useItem1, useItem2, useItem3, useItem4, DisappearItem, happy, anim_happy,
    anim_disappoint, anim_useItem, anim_robber, anim_berobber, anim_sp_rocket, anim_teleport, anim_beteleport, anim_additem, anim_finalgo,
    anim_finalback, teleport_rise, beteleport_rise, teleport_loop, beteleport_loop, teleport_down, beteleport_down, finalback_up,
    finalback_loop, finalback_down, anim_changeitem, anim_itemidle, anim_air,

    // The quiz.
    dengdai, dati, dawanti, zhunbei, reshen, shuruzhong, jupai, sp_hepai, jiafen, jianfen, hepai, qinsong, sp_taotai, taotai, sp_win, win,
    /// <summary>
    /// The quiz doesn't start a new count: win is 68, so this line goes on at 69.
    /// </summary>
    anim_med_idle01, anim_med_idle02, anim_med_idle03, anim_med_start01, anim_med_start02, anim_med_start03, anim_med_wait01,
    anim_med_wait02, anim_med_wait03, anim_med_think, anim_med_submit, anim_med_timeout, anim_med_answer1_1, anim_med_answer1_2,
    anim_med_answer1_3, anim_med_answer1_4, anim_med_answer1_5, anim_med_answer2_1, anim_med_answer2_2, anim_med_answer2_3,
    anim_med_answer2_4, anim_med_answer2_5, anim_med_getmed, anim_med_lossmed, anim_med_allmed, anim_med_sp_compatible1,
    anim_med_sp_compatible2, anim_med_sp_compatible3, anim_med_win, anim_med_sp_win, anim_med_end_compatible, anim_med_end_win,
    /// <summary>
    /// New names go after this one, where they move no stored number.
    /// </summary>
    anim_med_end_idle,
}
