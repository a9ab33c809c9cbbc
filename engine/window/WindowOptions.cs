namespace Mercavia.Engine;

/// <summary>How a program's window begins.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>Stands for the program in the system's lists.</summary>
    public Sprite? Icon { get; init; }

    /// <summary>Which means of drawing are tried.</summary>
    public Graphics Graphics { get; init; }

    /// <summary>Decides how the window opens. The system's video has started by then: what other threads did meanwhile is ready.</summary>
    public Action? BeforeOpening { get; init; }

    /// <summary>Ends the program after so many frames; 0 lets it run.</summary>
    public int Frames { get; init; }
}

public enum Graphics
{
    /// <summary>The graphics processor where there is a real one, else the processor.</summary>
    Best,

    /// <summary>Always the processor.</summary>
    Software,

    /// <summary>OpenGL even where software only plays a graphics processor: slow, for trying things out.</summary>
    OpenGl,
}
