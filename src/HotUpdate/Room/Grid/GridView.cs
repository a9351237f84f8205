/*
 * Shows the placement grids of one cube, with one scene part per surface below a common root. The
 * constructor builds the root and its empty parts first and then asks for a prefab, whose grids
 * Fill hangs below the parts of the same name. ShowGridType and Hide therefore work on the parts
 * whether or not Fill has run. Destroy sets m_pObj to null, which the other methods take as the
 * sign to do nothing.
 */
using System.Numerics;

/// <summary>The grids of one cube: on its floor, its walls and the piers beside it.</summary>
public class GridView
{
    const string Folder = "Assets/LocalShare/ExportBundle/ab_effect/ab_effect_zone/default/animPrefab/";
    const string m_s_resGridPath = Folder + "GridRoot.prefab", m_personoale_resGridPath = Folder + "GridRootPersonalSpace.prefab";
    const int m_nCellLeng = 4;

    /// <summary>
    /// The order has to match EnGridType, whose values index parts and extras; the names must also
    /// match the prefab's children, or Fill leaves that part empty.
    /// </summary>
    static readonly string[] names =
        ["GridDownWallRoot", "GridLeftWallRoot", "GridRightWallRoot", "GridDownWallRootLeftPlus", "GridDownWallRootRightPlus"];

    /// <summary>
    /// An entry of extras stays null until Fill finds a child "1" in that grid.
    /// </summary>
    readonly SceneObject[] parts = new SceneObject[names.Length], extras = new SceneObject[names.Length];
    SceneObject m_pGridRoot, m_pObj;

    public enum EnGridType { enDown, enLeft, enRight, enLeftPier, enRightPier }

    public GridView(SceneObject parent) =>
        InitGrid(DataManager.Instance.RoomDataModule.RoomType == App.RoomType.POI ? m_s_resGridPath : m_personoale_resGridPath, parent);

    void InitGrid(string path, SceneObject parent)
    {
        m_pGridRoot = parent;
        m_pObj = New("GridRoot", parent);
        for (int i = 0; i < names.Length; i++)
            parts[i] = New(names[i], m_pObj);
        ResourcesMgr.Instantiate(path, Fill);
    }

    static SceneObject New(string name, SceneObject parent)
    {
        var made = new SceneObject(name);
        Attach(made.Transform, parent);
        return made;
    }

    static void Attach(Transform child, SceneObject parent)
    {
        child.SetParent(parent.Transform);
        (child.LocalPosition, child.LocalRotation) = (default, Quaternion.Identity);
    }

    void Fill(SceneObject grids)
    {
        if (grids == null)
            return;
        // Destroy came before the prefab did, so the new instance has no root to hang on and is
        // removed here.
        if (m_pObj == null)
        {
            SceneObject.Destroy(grids);
            return;
        }
        Attach(grids.Transform, m_pObj);
        for (int i = 0; i < names.Length; i++)
            if (grids.Transform.Find(names[i]) is { } grid)
            {
                Attach(grid, parts[i]);
                grid.SceneObject.SetActive(true);
                extras[i] = grid.Find("1")?.SceneObject;
            }
    }

    /// <param name="cell">Where the cube is.</param>
    /// <param name="withExtra">The part of a pier's grid that reaches round the corner.</param>
    public void ShowGridType(EnGridType type, bool isShown, Cells cell, bool withExtra)
    {
        if (m_pObj == null)
            return;
        // Four cells make one unit of the scene, so a cell of (16, 0, 32) puts the root at (4, 0,
        // 8).
        m_pObj.Transform.LocalPosition = cell.ToVector() / m_nCellLeng;
        parts[(int)type].SetActive(isShown);
        if (type >= EnGridType.enLeftPier)
            extras[(int)type].Alive()?.SetActive(withExtra);
        // Hide turns off the root alone and the parts keep their own state, so showing one type
        // also brings back others that were left on.
        if (isShown)
            m_pObj.SetActive(true);
    }

    public void Hide()
    {
        if (m_pObj != null)
            m_pObj.SetActive(false);
    }

    public void Destroy()
    {
        if (m_pObj != null)
            SceneObject.Destroy(m_pObj);
        (m_pObj, m_pGridRoot) = (null, null);
    }
}
