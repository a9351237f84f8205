public enum PrivateTrapType { Init, Default, Interactive }

public enum PrivateTrapSide { Left, Right }

/// <summary>A place where an avatar may stand.</summary>
public class PrivateChatTrap : Behaviour
{
    public PrivateTrapInfo trapInfo = new();

    /// <summary>Carries the avatar.</summary>
    public Transform humanObj;
}

[System.Serializable]
public class PrivateTrapInfo
{
    public PrivateTrapType TrapType;
    public PrivateTrapSide TrapSide;
}
