using System.Globalization;

namespace Engine.Text;

/// <summary>Classifies characters for typefaces and line breaks.</summary>
static class Characters
{
    public static bool IsThai(int character) => character is >= 0x0E00 and <= 0x0E7F;

    /// <summary>Chinese, Japanese and Korean characters with their punctuation and wide forms.</summary>
    public static bool IsEastAsian(int character) =>
        character is >= 0x1100 and <= 0x11FF or >= 0x2E80 and <= 0xA4CF or >= 0xAC00 and <= 0xD7FF
            or >= 0xF900 and <= 0xFAFF or >= 0xFE30 and <= 0xFE4F or >= 0xFF00 and <= 0xFFEF or >= 0x20000 and <= 0x3FFFF;

    /// <summary>Korean separates its words by spaces and breaks lines only there.</summary>
    public static bool IsKorean(int character) => character is >= 0x1100 and <= 0x11FF or >= 0x3130 and <= 0x318F or >= 0xAC00 and <= 0xD7FF;

    /// <summary>Controls joining, direction or line breaks, and needs no glyph.</summary>
    public static bool IsInvisible(int character) => character is >= 0x200B and <= 0x200F or >= 0x202A and <= 0x202E or >= 0x2060 and <= 0x206F or 0xFEFF;

    public static bool IsMark(int character) =>
        character is 0x200D or >= 0xFE00 and <= 0xFE0F
        || character > 0x2FF && CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;
}
