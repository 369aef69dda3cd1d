using Engine;

namespace Orvane;

/// <summary>What an athlete looks like without the jersey.</summary>
/// <param name="Height">In metres.</param>
/// <param name="SkinTone">From 0.25, darkest, to 1, lightest.</param>
public sealed record Appearance(float Height, float SkinTone, Color HairColor)
{
    const float DarkestSkinTone = 0.25f, SkinToneCutoff = 0.6f, LightestSkinTone = 1;
    const double ChanceOfRareHairColor = 0.01;

    static readonly uint[] darkSkinHair = [0x14100E, 0x1C1512, 0x2A1D16, 0x0F0D0D];
    static readonly uint[] lightSkinHair = [0x2A1D16, 0x4A3222, 0x6B4A2F, 0x8A6B42, 0xB8935A, 0x1C1512];
    static readonly uint[] rareHair = [0x9A4A24, 0xD8C08A, 0x8C8C8C];

    /// <summary>Drawn by lot, but the same in every play: users get to know their athletes.</summary>
    public static Appearance Of(string playerId, string label)
    {
        var lot = new Random(StableHash(playerId));
        float skin = DarkestSkinTone + (LightestSkinTone - DarkestSkinTone) * lot.NextSingle();
        uint[] usual = skin <= SkinToneCutoff ? darkSkinHair : lightSkinHair;
        uint[] colors = lot.NextDouble() <= ChanceOfRareHairColor ? rareHair : usual;
        return new Appearance(HeightOf(label), skin, Color.FromRgb(colors[lot.Next(colors.Length)]));
    }

    static float HeightOf(string label) => label.ToUpperInvariant() switch
    {
        "PG" => 1.854f,
        "SG" => 1.905f,
        "PF" => 2.007f,
        "C" => 2.057f,
        _ => 1.956f,
    };

    /// <summary>The program's own hash of a text differs from start to start.</summary>
    static int StableHash(string text)
    {
        uint hash = 2166136261;
        foreach (char c in PlayerIdUtils.BaseId(text)) hash = (hash ^ c) * 16777619;
        return (int)hash;
    }
}
