using System.Text;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>The drawings that belong to a team's look: from the device, or downloaded once and kept there.</summary>
sealed class TeamPictures(string teamId, CancellationToken cancel)
{
    /// <summary>In pixels. The lines of a court are five centimetres wide, and the camera stands right above them.</summary>
    public const int CourtSize = 2048, LogoSize = 512;

    readonly string folder = $"{TeamConfigurations.FolderName}/{FileStores.SafeName(teamId)}";

    /// <summary>None when there is no such drawing: the team looks plainer then.</summary>
    public async Task<PixelImage?> Get(string? url, int size)
    {
        if (string.IsNullOrEmpty(url) || World.Current.Find<IImageCodec>() is not { } codec) return null;
        string name = FileStores.NameFor(url) + ".svg";
        try
        {
            if (FileUtility.FileExists(name, folder) && await Draw(await FileUtility.LoadFileAsync(name, folder)) is { } kept) return kept;
            string text = Encoding.UTF8.GetString(await APIUtil.DownloadFileFromUrlAsync(url, cancel));
            PixelImage? picture = await Draw(text);
            if (picture != null) await FileUtility.WriteFileAsync(text, name, folder);
            return picture;
        }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException or IOException or UnauthorizedAccessException)
        {
            Logger.Log("A team's picture could not be had: {0}", exception.Message);
            return null;
        }

        async Task<PixelImage?> Draw(string text)
        {
            try { return await World.Current.Jobs.Await(codec.Draw(Encoding.UTF8.GetBytes(text), size, cancel)); }
            catch (InvalidDataException problem)
            {
                World.Current.Log.Message($"A picture of the team \"{teamId}\" is left out: {problem.Message}");
                return null;
            }
        }
    }
}
