namespace App.Common.UISystem;

/// <summary>The four levels that panels lie on, higher ones above.</summary>
public enum UILayer { COMMON, Layer1, Layer2, Layer3 }
