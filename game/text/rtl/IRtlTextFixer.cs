namespace Mercavia;

/// <summary>Puts a text into the order in which it is drawn from the left, for what can't do so itself.</summary>
public interface IRtlTextFixer
{
    string Fix(string input);
}

/// <summary>For languages that are written from the left.</summary>
public sealed class NullRtlFixed : IRtlTextFixer
{
    public string Fix(string input) => input;
}
