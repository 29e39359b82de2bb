namespace NightShift.Game;

/// <summary>
/// Reads a face code beside a spoken line: 4.5 signs a second. A sign is any number of marks followed by one letter;
/// the letter moves the mouth, the marks change the rest of the face.
/// </summary>
public sealed class SpriteFaceTimeControl(SpriteFaceTimeControl.SetAnimationDelegate aSetAnimationDelegate)
{
    /// <summary>Told of each sign, whether it begins a new code, and how far it is late.</summary>
    public delegate void SetAnimationDelegate(string aFace, bool isNewAnimationString, float aTimeToSkipForNextAnimation);

    /// <summary>Seconds of a sign.</summary>
    public const float BaseTime = 2 / 9f;

    /// <summary>The face at rest.</summary>
    private const string Silence = "Q";

    private string mCurrentAnimation = "";
    private int mCurrentPosition;
    private float mCurrentTime;
    private bool mEndAnimation = true;

    public void SetCurrentAnimation(string aAnimation)
    {
        mEndAnimation = false;
        mCurrentAnimation = aAnimation;
        mCurrentPosition = 0;
        SetNextAnimation();
    }

    public void Update(float aDeltaTime)
    {
        mCurrentTime += aDeltaTime;
        if (mCurrentTime < BaseTime)
            return;
        mCurrentTime -= BaseTime;
        if (!mEndAnimation)
            SetNextAnimation();
    }

    public void ResetTime() => mCurrentTime = 0;

    /// <summary>Mouths of few pictures last one sign, longer ones two.</summary>
    public static float GetTimeDependingOnNumberOfFrames(int aFrames) => aFrames is 4 or 6 or 7 or 8 or 16 ? 2 * BaseTime : BaseTime;

    private void SetNextAnimation()
    {
        if (mCurrentPosition < mCurrentAnimation.Length)
        {
            var isNew = mCurrentPosition == 0;
            var face = ReadSign();
            mCurrentPosition += face.Length;
            aSetAnimationDelegate(face, isNew, mCurrentTime);
            return;
        }
        mEndAnimation = true;
        if (mCurrentPosition == 0)
            aSetAnimationDelegate(Silence, true, 0);
    }

    /// <summary>Blanks are left out, and their width with them: the sign behind one comes twice. The codes are written for that.</summary>
    private string ReadSign()
    {
        var end = mCurrentPosition;
        while (end < mCurrentAnimation.Length && !char.IsLetter(mCurrentAnimation[end]))
            end++;
        return end == mCurrentAnimation.Length
            ? Silence
            : mCurrentAnimation[mCurrentPosition..(end + 1)].Replace(" ", "").Replace("\r", "").Replace("\n", "");
    }
}
