/*
 * Chooses between the game's own notices and the system's. Show tries Send only when the window
 * lacks focus or is minimised, and falls back to inGame when Send returns false. Send starts a
 * platform's helper program and does not wait for it.
 */
using System.ComponentModel;
using System.Diagnostics;
using Engine;
using Game.Shell.Services;

namespace Desktop;

/// <summary>
/// Shows notifications of the operating system while another window is in front. Their text is passed as data and never
/// becomes part of a command.
/// </summary>
sealed class SystemNotices(Window window, INotifications inGame) : INotifications
{
    /// <summary>
    /// Item 1 is the title and item 2 the message, so Send must pass them in this order.
    /// </summary>
    const string AppleScript = "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";

    /// <summary>
    /// CreateTextNode keeps characters such as &lt; as plain text. The two variable names must
    /// match those set in Send.
    /// </summary>
    const string PowerShell = """
        $kind = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $sheet = $kind::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
        $lines = $sheet.GetElementsByTagName('text')
        $null = $lines.Item(0).AppendChild($sheet.CreateTextNode($env:NOTICE_TITLE))
        $null = $lines.Item(1).AppendChild($sheet.CreateTextNode($env:NOTICE_TEXT))
        $kind::CreateToastNotifier('Zeduz & Rovo').Show([Windows.UI.Notifications.ToastNotification]::new($sheet))
        """;

    public void Show(string title, string message)
    {
        if (window.IsFocused && !window.IsMinimised || !Send(title, message)) inGame.Show(title, message);
    }

    /// <summary>
    /// True means only that the helper has started; its exit code is not read.
    /// </summary>
    static bool Send(string title, string message)
    {
        // The "--" ends the options, so a title like "-5 lives" is not read as one.
        ProcessStartInfo start =
            OperatingSystem.IsWindows() ? new("powershell", ["-NoProfile", "-WindowStyle", "Hidden", "-Command", PowerShell]) { CreateNoWindow = true }
            : OperatingSystem.IsMacOS() ? new("osascript", ["-e", AppleScript, title, message])
            : new("notify-send", ["--app-name=Zeduz & Rovo", "--", title, message]);
        (start.Environment["NOTICE_TITLE"], start.Environment["NOTICE_TEXT"]) = (title, message);
        try
        {
            // Disposing releases the handle; the helper runs on.
            using var process = Process.Start(start);
            return process != null;
        }
        catch (Win32Exception error)
        {
            Log.Info($"the system cannot show notifications: {error.Message}");
            return false;
        }
    }
}
