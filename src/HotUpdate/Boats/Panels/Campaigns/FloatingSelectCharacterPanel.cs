/*
 * Fills the shared drawing panel with the roles of a play. The base shows the pictures, turns the
 * wheel and calls Given or Draw; the result passes through Select while the wheel still turns, and
 * Finish follows when it has come to rest.
 */
using System;
using Boot.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>Who one is in the play.</summary>
public class FloatingSelectCharacterPanel : FloatingSelectPanel<APP.FloatingSelectCharacterPanelRef, RoleInfo>
{
    protected override Label Description => viewRef.TxtDes;
    /// <summary>
    /// Paired with the candidates in order; a sixth candidate would have no picture.
    /// </summary>
    protected override Image[] Pictures => [viewRef.ImgRole1, viewRef.ImgRole2, viewRef.ImgRole3, viewRef.ImgRole4, viewRef.ImgRole5];
    protected override FloatingSelectAnim Wheel => viewRef.FloatingSelectAnim;
    protected override (string, string) Keys => ("world_floating_matching_activity_couple_lottery_ing", "world_floating_matching_activity_couple_lottery_results");
    protected override RoleInfo Given => Model.SelfRoleInfo;
    protected override void Draw(Action<Answer<RoleInfo>> then) => FloatingMdu.FloatingNet.GetFloatingDrawRoleInfo(Life, FloatingId, CampaignId, then);
    protected override (string, string, string) Describe(RoleInfo one) => (one.RoleId, one.RoleName, one.RoleIcon);
    protected override void Finish() => Model.IsRoleDrawAnimFinished = true;

    protected override void Select(RoleInfo drawn)
    {
        // Stored before the wheel stops, so the end of the animation has its own flag in Finish.
        Model.SelfRoleInfo = drawn;
        FloatingBusinessTrackHelper.ShowFloatingSelectCharacterPanelFinish(drawn.RoleId, FloatingId);
    }
}
