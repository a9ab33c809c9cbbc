namespace Mercavia;

/// <summary>What a button says and does, for code that makes the buttons of others.</summary>
public readonly record struct LabelButtonData(IRxLocale Locale, Action Clicked);
