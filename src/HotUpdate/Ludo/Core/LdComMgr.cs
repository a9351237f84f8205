/*
 * Creates the parts of the board and keeps them in two lists, one for map parts and one for items.
 * Both public creators go through the generic Create, and Update passes the call on to the map
 * parts first, then to the items.
 */
using System.Collections.Generic;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

public enum LdComponentType { LdMapCom, LdItemCom }

/// <summary>A part of the board, with what stands for it in the scene.</summary>
public class LdComponent
{
    public string m_strRes;
    public SceneObject m_obj;
    public LdComponentType m_type;

    public virtual void Create() { }
    public virtual void Update() { }
}

public class LdItemCom : LdComponent
{
    PropItem pbData;

    public LdItemCom() => m_type = LdComponentType.LdItemCom;

    public void SetData(PropItem told) => pbData = told;
}

/// <summary>All parts of the board.</summary>
public class LdComMgr(LdCore core) : LdBaseMgr(core)
{
    readonly List<LdMapCom> m_l_mapCom = [];
    readonly List<LdItemCom> m_l_itemCom = [];

    public LdMapCom CreateMapCom() => Create(m_l_mapCom);
    public LdItemCom CreateItemCom() => Create(m_l_itemCom);

    static T Create<T>(List<T> all) where T : LdComponent, new()
    {
        var made = new T();
        made.Create();
        all.Add(made);
        return made;
    }

    public void Update()
    {
        // No part may create another of its own kind from its Update: a list that grows during
        // foreach throws.
        foreach (var one in m_l_mapCom)
            one.Update();
        foreach (var one in m_l_itemCom)
            one.Update();
    }
}
