/*
 * Puts one text into a tag's box and fits the box to it before the layout around it is rebuilt.
 */
namespace KivoroFramework;

/// <summary>Something that the other one likes.</summary>
public class FloatingTagContentCellItem : UIItemViewRef<APP.FloatingTagContentCellItemRef>
{
    public void SetData(string text)
    {
        viewRef.TxtBox.text = text;
        viewRef.TxtBox.UpdateTextBoxSize();
        Layout.Rebuild((RectTransform)Transform);
    }
}
