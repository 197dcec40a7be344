using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Fight.Combat;

namespace Game.Fight.Hunters.Hud;

/// <summary>The hunters' part of the screen: both faces, the health of both hunters, and the account's level.</summary>
public sealed class PlayerHealthBar : Component
{
    const float PartnerScale = 0.5f;   // size of the partner's face
    const float SharePerStep = 0.2f;   // share of the remaining way that faces move per physics step

    public HealthBarControl hpBar = null!;   // the health of the active hunter

    /// <summary>The health of the partner.</summary>
    public HealthBarControl? partnerBar;

    /// <summary>
    /// The faces, by hunter. In the template, the first is at the place of the active hunter and the second at that of the
    /// partner.
    /// </summary>
    public List<GameObject> characterAvatars = [];
    public List<Image> characterLights = [];   // by hunter; lit for the active one
    public Label? levelText, nameText;   // account level; name of the active hunter

    Vector2 activePlace;   // of the active hunter's face
    Vector2 partnerPlace;   // of the partner's face
    Routine swap;   // the running animation of a swap
    IEnumerable<Wait>? swapping;   // its routine, reused to avoid garbage
    int current;   // the hunter who comes in with that swap
    PlayerController? player;

    protected override void OnCreated() =>
        (activePlace, partnerPlace) = (characterAvatars[0].LocalPosition, characterAvatars[1].LocalPosition);

    /// <summary>Shows the hunters and follows their changes. Does nothing if they are not set up yet.</summary>
    protected override void OnEnabled()
    {
        player = PlayerController.Instance;
        if (player is not { IsReady: true }) return;

        player.onHurt += OnUpdateStat;
        PlayerController.onSwap += OnSwap;
        player.save.userSaveData.onUpdated += ShowLevel;
        LocalizationHandler.onLanguageChanged += WriteNameAndLevel;
        hpBar.Clear();
        partnerBar?.Clear();
        OnUpdateStat(player.currentHp, player.GetMaxHealth(), player.currentKnockBackHp, player.cInfo.knockBackHp);
        SetCharacter(player.currentCharacter);
        WriteNameAndLevel(LocalizationHandler.LANGUAGE);
    }

    protected override void OnDisabled()
    {
        LocalizationHandler.onLanguageChanged -= WriteNameAndLevel;
        PlayerController.onSwap -= OnSwap;
        if (player is null) return;
        player.onHurt -= OnUpdateStat;
        player.save.userSaveData.onUpdated -= ShowLevel;
    }

    /// <summary>Writes the active hunter's name and the account's level in the player's language.</summary>
    void WriteNameAndLevel(LanguageKey language)
    {
        ShowName(player!.currentCharacter);
        ShowLevel(player.save.userSaveData);
    }

    /// <summary>Shows the account's level, which may rise during a dungeon run.</summary>
    void ShowLevel(UserData user) => levelText?.Text = GameUtility.Level(user.level);

    /// <summary>Shows the health of both hunters. Ignores the poise (kb and maxKb).</summary>
    public void OnUpdateStat(int hp, int maxHp, int kb, int maxKb)
    {
        hpBar.UpdateP(hp, maxHp);
        partnerBar?.UpdateP(player!.storeCurrentHp, player.GetOtherMaxHealth());
        ShowFallen(player!.currentCharacter, hp);
        ShowFallen(1 - player.currentCharacter, player.storeCurrentHp);
    }

    /// <summary>Puts the faces in place without an animation.</summary>
    public void SetCharacter(int currentCharacter)
    {
        swap.Stop();
        PlaceFaces(currentCharacter);
        for (var hunter = 0; hunter < characterLights.Count; hunter++) SetLight(hunter, hunter == currentCharacter ? 1 : 0);
    }

    /// <summary>Lets the faces change places and writes the name of the hunter who comes in.</summary>
    public void OnSwap(int currentCharacter)
    {
        swap.Stop();
        ShowName(currentCharacter);
        current = currentCharacter;
        swap = StartRoutine(swapping ??= DoSwap());
    }

    /// <summary>The faces circle round each other; the incoming one grows and passes in front.</summary>
    IEnumerable<Wait> DoSwap()
    {
        var (coming, going) = (characterAvatars[current], characterAvatars[1 - current]);
        coming.SiblingIndex = coming.Parent!.Children.Count - 1;
        while (Vector2.Distance(coming.LocalPosition, activePlace) > 0.02f)
        {
            MoveFace(coming, activePlace, 1);
            MoveFace(going, partnerPlace, PartnerScale);
            SetLight(current, characterLights[current].color.A + (1 - characterLights[current].color.A) * SharePerStep);
            SetLight(1 - current, characterLights[1 - current].color.A * (1 - SharePerStep));
            yield return Wait.Step;
        }
        PlaceFaces(current);
    }

    /// <summary>Shows the face of a defeated hunter in grey.</summary>
    void ShowFallen(int hunter, int hp)
    {
        if (characterAvatars[hunter].Get<Image>() is { } face) face.grey = hp > 0 ? 0 : 1;
    }

    /// <summary>Moves and scales a face by one step of the swap's animation.</summary>
    static void MoveFace(GameObject face, Vector2 place, float scale)
    {
        face.LocalPosition = Interpolation.TurnToward(face.LocalPosition, place, SharePerStep);
        face.Scale += (new Vector2(scale) - face.Scale) * SharePerStep;
    }

    /// <summary>Shows the active hunter's face large, and the other one beside it at half the size.</summary>
    void PlaceFaces(int current)
    {
        var (active, stored) = (characterAvatars[current], characterAvatars[1 - current]);
        (active.LocalPosition, active.Scale) = (activePlace, Vector2.One);
        (stored.LocalPosition, stored.Scale) = (partnerPlace, new Vector2(PartnerScale));
    }

    /// <summary>Sets the opacity of the light at a hunter's face.</summary>
    void SetLight(int hunter, float alpha) => characterLights[hunter].color = characterLights[hunter].color.WithAlpha(alpha);

    void ShowName(int hunter)
    {
        if (nameText is not null) nameText.Text = GameUtility.HunterName(hunter);
    }
}
