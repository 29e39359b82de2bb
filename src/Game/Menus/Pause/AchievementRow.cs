namespace NightShift.Game;

/// <summary>The elements of one card in the pause window: "HudPauseLogrosTitleA" and its kin.</summary>
internal sealed record AchievementRow(
    string Id, HudSprite Background, HudSprite Icon, HudSprite IconOver, HudSprite CheckBox, HudSprite CheckBoxOver,
    HudText Title, HudText Description, HudMenuLogroButton Button)
{
    /// <summary>From one card down to the next.</summary>
    private const float Distance = 282;

    /// <summary>Counted from the top.</summary>
    private int mPlace = PlaceOf(Id);

    private static HudManager Hud => HudManager.GetInstance();

    /// <summary>None where the screen lacks a part of it.</summary>
    public static AchievementRow? Find(string id)
    {
        return Part<HudSprite>("Background") is { } background && Part<HudSprite>("Icon") is { } icon &&
            Part<HudSprite>("IconOver") is { } iconOver && Part<HudSprite>("CheckBox") is { } box &&
            Part<HudSprite>("CheckBoxOver") is { } boxOver && Part<HudText>("Title") is { } title &&
            Part<HudText>("Description") is { } description && Part<HudMenuLogroButton>("Button") is { } button
            ? new AchievementRow(id, background, icon, iconOver, box, boxOver, title, description, button)
            : null;

        T? Part<T>(string name) where T : HudElement => Hud.GetHudElement<T>($"HudPauseLogros{name}{id}");
    }

    public void ShowSaved(string icon, string title, string description)
    {
        Show("Saved", icon + "Locked", title, description);
        Play(IconOver, icon + "Unlocked");
        Play(CheckBox, "Normal");
        Play(CheckBoxOver, "Normal");
    }

    public void ShowOpen(string icon, string title, string description) => Show("Open", icon + "Locked", title, description);

    public void ShowSecret(string title, string description) => Show("Secret", "Unknow", title, description);

    /// <summary>The button that leads to the catalogue.</summary>
    public void OfferEntry(bool isOffered, string level)
    {
        if (!isOffered)
        {
            Hide(Button);
            return;
        }
        Hud.ActivateHudElement(Button);
        Button.SetPageToOpen(level, Id);
    }

    public void Hide() => Hide(Parts);

    /// <summary>A level may have an A and a C only: no gap is left between them.</summary>
    public void MoveTo(int place)
    {
        foreach (var part in Parts)
        {
            part.positionOffset.Y -= (place - mPlace) * Distance;
            part.RecalculateHudQuad();
        }
        mPlace = place;
    }

    /// <summary>Where the templates have it. The elements outlive the level, so the next one finds them there.</summary>
    public void MoveBack() => MoveTo(PlaceOf(Id));

    private HudElement[] Parts => [Background, Icon, IconOver, CheckBox, CheckBoxOver, Title, Description, Button];

    private static int PlaceOf(string id) => id[0] - 'A';

    private void Show(string card, string icon, string title, string description)
    {
        Hide(IconOver, CheckBox, CheckBoxOver);
        Play(Background, card);
        Play(Icon, icon);
        Write(Title, title);
        Write(Description, description);
    }

    private static void Play(HudSprite element, string animation)
    {
        Hud.ActivateHudElement(element);
        element.GetSprite().SetAnimation(animation);
    }

    private static void Write(HudText element, string text)
    {
        Hud.ActivateHudElement(element);
        element.ForceText(text, aProcessTags: true);
    }

    private static void Hide(params ReadOnlySpan<HudElement> elements)
    {
        foreach (var element in elements)
            Hud.DeactivateHudElement(element);
    }
}
