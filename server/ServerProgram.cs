/*
 * Turns a command line into one run of the server and an exit code. Words without a value are
 * picked off first; the rest goes through ServerOptions.Parse, and then either players move to
 * another store or the host serves while it has charge of its folder.
 */
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>Hosts the online services for the players of this machine or of a network.</summary>
public static class ServerProgram
{
    /// <summary>The release, as players and operators call it.</summary>
    public static string Version => typeof(ServerProgram).Assembly.GetName().Version!.ToString(3);

    /// <summary>Serves until it is told to end, and gives the exit code.</summary>
    public static async Task<int> Run(string[] args)
    {
        // Matches only when it stands alone: Parse reads pairs, so "--help --pace" is refused
        // there and gives 1.
        if (args is ["--help" or "-h"])
        {
            Console.WriteLine(ServerOptions.Help);
            return 0;
        }
        if (args is ["--version"])
        {
            Console.WriteLine(Version);
            return 0;
        }
        try
        {
            // "--check --pace 2" leaves "--pace 2" for the same parser as a real start.
            if (args is ["--check", .. var others])
            {
                new ServerHost(ServerOptions.Parse(others)).Check();
                return 0;
            }
            var options = ServerOptions.Parse(args);
            if (options.Moving != null)
            {
                // Parse refuses --move without --store, so Store isn't null here.
                Console.WriteLine($"Players moved: {StoreMove.Run(options.Moving, options.Store!)}");
                return 0;
            }
            Directory.CreateDirectory(options.Folder);
            // Held until the host's Run has ended.
            using var charge = FolderCharge.Take(options.Folder, "server");
            if (charge == null)
            {
                Console.Error.WriteLine($"Another server is in charge of {options.Folder}.");
                return LocalServer.FolderInUse;
            }
            await new ServerHost(options).Run();
            return 0;
        }
        catch (OutgrownException e)
        {
            Console.Error.WriteLine(e.Message);
            return LocalServer.Outgrown;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // Exceptions of other kinds go on to the caller.
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
