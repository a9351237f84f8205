/*
 * Overwrites the camera handed in with the board's main one, or null without Cameras.
 */
using KivoroGame;

public partial class UIFollowGameObject
{
    static partial void FindBoardCamera(ref Camera camera) => camera = LdCore.Instance.Cameras?.mainCamera;
}
