/// <summary>Types its text, one letter after the other, as soon as it is there.</summary>
public class FloatingTextTypeWriter : Behaviour
{
    public Label textComponent;

    /// <summary>Seconds a letter.</summary>
    public float typingSpeed = 0.05f;
    public string fullText = "";

    void Start()
    {
        if (textComponent == null)
            return;
        textComponent.Text = "";
        this.Life.Play(async () =>
        {
            string currentText = "";
            foreach (char letter in fullText)
            {
                textComponent.Text = currentText += letter;
                await this.Life.Wait((int)(typingSpeed * 1000));
            }
        });
    }
}
