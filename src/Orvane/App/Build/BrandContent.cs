namespace Orvane;

/// <summary>What an edition of the program is called and shows of itself. There is one for each sport.</summary>
/// <param name="Logo">The drawing that stands for the program, from the splash to the window's icon.</param>
public sealed record BrandContent(string CompanyName, string ProductName, string Logo, SportContent Sport)
{
    const string Name = "Orvane";

    public static BrandContent Current => For(Configurator.Sport);

    public static BrandContent For(SPORTS sport) =>
        new(Name, $"{Name} {Globals.GetSportAsString(sport)}", "art/logo-mark.svg", SportContent.For(sport));
}
