/*
 * Gives the square's states and displays the types they work with: what a view offers, an actor
 * that holds a position, and agents that tie an item to its actor. An agent takes its id from its
 * current item, while the actor carries an id and a position of its own. The agent's concrete type
 * matters, since SquareItemInitState picks the loading state from it.
 */
using System;
using System.Numerics;

// Stands for the people and what one sees of them until they come; goes with them.
public interface ISquareView : IDisposable
{
    string UniqueId { get; }
    SceneObject RootObject { get; }
    Vector3 Position { get; set; }
    Quaternion Rotation { get; set; }
    void Select(bool isOn);
}

/// <summary>
/// Leads from a scene object back to its item and view.
/// </summary>
public class SquareViewDataComponent : Behaviour
{
    [Runtime] public ISquareItemBase SquareItem;
    [Runtime] public ISquareView SquareView;
}

public interface IPositionProvider
{
    Vector3 GetPosition();
    void SetPosition(Vector3 position);
}

public class SquareAgentActor(string uniqueId, Vector3 size) : IGridActor, IPositionProvider
{
    Vector3 _position;

    public bool IsRegistered { get; set; }
    public string UniqueId { get; set; } = uniqueId;
    public Vector3 Size { get; } = size;
    /// <summary>
    /// Half the longer ground side, with height ignored: a size of (1, 2, 3) gives 1.5.
    /// </summary>
    public float Radius => MathF.Max(Size.X, Size.Z) / 2;

    public void OnConfiguration() { }
    /// <summary>
    /// No cell is refused, whatever the position.
    /// </summary>
    public bool CheckPosition((int x, int y) pos) => true;
    public Vector3 GetPosition() => _position;
    public void SetPosition(Vector3 position) => _position = position;
}

public class SquareDisplayGroup(SquareMdu squareMdu) : IGroup
{
    public readonly SquareMdu SquareMdu = squareMdu;

    public override void Init() { }
    public override void Dispose() { }
    public void OnPause() { }
    public void OnResume() { }
    public void OnUpdate() { }
}

public class SquareBaseAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor) : IDisposable
{
    public SquareMdu SquareMdu { get; } = squareMdu;
    public ISquareItemBase SquareItemBase { get; protected set; } = item;
    public SquareAgentActor SquareActor { get; } = actor;
    /// <summary>
    /// Read through the item, so UpdateSquareItemBase with another item changes this id, while
    /// SquareActor keeps the one it has.
    /// </summary>
    public string UniqueId => SquareItemBase.UniqueId;
    /// <summary>
    /// Null here, so the states test it before they touch a view.
    /// </summary>
    public ISquareView View => null;

    public void OnInit() { }
    public void OnUpdate() { }
    public void OnResume() { }
    public void OnPause() { }
    public void OnHide(float direction) { }
    public void CloakSelf(bool enable) { }
    public void Dispose() { }
    public void UpdateSquareItemBase(ISquareItemBase item) => SquareItemBase = item;
}

/// <summary>
/// These agents add no members to the base; the type itself tells them apart when a state switches
/// on its owner.
/// </summary>
public class SquareShowOffAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor) : SquareBaseAgent(squareMdu, item, actor);
public class SquareUserAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor) : SquareBaseAgent(squareMdu, item, actor);
public class SquareFloatingAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor) : SquareBaseAgent(squareMdu, item, actor);
public class SquareEmptyItemAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor) : SquareBaseAgent(squareMdu, item, actor);
public class SquarePlimmoAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor) : SquareBaseAgent(squareMdu, item, actor);
public class SquareStatePostAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor) : SquareBaseAgent(squareMdu, item, actor);
