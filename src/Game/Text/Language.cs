namespace NightShift.Game;

/// <summary>The languages a text can hold. The names are those of the elements in the text files and in the save.</summary>
public enum Language
{
    English,
    Spanish,
    French,
    Italian,
    Deutsch,
    Catalan,
    Russian,
    Internet,
    VoiceEnglish,
    Japanese,
    SimplifiedChinese,
    Korean,
    Polish,
}
