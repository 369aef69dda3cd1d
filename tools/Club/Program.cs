/*
 * Turns the command line into one club's edition and an exit code: 0 when it is made, 1 when a
 * mistake was reported in plain sentences, 2 when the first word is no brand.
 */
using Club;

const string Help = """
    Makes what a club's athletes get, for Windows, macOS and Linux, in artifacts/BRAND.

    dotnet run --project tools/Club -- BRAND [-r win-x64] [-p:BuildType=Beta] [-p:Sport=Soccer] [-p:Service=ADDRESS] ...

      BRAND     a folder of assets/brands, or the way to any other
      -r        only for one system: win-x64, osx-arm64 or linux-x64
      -p        in place of what the folder's club.json says, or Production
    """;

if (args is not [var brand, .. var rest] || brand.StartsWith('-'))
{
    Console.Error.WriteLine(Help);
    return 2;
}

try
{
    new Edition(brand, rest).Make();
    return 0;
}
catch (InvalidDataException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    return 1;
}
