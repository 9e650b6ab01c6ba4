using System.Text;

namespace Engine.Desktop;

/// <summary>Speaks to the terminal that started the program. Once that is closed, nobody listens, and nothing fails.</summary>
sealed class Terminal(TextWriter voice) : TextWriter
{
    public override Encoding Encoding => voice.Encoding;

    public override void Write(char letter) => Write(letter.ToString());

    public override void WriteLine(string? words) => Write(words + NewLine);

    public override void Write(string? words)
    {
        try
        {
            voice.Write(words);
        }
        catch (IOException)
        {
        }
    }
}
