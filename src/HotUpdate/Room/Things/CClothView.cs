public class CClothView(string uid) : CFurnitureView(uid);
