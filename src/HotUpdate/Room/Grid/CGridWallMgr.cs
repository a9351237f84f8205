using System.Collections.Generic;

/// <summary>Grids on floors, walls and piers, while something is being placed.</summary>
public class CGridWallMgr(string uid) : RoomBaseComponent(uid)
{
    public class GridShowData
    {
        public bool showLeft, showRight, showFloor, showLeftPier, showRightPier, hideLeftPierNeat, hideRightPierNeat;
        public Cells v3IntPos;
    }

    public void InitRes() { }
    public void ShowGrid(List<GridShowData> grids) { }
    public void HideAllGrid() { }
}
