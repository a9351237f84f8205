/// <summary>
/// Hands its uid to CFurniture and adds nothing of its own.
/// </summary>
public class CPhotoBoard(string uid) : CFurniture(uid);
