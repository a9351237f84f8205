/*
 * Finds the player under the pointer and decides what a tap means. UpdateInput tells single from
 * double clicks, while UpdateInputForProfilePage measures how long the pointer was down. Both look
 * with Touched and open the card with ShowPage.
 */
namespace VoiceRooms;

// Taps on the players.
public partial class MedCharacterMgr
{
    const float Far = 1000, LongestTap = 0.5f, BetweenPages = 0.5f;

    MedCharacter tempPlayer;
    /// <summary>
    /// Below 0 means that no card has been opened by a single click yet.
    /// </summary>
    double m_fPageTime, lastSingleClickTime = -1;

    /// <summary>Before a round: one tap opens somebody's card, two poke them.</summary>
    public void UpdateInput()
    {
        if (Input.IsPointerPressed && !MedCore.HandleUIClick() && ListPlayer.Exists(static player => player.OnClickProp()))
            return;
        if (Input.IsPointerReleased && !MedCore.HandleUIClick() && Touched() is { } touched)
        {
            // Remembered, because the single click may be reported only in a later frame than the
            // release.
            tempPlayer = touched;
            if (DoubleClickDetector.IsDoubleClick())
            {
                if (touched.IsMe)
                    touched.PlayIdle(MedCharacter.MyIdleType.idle);
                else
                    touched.Avatar.GetCom<CM_AvatarSequenceSkillPlayController>()?.PlayRootPoke();
            }
        }
        // After a card at 10.0 a click at 10.3 is ignored, one at 10.5 counts.
        if (tempPlayer == null || !DoubleClickDetector.IsSingleClick() || Time.Now - lastSingleClickTime < BetweenPages && lastSingleClickTime >= 0)
            return;
        lastSingleClickTime = Time.Now;
        ShowPage(tempPlayer);
    }

    /// <summary>Within a round a short tap opens the card; a long one is for the answers.</summary>
    public void UpdateInputForProfilePage()
    {
        if (MedCore.HandleUIClick())
            return;
        if (Input.IsPointerPressed)
            m_fPageTime = Time.Now;
        // Pressed at 4.0, a release at 4.5 still opens the card, one at 4.6 does not.
        if (Input.IsPointerReleased && Time.Now - m_fPageTime <= LongestTap && Touched() is { } touched)
            ShowPage(touched);
    }

    /// <summary>
    /// Only colliders on the layer Player count, which LoadOk gives to the dressed avatar. Null
    /// without a camera or a hit.
    /// </summary>
    MedCharacter Touched() =>
        Camera.Main is { } camera && Physics.Raycast(camera.ScreenRay(Input.PointerPosition), out var hit, Far, Layers.Mask("Player")) ? GetPlayerFromObj(hit.Collider.Transform) : null;

    void ShowPage(MedCharacter player)
    {
        EventSystem.Answer();
        (Core.MedNode as MedianGameNode)?.OpenProfilePage(player.Uid);
    }
}
