using Engine;
using Orvane.Service;

const int Port = 4002;
const string Team = "falcons", Email = "robin@falcons.example", Password = "quietharvest";

if (args is not ([] or ["--data", _]))
{
    Console.Error.WriteLine("Orvane.Service [--data FOLDER]");
    return 2;
}

string folder = args is [_, var chosen] ? chosen
    : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "OrvaneService");
using var service = new StandIn(new DiskFiles(folder), Port);
if (service.Accounts.Find(Email) == null)
{
    service.Accounts.Add(Email, Password, Team);
    foreach (string playbook in Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "assets", "playbooks"), "*.json"))
        service.Playbooks.Set(Team, File.ReadAllText(playbook), Path.GetFileNameWithoutExtension(playbook));
}

Console.WriteLine($"""
    {service.Address} answers until Ctrl+C. Its data lie in {folder}.
    Sign in as {Email} with the password "{Password}", or register with the invitation code "{Team}".
    """);
service.WaitForShutdown();
return 0;
