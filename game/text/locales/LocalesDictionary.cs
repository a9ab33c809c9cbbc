namespace Mercavia;

/// <summary>Base of the classes of <c>Locales</c>, which the generator writes from content/texts/keys.tsv.</summary>
public class LocalesDictionary
{
    protected static RxLocale Create(string key, params object?[] args) => Localization.GetRxLocale(key, args)!;
}
