/*
 * Builds a club's brand into programs for up to three systems and wraps each for sending. The
 * constructor asks msbuild for the names, so a bad record stops everything before the first
 * publish. Make then paints the icons once and, system by system, publishes and wraps the result
 * as a setup program or a .tar.gz. Both steps hand the same properties to dotnet, so names and
 * build agree. Paths start at the current folder, which has to be the one that holds src.
 */
using System.Formats.Tar;
using System.IO.Compression;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Club;

/// <summary>A club's edition of the program, from its folder to what is sent to athletes.</summary>
sealed class Edition
{
    const string Project = "src/Orvane.Desktop";

    static readonly (string Runtime, string Name)[] Systems = [("win-x64", "Windows"), ("osx-arm64", "macOS"), ("linux-x64", "Linux")];

    readonly (string Runtime, string Name)[] systems;
    readonly string[] properties;
    readonly string product, company, version, brandFolder, folder;

    public Edition(string brand, string[] options)
    {
        int runtime = Array.IndexOf(options, "-r");
        // With -r as the last word there is nothing behind it: the lookup gives null, no system
        // matches, and the next line complains.
        systems = runtime < 0 ? Systems : [.. Systems.Where(system => system.Runtime == options.ElementAtOrDefault(runtime + 1))];
        if (systems.Length == 0) throw new InvalidDataException($"Behind -r stands one of {string.Join(", ", Systems.Select(system => system.Runtime))}.");
        // -r and the word behind it are taken out, the rest goes to dotnet as it came: "-r win-x64
        // -p:Sport=Soccer" leaves only -p:Sport=Soccer behind the brand.
        properties = [$"-p:Brand={Escape(brand)}", .. options.Where((_, i) => runtime < 0 || i != runtime && i != runtime + 1)];

        // Mistakes in the club's record are found here, before anything takes its time.
        string answer = Command.Run("dotnet", ["msbuild", Project, "-nologo", "-t:NameAfterBrand", "-getProperty:Product,Company,Version,BrandFolder", .. properties]);
        // msbuild answers in JSON because several properties are asked for; for a single one it
        // would print the bare value.
        JsonElement said = JsonDocument.Parse(answer).RootElement.GetProperty("Properties");
        string Said(string name) => said.GetProperty(name).GetString()!;
        (product, company, version, brandFolder) = (Said("Product"), Said("Company"), Said("Version"), Said("BrandFolder"));
        folder = Path.GetFullPath(Path.Combine("artifacts", Path.GetFileName(brandFolder)));
    }

    public void Make()
    {
        string icons = Path.Combine(folder, "icons");
        Logos.Paint(brandFolder, icons);
        foreach ((string runtime, string name) in systems)
        {
            Console.WriteLine($"{product} for {name} ...");
            // What a Mac shows as one program is a folder of its own already.
            string parent = Path.Combine(folder, name), made = Path.Combine(parent, name == "macOS" ? $"{product}.app" : product);
            // Publishing overwrites but does not clear, so files of an earlier build would stay
            // and be packed as well.
            if (Directory.Exists(made)) Directory.Delete(made, recursive: true);
            Command.Run("dotnet", ["publish", Project, "-c", "Release", "-r", runtime, "--self-contained", "-o", Escape(name == "macOS" ? parent : made),
                $"-p:IconFolder={Escape(icons)}/", .. properties]);
            Console.WriteLine($"  {made}\n  {(name == "Windows" ? MakeSetup(made, icons) : Pack(made, name))}");
        }
    }

    /// <summary>Signs in names that mean something to the build.</summary>
    static string Escape(string path) => Regex.Replace(path, "[%*?@$();',]", sign => $"%{(int)sign.Value[0]:X2}");

    string MakeSetup(string made, string icons)
    {
        string setup = Path.Combine(folder, $"{product} Setup.exe");
        if (Command.Find("makensis", "C:/Program Files (x86)/NSIS/makensis.exe") is not { } maker)
            return "There is no setup program: makensis makes it, which comes with NSIS. The folder is complete without it.";
        // Windows wants four numbers, whatever the version looks like.
        string number = string.Join('.', version.Split('-')[0].Split('.').Concat(["0", "0", "0"]).Take(4));
        Command.Run(maker, ["-V2", $"-DPRODUCT={Quote(product)}", $"-DCOMPANY={Quote(company)}", $"-DVERSION={version}", $"-DNUMBER={number}",
            $"-DFOLDER={made}", $"-DICON={Path.Combine(icons, "icon.ico")}", $"-DSETUP={setup}", Path.Combine(Project, "setup.nsi")]);
        return setup;

        // Dollars come first, or the one put before a quotation mark would be doubled too: A"B$
        // becomes A$\"B$$.
        static string Quote(string text) => text.Replace("$", "$$").Replace("\"", "$\\\"");
    }

    /// <summary>Says itself which file can be started: a ZIP, or a packer on Windows, would forget it.</summary>
    string Pack(string made, string system)
    {
        string pack = Path.Combine(folder, $"{product} for {system}.tar.gz");
        // Closed in reverse order at the end: the tar writes its last blocks while the compressed
        // stream still takes them.
        using var stream = new GZipStream(File.Create(pack), CompressionLevel.SmallestSize);
        using var writer = new TarWriter(stream);
        foreach (string file in Directory.EnumerateFiles(made, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            using FileStream content = File.OpenRead(file);
            bool isStarted = Path.GetFileName(file) == product || Path.GetExtension(file) is ".desktop" or ".sh";
            // Paths start at the parent of the folder, so everything unpacks into one folder:
            // Linux/Name/lib/a.so is entered as Name/lib/a.so.
            writer.WriteEntry(new PaxTarEntry(TarEntryType.RegularFile, Path.GetRelativePath(Path.GetDirectoryName(made)!, file).Replace('\\', '/'))
            {
                DataStream = content,
                Mode = (UnixFileMode)Convert.ToInt32(isStarted ? "755" : "644", 8),
            });
        }

        return pack;
    }
}
