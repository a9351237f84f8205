using System;
using System.Collections.Generic;

/// <summary>Pictures that the host wants of a user.</summary>
public class SnapshotRequestBean
{
    public string userInfo;
    public List<string> userInfoGroup;

    /// <summary>Names of the response's path fields.</summary>
    public List<string> snapImages;
}

/// <summary>Where each kind of picture lies.</summary>
public class SnapshotResponseBean
{
    public string scene;
    public bool success, finish;
    public string error;
    public string a_pose_path, has_state_path, empty_state_path, head_path, toy_card_path, a_pose_part_3d, group_chat_path, collocation_path;
    public string sit_state_path, prepareCam_path, publish_image;
}

/// <summary>A picture just taken; it owns its texture.</summary>
public class SnapshotResultBean : IDisposable
{
    public string SavePath;
    public Texture2D ScreenShotTexture2D;

    public void Dispose()
    {
        ScreenShotTexture2D.DestroySelf();
        ScreenShotTexture2D = null;
    }
}
