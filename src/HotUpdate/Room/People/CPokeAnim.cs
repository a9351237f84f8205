public class CPokeAnim(string uid) : CPassiveAnim(uid);
