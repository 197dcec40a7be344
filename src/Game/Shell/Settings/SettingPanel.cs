using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Storage;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Shell.Settings;

/// <summary>The settings. Every change applies immediately and is stored on this machine.</summary>
public sealed class SettingPanel : SinglePanel<SettingPanel>, IFrame
{
    // The preferences that store the switches
    const string SoundKey = "SoundOn", MusicKey = "MusicOn", VibrationKey = "Vibration", NotiKey = "Noti", GraphicsKey = "HDGraphics";

    static readonly (int Width, int Height)[] windowSizes = [(960, 540), (1280, 720), (1600, 900), (1920, 1080), (2560, 1440), (3840, 2160)];

    /// <summary>Whether the graphics quality is high, with light effects.</summary>
    public static bool isHD => Preferences.GetInt(GraphicsKey) == 1;

    /// <summary>Raised with <see cref="isHD"/> when the player has changed the graphics quality.</summary>
    public static event Action<bool>? onGraphicChanged;

    /// <summary>
    /// Raised with whether sound effects are on: when the player has switched them, and when the settings open.
    /// </summary>
    public static event Action<bool>? onSoundAction;

    public Toggle sound = null!, music = null!, vibration = null!, notification = null!, highQuality = null!, fullScreen = null!;
    public Label langText = null!, sizeText = null!;
    public Label accountTutText = null!;   // how to link the account, or to log out if it is linked
    public Label idText = null!;
    public Image langSign = null!;
    public GameObject creditObj = null!;
    public TextField giftCodeInputField = null!;

    public GameObject giftCodeObj = null!;   // the row for gift codes

    (int, int) shownSize;   // the window's size for which sizeText was written

    /// <summary>
    /// Redeems a gift code and returns whether it was valid. Set by a service that has gift codes. Without one, the row is
    /// hidden.
    /// </summary>
    public static Func<string, bool>? RedeemCode;

    public void SetUp()
    {
        InitData();
        giftCodeObj.Shown = RedeemCode != null;
        Show();
    }

    /// <summary>Shows the stored settings, and applies those for sound and music.</summary>
    void InitData()
    {
        sound.SetSilently(SoundManager.isSFXEnabled = IsSet(SoundKey));
        onSoundAction?.Invoke(SoundManager.isSFXEnabled);
        music.SetSilently(SoundManager.isMusicEnabled = IsSet(MusicKey));
        vibration.SetSilently(IsSet(VibrationKey));
        notification.SetSilently(IsSet(NotiKey));
        highQuality.SetSilently(isHD);

        idText.Text = DataManager.Instance.userSaveData.loginData?.id ?? "";
        creditObj.Hide();
    }

    /// <summary>Copies the player's id, for messages to support.</summary>
    public void CopyId()
    {
        Clipboard.Text = idText.Text;
        QuickMessagePopup.Say(string.Format(LocalizationHandler.GetText("SettingPanel/Copied", "Copied: {0}"), idText.Text));
    }

    /// <summary>Whether the player allows pads to vibrate.</summary>
    public static bool AllowsVibration => IsSet(VibrationKey);

    /// <summary>Whether the player wants reminders.</summary>
    public static bool AllowsReminders => IsSet(NotiKey);

    /// <summary>Whether a switch is on. All are on until the player changes them.</summary>
    static bool IsSet(string key) => Preferences.GetInt(key, 1) == 1;

    // Called when a switch has changed

    /// <summary>Applies and stores the switch for sound effects.</summary>
    public void Sound()
    {
        Preferences.Set(SoundKey, sound.Checked ? 1 : 0);
        if (!sound.Checked) SoundManager.Instance?.StopSFX();
        SoundManager.isSFXEnabled = sound.Checked;
        Click();
        onSoundAction?.Invoke(sound.Checked);
    }

    /// <summary>Applies and stores the switch for music.</summary>
    public void Music()
    {
        Click();
        Preferences.Set(MusicKey, music.Checked ? 1 : 0);
        SoundManager.isMusicEnabled = music.Checked;
    }

