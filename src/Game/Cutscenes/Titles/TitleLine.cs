using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A line of a chapter's title: a fixed row of slots, each for a letter and its accent.</summary>
internal sealed class TitleLine
{
    private readonly CharacterMeshes mMeshes;
    private readonly SceneObject mLine;
    private readonly (TextMesh Letter, TextMesh Accent)[] mSlots;
    private readonly float[] mPositions;
    private float mRealLength;

    /// <param name="look">Gives the slots their colours; they become its children.</param>
    internal TitleLine(TextMesh look, int slots, CharacterMeshes meshes)
    {
        (mLine, mMeshes, mPositions) = (look.Owner, meshes, new float[slots]);
        var accents = new SceneObject("Accent", mLine);
        accents.Transform.LocalPosition = new(0, meshes.AccentLift, 0.01f);
        mSlots = [.. Enumerable.Range(0, slots).Select(i => (NewSlot(mLine, i), NewSlot(accents, i)))];

        TextMesh NewSlot(SceneObject parent, int number)
        {
            var slot = new SceneObject($"Character ({number})", parent) { Layer = mLine.Layer }.AddComponent<TextMesh>();
            (slot.Font, slot.CharacterSize, slot.Color, slot.OutlineWidth) = (meshes.Font, meshes.CharacterSize, look.Color, look.OutlineWidth);
            return slot;
        }
    }

    /// <summary>False when the end of the text found no slots.</summary>
    internal bool SetText(string text, float spaceWidth)
    {
        mRealLength = 0;
        for (var i = 0; i < mSlots.Length; i++)
        {
            var character = i < text.Length ? text[i] : ' ';
            var letter = CharacterMeshes.RemoveAccent(character);
            mSlots[i].Letter.Text = character == ' ' ? "" : CharacterMeshes.GetCharMesh(letter);
            mSlots[i].Accent.Text = letter == character ? "" : CharacterMeshes.GetCharMesh(CharacterMeshes.GetAccent(character));
            var width = i >= text.Length ? 0 : character == ' ' ? spaceWidth : mMeshes.GetCharacterSize(letter);
            mPositions[i] = mRealLength + width / 2;
            mRealLength += width;
        }
        return text.Length <= mSlots.Length;
    }

    /// <summary>Centres the line, and moves the first and the second half of its slots from there.</summary>
    internal void Place(Vector2 first, Vector2 second)
    {
        for (var i = 0; i < mSlots.Length; i++)
        {
            var place = new Vector2(mPositions[i] - mRealLength / 2, 0) + (i < mSlots.Length / 2 ? first : second);
            mSlots[i].Letter.Transform.LocalPosition = mSlots[i].Accent.Transform.LocalPosition = new(place, 0);
        }
    }

    internal void SetActive(bool isActive) => mLine.SetActive(isActive);
}
