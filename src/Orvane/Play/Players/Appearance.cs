using Engine;

namespace Orvane;

/// <summary>What an athlete looks like without the jersey.</summary>
/// <param name="Height">In metres.</param>
/// <param name="SkinTone">From 0.25, darkest, to 1, lightest.</param>
public sealed record Appearance(float Height, float SkinTone, Color HairColor)
{
    const float DarkestSkinTone = 0.25f, SkinToneCutoff = 0.6f, LightestSkinTone = 1;
    const double ChanceOfRareHairColor = 0.01;

    /// <summary>Drawn by lot, but the same in every play: users get to know their athletes.</summary>
    public static Appearance Of(string playerId, string label)
    {
        var lot = new Random(StableHash(playerId));
        float skin = DarkestSkinTone + (LightestSkinTone - DarkestSkinTone) * lot.NextSingle();
        IReadOnlyList<Color> usual = skin <= SkinToneCutoff ? TuningConstants.HairColorsDarkSkin : TuningConstants.HairColorsLightSkin;
        IReadOnlyList<Color> colors = lot.NextDouble() <= ChanceOfRareHairColor ? TuningConstants.HairColorsRare : usual;
        return new Appearance(HeightOf(label), skin, colors[lot.Next(colors.Count)]);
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
