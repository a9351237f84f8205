using System;

/// <summary>Where one meets strangers. No square has one yet.</summary>
public class SquareFloatingView(SquareFloatingInfo item, Transform parent, SquareMdu squareMdu) : SquareView(item, parent, squareMdu, "Floating-")
{
    public SquareFloatingInfo SquareFloatingInfo { get; } = item;

    /// <summary>There is nothing to load, and nobody may wait for it.</summary>
    public void LoadView(Action<bool> onComplete) => onComplete(false);

    public void ShowTransparent(bool enable) => RootObject.SetActive(!enable);
}

/// <summary>A creature. No square has one yet.</summary>
public class SquarePlimmoView(SquarePlimmoInfo item, Transform parent, SquareMdu squareMdu) : SquareView(item, parent, squareMdu, "Plimmo-")
{
    public SquarePlimmoInfo SquarePlimmoInfo { get; } = item;

    /// <summary>There is nothing to load, and nobody may wait for it.</summary>
    public void LoadView(Action<bool> onComplete) => onComplete(false);

    public void ShowTransparent(bool enable) => RootObject.SetActive(!enable);
    public void SetBubbleActive(bool active) { }
}
