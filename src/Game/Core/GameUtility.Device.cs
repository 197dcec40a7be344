using System.Net.NetworkInformation;
using WindowsRegistry = Microsoft.Win32.Registry;

namespace Game.Core;

// An id for this machine.
partial class GameUtility
{
    const string NoAddress = "00000000000000000000000000000000";   // stands for the address if no network card has one

    /// <summary>
    /// 32 digits that stay the same on this machine: a hash of the system's machine id, else of the machine's name or the
    /// address of its network card.
    /// </summary>
    /// <param name="oldBehavior">True: uses the name only if there is no machine id; false: only if the id is unreadable.</param>
    public static string generateDeviceUniqueIdentifier(bool oldBehavior)
    {
        var id = MachineId();
        if (id == null ? !oldBehavior : id == "" && oldBehavior) id = Environment.MachineName;
        return getMd5Hash((string.IsNullOrEmpty(id) ? NetworkAddress() : id).Replace(":", ""));
    }

    /// <summary>The system's machine id: empty if there is none, null if it may not be read.</summary>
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

    /// <summary>The hardware address of the first network card that has one, else <see cref="NoAddress"/>.</summary>
    static string NetworkAddress()
    {
        try
        {
            var addresses = NetworkInterface.GetAllNetworkInterfaces().Select(static card => card.GetPhysicalAddress().ToString());
            return addresses.FirstOrDefault(static address => address.Trim('0') != "") ?? NoAddress;
        }
        catch (NetworkInformationException) { return NoAddress; }
    }
}
