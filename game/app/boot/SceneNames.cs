namespace Mercavia;

/// <summary>The scenes of the program.</summary>
public static class SceneNames
{
    public const string Main = "Main";

    /// <summary>Logos, then the main scene.</summary>
    public const string PressAnyButton = "PressAnyButton";

    /// <summary>Logos and terms, then the main scene.</summary>
    public const string AcceptTermsAndPolicy = "AcceptTermsAndPolicy";
}
