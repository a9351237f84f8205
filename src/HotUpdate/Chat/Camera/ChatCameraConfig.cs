using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>What of the host's page is open.</summary>
public enum ChatCameraType { Normal, PopupKeyboard, OpenInteractivePanel, OpenMorePanel, ViewChatRecords, FewWords }

/// <summary>Where the camera stands for each part of the host's page. Only the first device counts.</summary>
public class ChatCameraConfig : Behaviour
{
    public List<DeviceParam> DeviceList = [];
}

[Serializable]
public class DeviceParam
{
    public string name;
    public Range aspectRatioRange = new();
    public List<CameraParam> cameraList = [];
}

[Serializable]
public class Range
{
    public float min, max;
}

[Serializable]
public class CameraParam
{
    public ChatCameraType cameraType;

    /// <summary>Half the height that it sees.</summary>
    public float size;

    public Vector3 position;

    /// <summary>How much of the screen the host's page covers.</summary>
    public float nativePercent;

    public float securitySizeMax;
}
