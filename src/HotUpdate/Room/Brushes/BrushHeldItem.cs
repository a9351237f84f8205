/// <summary>Drags something that an avatar can hold.</summary>
public class BrushHeldItem(DragSession dragSession, string furnitureId, string spaceId) : BrushFurniture(dragSession, furnitureId, spaceId, false);
