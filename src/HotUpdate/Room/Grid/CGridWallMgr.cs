/*
 * Keeps a GridView for each cube of the room under one root and switches the floor, wall and pier
 * grids in it. ShowGrid first adds missing views, then matches records to views by their position
 * in the list. HideAllGrid keeps the views for the next time, while Destroy drops them together
 * with the root that they were made with.
 */
using System.Collections.Generic;
using System.Numerics;
using static GridView.EnGridType;

/// <summary>Grids on floors, walls and piers, while something is being placed.</summary>
public class CGridWallMgr(string uid) : RoomBaseComponent(uid)
{
    readonly List<GridView> m_l_pGrid = [];
    SceneObject m_pGridRoot;

    public class GridShowData
    {
        public bool showLeft, showRight, showFloor, showLeftPier, showRightPier, hideLeftPierNeat, hideRightPierNeat;
        public Cells v3IntPos;
    }

    void InitRoot()
    {
        if (m_pGridRoot != null)
            return;
        m_pGridRoot = new("CGridWallMgr");
        RoomUtil.SetFurnitureToRoot(m_pGridRoot.Transform, SpaceId);
        (m_pGridRoot.Transform.LocalPosition, m_pGridRoot.Transform.LocalRotation) = (default, Quaternion.Identity);
    }

    /// <summary>One for each cube, made anew.</summary>
    public void InitRes()
    {
        // Serves as a reset here: the root is null afterwards, so InitRoot makes a new one.
        Destroy();
        AddMissing();
    }

    void AddMissing()
    {
        InitRoot();
        // When any link of this chain is missing the count is 0, and no views are added.
        int cubes = World.GetCRoomSpace(World.GetCRoomDataModuleData(SpaceId)?.RoomDataModule?.SpaceId)?.RoomSpaces?.Count ?? 0;
        // Only grows: three views stay three when the room shrinks to two cubes, until InitRes
        // starts anew.
        while (m_l_pGrid.Count < cubes)
            m_l_pGrid.Add(new(m_pGridRoot));
    }

    /// <summary>One record for each cube. Nothing shows when there are more records than cubes.</summary>
    public void ShowGrid(List<GridShowData> grids)
    {
        AddMissing();
        // Returns before touching a view, so the grids stay as they were.
        if (grids.Count > m_l_pGrid.Count)
            return;
        // With five views and three records, views 3 and 4 are hidden.
        for (int i = 0; i < m_l_pGrid.Count; i++)
            if (i < grids.Count)
                Show(m_l_pGrid[i], grids[i]);
            else
                m_l_pGrid[i].Hide();
    }

    /// <summary>
    /// The last argument is true for a pier unless its hide flag is set, so a fresh record asks for
    /// it; floor and walls pass false.
    /// </summary>
    static void Show(GridView view, GridShowData shown)
    {
        view.ShowGridType(enLeft, shown.showLeft, shown.v3IntPos, false);
        view.ShowGridType(enRight, shown.showRight, shown.v3IntPos, false);
        view.ShowGridType(enDown, shown.showFloor, shown.v3IntPos, false);
        view.ShowGridType(enLeftPier, shown.showLeftPier, shown.v3IntPos, !shown.hideLeftPierNeat);
        view.ShowGridType(enRightPier, shown.showRightPier, shown.v3IntPos, !shown.hideRightPierNeat);
    }

    public void HideAllGrid()
    {
        foreach (var view in m_l_pGrid)
            view.Hide();
    }

    public override void Destroy()
    {
        if (m_pGridRoot != null)
            SceneObject.Destroy(m_pGridRoot);
        m_pGridRoot = null;
        m_l_pGrid.Clear();
    }
}
