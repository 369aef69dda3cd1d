/*
 * Runs the service as a console program: it reads the options, opens the data folder and the port,
 * adds the sample accounts where they are missing, prints how to sign in and then blocks until
 * shutdown. The exit code is 2 for wrong arguments, 1 when the folder or the port cannot be used,
 * and 0 after a normal end.
 */
using Engine;
using Orvane.Service;

const int UsualPort = 4002;
const string Team = "falcons", Email = "robin@falcons.example", Password = "quietharvest";
const string AdministratorEmail = "kim@falcons.example", AdministratorPassword = "oldlanterns";

string? folder = null;
int port = UsualPort;
// Options come in pairs of name and value, hence the step of two. A name without a value, an
// unknown name and "--port 0" all end in the usage line.
for (int i = 0; i < args.Length; i += 2)
{
    if (args[i] == "--data" && i + 1 < args.Length) folder = args[i + 1];
    else if (args[i] != "--port" || i + 1 == args.Length || !int.TryParse(args[i + 1], out port) || port is < 1 or > ushort.MaxValue)
    {
        Console.Error.WriteLine("Orvane.Service [--data FOLDER] [--port NUMBER]");
        return 2;
    }
}

// Create makes the system's folder when it is missing; without it GetFolderPath would return an
// empty string.
folder ??= Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "OrvaneService");
StandIn started;
try { started = new StandIn(new DiskFiles(folder), port); }
catch (IOException problem)
{
    Console.Error.WriteLine($"{problem.Message} Another copy may be running already, or the port is forbidden; --port NUMBER takes another port.");
    return 1;
}
catch (UnauthorizedAccessException problem)
{
    Console.Error.WriteLine($"{problem.Message} --data FOLDER takes another folder.");
    return 1;
}

using StandIn service = started;
// The account serves as the mark that this folder was filled before. Later starts leave the stored
// playbooks and looks alone, even when the files beside the program have changed.
if (service.Accounts.Find(Email) == null)
{
    service.Accounts.Add(Email, Password, Team);
    foreach (string playbook in Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "assets", "playbooks"), "*.json"))
        service.Playbooks.Set(Team, File.ReadAllText(playbook), Path.GetFileNameWithoutExtension(playbook));
    string looks = Path.Combine(AppContext.BaseDirectory, "looks");
    service.Looks.Set(Team, File.ReadAllText(Path.Combine(looks, Team + ".json")));
    foreach (string drawing in Directory.EnumerateFiles(looks, "*.svg")) service.Looks.SetPicture(Path.GetFileName(drawing), File.ReadAllText(drawing));
}

if (service.Accounts.Find(AdministratorEmail) == null)
    service.Accounts.Add(AdministratorEmail, AdministratorPassword, firstName: "Kim", type: Accounts.Administrator);

Console.WriteLine($"""
    {service.Address} answers until Ctrl+C. Its data lie in {folder}.
    Sign in as {Email} with the password "{Password}", or register with the invitation code "{Team}".
    An administrator signs in for Robin as {AdministratorEmail}?{service.Accounts.Find(Email)!.Id} with the password "{AdministratorPassword}".
    """);
service.WaitForShutdown();
return 0;
