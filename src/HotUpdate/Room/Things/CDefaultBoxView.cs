public class CDefaultBoxView(string uid) : CFurnitureView(uid);
