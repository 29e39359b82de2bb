namespace NightShift.Game;

/// <summary>The text box that the commands for texts mean.</summary>
public enum DialogMode { Dialog, Tutorial, BlackScreenTitle, DialogHideFace, HideAllButPlayVoice, AchievementUnlocked, Credits }
