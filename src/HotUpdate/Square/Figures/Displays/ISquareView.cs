using System;
using System.Numerics;

/// <summary>What one sees of an item.</summary>
public interface ISquareView : IDisposable
{
    string UniqueId { get; }
    SceneObject RootObject { get; }

    /// <summary>As seen from all views of its kind, like <see cref="Rotation"/>.</summary>
    Vector3 Position { get; set; }
    Quaternion Rotation { get; set; }
    void Select(bool isOn);
}

/// <summary>A view that can be chosen.</summary>
public interface ISelectView;

/// <summary>Leads from anything of a view that was touched to its item.</summary>
public class SquareViewDataComponent : Behaviour
{
    [Runtime] public ISquareItemBase SquareItem;
    [Runtime] public ISquareView SquareView;

    /// <summary>Null until somebody has measured.</summary>
    [Runtime] public SquareBoundsInfo boundsInfo;

    public void Init(ISquareView view, ISquareItemBase item) => (SquareView, SquareItem) = (view, item);
}
