/*
 * Creates furniture by giving a new entity its model data, with a fresh skin id, before Finish
 * gets it.
 */
using System.Numerics;

public abstract partial class LogicWorld
{
    public ET_Furniture CreateFurniture(string assetId, Vector3? position = null)
    {
        var furniture = Begin<ET_Furniture>(position);
        furniture.AddCom<CM_Furniture>().data = new DT_Furniture(SkinIdGenerator.GenId(), assetId);
        return Finish(furniture, E_EntityType.Furniture, position);
    }
}
