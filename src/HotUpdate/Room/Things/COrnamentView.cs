public class COrnamentView(string uid) : CFurnitureView(uid);
