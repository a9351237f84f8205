/// <summary>Drags what the user's own avatar sits in, with the avatar.</summary>
public class BrushPropsBase(DragSession dragSession, string furnitureId, string spaceId) : BrushFurniture(dragSession, furnitureId, spaceId, false);
