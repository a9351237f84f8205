/// <summary>A head for detail pages. Their panel has one of its own, so this stays switched off.</summary>
public class TopViewDetailCell : Behaviour;
