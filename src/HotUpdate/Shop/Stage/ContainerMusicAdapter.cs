/// <summary>The same for a record player.</summary>
public class ContainerMusicAdapter : ShopPropAdapter;