    /// <summary>Stores whether pads may vibrate.</summary>
    public void Vibration()
    {
        Click();
        Preferences.Set(VibrationKey, vibration.Checked ? 1 : 0);
    }

    /// <summary>Stores whether the player wants reminders.</summary>
    public void Notification()
    {
        Click();
        Preferences.Set(NotiKey, notification.Checked ? 1 : 0);
    }

    /// <summary>Applies and stores the switch for high graphics quality.</summary>
    public void LowSettingsToggle()
    {
        Click();
        Preferences.Set(GraphicsKey, highQuality.Checked ? 1 : 0);
        onGraphicChanged?.Invoke(isHD);
    }

    // The window

    /// <summary>Applies the switch for the full screen.</summary>
    public void FullScreen()
    {
        Click();
        Screen.Window.IsFullScreen = fullScreen.Checked;
    }

    /// <summary>
    /// Changes to the next larger (1) or smaller (-1) window size that fits the screen. After the last follows the first.
    /// </summary>
    public void SetWindowSize(int dir)
    {
        var (window, room) = (Screen.Window, Screen.Window.Room);
        var sizes = windowSizes.Where(size => size.Width < room.Width && size.Height < room.Height).DefaultIfEmpty(windowSizes[0]).ToArray();
        var width = window.Size.Width;
        var next = dir > 0 ? Array.FindIndex(sizes, size => size.Width > width) : Array.FindLastIndex(sizes, size => size.Width < width);
        window.Size = next >= 0 ? sizes[next] : dir > 0 ? sizes[0] : sizes[^1];
    }

    /// <summary>
    /// Updates the switches that can change without the panel: keys and the system also change the window, and pads can be
    /// connected at any time.
    /// </summary>
    public void Frame()
    {
        vibration.Object.Parent!.Shown = Rumble.IsPossible;
        var (window, size) = (Screen.Window, Screen.Window.Size);
        if (fullScreen.Checked != window.IsFullScreen) fullScreen.SetSilently(window.IsFullScreen);
        if (shownSize == size) return;
        shownSize = size;
        sizeText.Text = $"{size.Width} × {size.Height}";
    }

    /// <summary>Plays the click sound.</summary>
    static void Click() => SoundManager.Instance?.PlayClickSFX();

    // Language, account, credits

    /// <summary>Changes to the next (1) or previous (-1) language.</summary>
    public void SetLanguage(int dir)
    {
        var count = SheetDataManager.Instance.localizationData.GetTotalLanguage();
        LocalizationHandler.ChangeLanguage((LanguageKey)(((int)LocalizationHandler.LANGUAGE + dir + count) % count));
    }

    public override void Refresh()
    {
        var language = LocalizationHandler.LANGUAGE;
        (langText.Text, langSign.Sprite) = (Language.Of(language).Name, SpriteLibrary.Get($"icons/languages/{(int)language}"));
        var isLinked = DataManager.Instance.userSaveData.loginData is { linkId: not "" };
        accountTutText.Text = LocalizationHandler.GetText(isLinked ? "Setting/LogoutTut" : "Setting/LinkTut");
    }

    // Gift codes

    /// <summary>Redeems the typed gift code and clears the field. Tells the player if the code is not valid.</summary>
    public void SendGiftCode()
    {
        var code = giftCodeInputField.Text.Trim();
        if (code.Length == 0) return;
        ClearGiftCodeField();
        if (RedeemCode?.Invoke(code) != true) QuickMessagePopup.Say(LocalizationHandler.GetText("SettingPanel/CodeUnknown"));
    }

    public void ClearGiftCodeField() => giftCodeInputField.SetSilently("");

    /// <summary>Asks whether to close the game.</summary>
    public void Exit() => ConfirmExitPanel.Create(static panel => panel.SetUp());

    public void OpenCredit() => creditObj.Show();
    public void CloseCredit() => creditObj.Hide();

    /// <summary>Closes the credits if they are open, else the settings.</summary>
    public override void OnBack()
    {
        if (creditObj.Shown) CloseCredit();
        else base.OnBack();
    }
}
