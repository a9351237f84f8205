/// <summary>What a cell of a grid of cards stands for: a card, a gap in the last row, or the end of the list.</summary>
public enum PropItemState { Normal, Empty, NoMoreTips, LoadingTips }
