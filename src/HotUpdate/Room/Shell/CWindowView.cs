public class CWindowView(string uid) : CFurnitureView(uid);
