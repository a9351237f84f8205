/// <summary>The movements of one card, beside it.</summary>
public class ActionListItem : UIItemViewRef<APP.ActionListItemRef>;
