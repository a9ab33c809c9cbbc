/*
 * Gives the emoji in a SmileMessage their numbers, running from 1 to 24 without a gap; 0, the
 * enum's default, names none.
 */
namespace Mercavia;

/// <summary>The emoji that players show, by the pack that has them.</summary>
public enum Smile
{
    Pack_00_Smile_01 = 1,
    Pack_00_Smile_02 = 2,
    Pack_00_Smile_03 = 3,
    Pack_00_Smile_04 = 4,
    Pack_00_Smile_05 = 5,
    Pack_00_Smile_06 = 6,
    Pack_00_Smile_07 = 7,
    Pack_00_Smile_08 = 8,
    Pack_00_Smile_09 = 9,
    Pack_00_Smile_10 = 10,
    Pack_00_Smile_11 = 11,
    Pack_00_Smile_12 = 12,
    Pack_00_Smile_13 = 13,
    Pack_00_Smile_14 = 14,
    Pack_00_Smile_15 = 15,
    Pack_00_Smile_16 = 16,
    /// <summary>
    /// The numbering goes on from the first pack's 16 instead of starting again.
    /// </summary>
    Pack_01_Sticker_01 = 17,
    Pack_01_Sticker_02 = 18,
    Pack_01_Sticker_03 = 19,
    Pack_01_Sticker_04 = 20,
    Pack_01_Sticker_05 = 21,
    Pack_01_Sticker_06 = 22,
    Pack_01_Sticker_07 = 23,
    Pack_01_Sticker_08 = 24,
}
