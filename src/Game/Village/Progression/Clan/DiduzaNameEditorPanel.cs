using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Progression.Clan;

/// <summary>Lets players change their name. An empty name changes nothing.</summary>
public sealed class DiduzaNameEditorPanel : SinglePanel<DiduzaNameEditorPanel>, IFrame
{
    public TextField input = null!;

    static UserData User => DataManager.Instance.userSaveData;

    /// <summary>Plays a sound at each change of the name.</summary>
    protected override void OnCreated() => input.Changed += static _ => SoundManager.Play("DiduzaNameEditorPanel.letterSFX");

    public void SetUp()
    {
        input.Text = User.userName ?? "";
        Show();
        input.Edit();
    }

    /// <summary>Closes the popup with the same Escape that ends typing: it has nothing but the name.</summary>
    public void Frame()
    {
        if (Devices.WentDown(Key.Escape)) Close();
    }

    /// <summary>Saves the name and closes the popup.</summary>
    public void Confirm()
    {
        if (!IsOpen) return;
        if (User.Rename(input.Text)) DataManager.Instance.fullSavePackage.SaveSoon();
        Close();
    }
}
