/*
 * Keeps a set of reusable camera messages and lends three named HUD elements to subtitles.
 * InitializeCameraMessages fills the list; after that, each Add method takes the first inactive
 * message, initialises it and places it. Deleting a message leaves its entry in the list, so it
 * can be picked again once it is inactive. The list is static and therefore shared by all
 * instances of the manager. A request that finds nothing free is dropped silently.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Texts over the picture of a camera, and subtitles.
public partial class GameManager
{
    /// <summary>The messages there are, shown or waiting to be used.</summary>
    public static readonly List<HudCameraMessage> mCameraMessage = [];

    private static readonly string[] sSubtitles = ["HudSubtitle1", "HudSubtitle2", "HudSubtitle3"];

    public void InitializeCameraMessages(int aNumber)
    {
        // The messages are persistent and the list is static, so a later call finds them already
        // there and only deletes their texts. aNumber counts only while the list is empty: after a
        // first call with 4, a call with 6 makes no more.
        if (mCameraMessage.Count == 0)
        {
            for (var i = 0; i < aNumber; i++)
                NewCameraMessage();
        }
        mCameraMessage.ForEach(static message => message.Delete());
    }

    public void AddCameraMessage(
        string aTextId, float aTimeToStart, float aLifeTime, string aPosition, float aHeight, bool aBackground)
    {
        if (mCameraMessage.Find(static m => !m.IsActive()) is not { } message)
            return;
        message.Init(aTextId, aTimeToStart, aLifeTime, aBackground);
        PlaceCameraMessage(message, aPosition, aHeight);
    }

    public void AddCameraMessageForceText(
        string aText, float aTimeToStart, float aLifeTime, string aPosition, float aHeight, bool aBackground)
    {
        if (mCameraMessage.Find(static m => !m.IsActive()) is not { } message)
            return;
        message.InitForceText(aText, aTimeToStart, aLifeTime, aBackground);
        PlaceCameraMessage(message, aPosition, aHeight);
    }

    /// <summary>
    /// The height serves as the key. It is compared approximately because both are floats, and all
    /// active messages at that height go, not just the first.
    /// </summary>
    public void DeleteCameraMessage(float aHeight) =>
        DeleteCameraMessages(message => Maths.Approximately(message.positionOffset.Y, aHeight));

    public void DeleteCameraMessage(string aTextId) => DeleteCameraMessages(message => message.mTextId == aTextId);

    public void DeleteAllCameraMessages()
    {
        DeleteCameraMessages(static _ => true);
        // Subtitles are not in mCameraMessage, so they have to be switched off by name.
        Array.ForEach(sSubtitles, mHudManager.DeactivateHudElement);
    }

    /// <summary>In the first of three places that is free; when all are taken, not at all.</summary>
    public void ShowSubtitleIfNeeded(
        float aTime, string aTextId, string aTextPackId, float aOffSetX, float aOffsetY, float aFontsize,
        HudAlignment aAlignment, TextAlignment aTextAlignment, TextAnchor aTextAnchor, Renderer? aRendererToFollow)
    {
        if (Array.Find(sSubtitles, name => !mHudManager.IsHudElementActive(name)) is not { } free)
            return;
        mHudManager.ActivateHudElement(free);
        mHudManager.GetHudElement<HudSubtitle>(free)?.ShowSubtitleIfNeeded(
            aTime, aTextId, aTextPackId, aOffSetX, aOffsetY, aFontsize, aAlignment, aTextAlignment, aTextAnchor, aRendererToFollow);
    }

    private void NewCameraMessage()
    {
        if (FindTemplate("GUI/HUD/HudCameraMessage") is not { } template)
            return;
        // The number in the name is the count before the new message is added, so the first one is
        // HudCameraMessage0.
        var made = CreateDeactivatedGameObject(
            template, $"HudCameraMessage{mCameraMessage.Count}", Vector3.Zero, Vector3.Zero, isPersistent: true);
        if (made.GetComponent<HudCameraMessage>() is not { } message)
            return;
        mHudManager.AddHudElement(message);
        mCameraMessage.Add(message);
    }

    private static void PlaceCameraMessage(HudCameraMessage message, string position, float height)
    {
        // The names must match exactly, case included. Any other text gives null, and the message
        // keeps the placement it had.
        HudAlignment? alignment = position switch
        {
            "TopLeft" => HudAlignment.TopLeft,
            "TopRight" => HudAlignment.TopRight,
            "BottomLeft" => HudAlignment.BottomLeft,
            "BottomRight" => HudAlignment.BottomRight,
            "Center" => HudAlignment.Center,
            _ => null,
        };
        if (alignment is { } known)
            message.SetPosition(known, height, 0);
    }

    private static void DeleteCameraMessages(Predicate<HudCameraMessage> isMeant)
    {
        // The loop relies on Delete leaving mCameraMessage as it is; taking an entry out here
        // would make the enumeration throw.
        foreach (var message in mCameraMessage)
        {
            if (message.IsActive() && isMeant(message))
                message.Delete();
        }
    }
}
