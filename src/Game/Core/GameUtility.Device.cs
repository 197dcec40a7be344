using System.Net.NetworkInformation;
using WindowsRegistry = Microsoft.Win32.Registry;

namespace Game.Core;

// Which machine this is.
partial class GameUtility
{
    const string Nobody = "00000000000000000000000000000000";

    /// <summary>32 digits that stay the same on this machine: from its own id, else from its name, else from its network card.</summary>
    /// <param name="oldBehavior">A machine that hides its id is not asked for its name, one that has none is.</param>
    public static string generateDeviceUniqueIdentifier(bool oldBehavior)
    {
        var id = MachineId();
        if (id == null ? !oldBehavior : id == "" && oldBehavior) id = Environment.MachineName;
        return getMd5Hash((string.IsNullOrEmpty(id) ? CardAddress() : id).Replace(":", ""));
    }

    /// <summary>Empty if the system gives none, null if it may not be read.</summary>
    static string? MachineId()
    {
        const string Linux = "/etc/machine-id", Windows = @"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography";
        try
        {
            if (OperatingSystem.IsWindows()) return WindowsRegistry.GetValue(Windows, "MachineGuid", "") as string ?? "";
            return File.Exists(Linux) ? File.ReadAllText(Linux).Trim() : "";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Security.SecurityException) { return null; }
    }

    static string CardAddress()
    {
        try
        {
            var addresses = NetworkInterface.GetAllNetworkInterfaces().Select(static card => card.GetPhysicalAddress().ToString());
            return addresses.FirstOrDefault(static address => address.Trim('0') != "") ?? Nobody;
        }
        catch (NetworkInformationException) { return Nobody; }
    }
}
