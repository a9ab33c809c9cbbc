namespace Mercavia;

/// <summary>Regions as the first digit of the ids by which players tell each other their tables.</summary>
public static class TempPvpRegionCodeService
{
    /// <summary>Their places are their digits.</summary>
    public static IReadOnlyList<string> Codes { get; } = ["eu", "us", "asia", "ru"];

    /// <returns>"-1" for a region without a digit.</returns>
    public static string ConvertToDigit(string regionCode) => $"{Codes.ToList().IndexOf(regionCode)}";

    /// <exception cref="FormatException">No region has this digit.</exception>
    public static string ParseTempRegionCode(string regionCodeString) =>
        int.TryParse(regionCodeString, out int digit) && digit >= 0 && digit < Codes.Count
            ? Codes[digit]
            : throw new FormatException($"Can't parse:{regionCodeString} and convert to photon region code");
}
