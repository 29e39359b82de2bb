namespace NightShift.Game;

// Calm or angry. A change is asked for at any time, begins at the next tile and takes half a step.
public partial class LogicVermis
{
    /// <summary>Starts angry and never calms down.</summary>
    public bool mAlwaysTransformed;

    private TransformState mTransformState;

    /// <summary>The form before this step began.</summary>
    private TransformState mLastTransformState;

    private bool mHasToTransform;
    private bool mHasToUntransform;
    private bool mHasToUpdateSpeed;

    /// <summary>It was a script that made it angry for good, which a reset undoes.</summary>
    private bool mHasToResetAlwaysTransformed;

    private bool mHasToUntransformWhileBlocked;
    private bool mHasToUntransformWhileBlockedSecondPart;

    /// <summary>Calm, or on its way there.</summary>
    private bool IsCalm => mTransformState is TransformState.Normal or TransformState.UnTransform;

    public TransformState GetTransformState() => mTransformState;

    public bool GetHasToTransform() => mHasToTransform;

    public bool GetHasToUnTransform() => mHasToUntransform && (mIsChasingHumans || mHasToBlockOnceWalkPercReached);

    public void SetHasToTransform() => mHasToTransform = true;

    public void SetHasToUnTransform() => mHasToUntransform = true;

    public void SetLastTransformStateToCurrent() => mLastTransformState = mTransformState;

    public void ForceTransform()
    {
        (mHasToTransform, mHasToUntransform) = (true, false);
        mTilesIsSameCircuit = 0;
    }

    public void ForceAlwaysTransformed()
    {
        ForceTransform();
        if (!mAlwaysTransformed)
            mAlwaysTransformed = mHasToResetAlwaysTransformed = true;
    }

    public void ForceUnTransform() => (mHasToTransform, mHasToUntransform, mAlwaysTransformed) = (false, true, false);

    private void ResetMood()
    {
        if (mHasToResetAlwaysTransformed)
            mAlwaysTransformed = false;
        mHasToUntransformWhileBlocked = mHasToUntransformWhileBlockedSecondPart = false;
    }

    public void RecalculateSpeeds()
    {
        var share = mTransformState == TransformState.Normal && !mAlwaysTransformed ? mSpeedSlowPercWhenNotTransformed : 1;
        mTimeToWalkOneTile = TileMapElement.TileSize / (mSpeed * share);
        mHasToUpdateSpeed = false;
    }

    public void UpdateSpeedsIfNeeded()
    {
        if (mHasToUpdateSpeed)
            RecalculateSpeeds();
    }

    /// <summary>At each new tile.</summary>
    public void UpdateTransform()
    {
        UpdateTransformingAtHalf();
        if (mHasToUntransform)
            mHasToTransform = false;
        if (mHasToUntransform && mTransformState == TransformState.Transformed
            && !mHasToUntransformWhileBlocked && !mHasToUntransformWhileBlockedSecondPart)
        {
            BeginChange(TransformState.UnTransform);
        }
        else if (mHasToTransform && mTransformState == TransformState.Normal)
        {
            mFxWalk.ResetFadeOutAfterTime();
            BeginChange(TransformState.Transform);
        }
    }

    private void BeginChange(TransformState change)
    {
        mHasToTransform = mHasToUntransform = false;
        SetForm(change);
        mHasToUpdateSpeed = true;
        mFxTransform?.Play();
    }

    /// <summary>Ends a change that is under way.</summary>
    public void UpdateTransformingAtHalf()
    {
        if (mTransformState is not (TransformState.Transform or TransformState.UnTransform))
            return;
        SetForm(IsCalm ? TransformState.Normal : TransformState.Transformed);
        mHasToUpdateSpeed = true;
        CreateBigBabasForTransform();
    }

    private void SetForm(TransformState form)
    {
        mTransformState = form;
        if (IsCalm)
            mFxWalk.SetNormal();
        else
            mFxWalk.SetFast();
    }

    // Standing, it has no step to change in: the look changes behind the cloud, when that is thickest.
    private void CalmDownWhileBlocked()
    {
        if (mHasToUntransformWhileBlocked)
        {
            mTransformState = TransformState.UnTransform;
            ShowTransformSprites();
            SetForm(TransformState.Transformed);
            (mHasToUntransformWhileBlocked, mHasToUntransformWhileBlockedSecondPart) = (false, true);
        }
        else if (mHasToUntransformWhileBlockedSecondPart && mPiece.IsCloudHalfOver)
        {
            SetForm(TransformState.Normal);
            mHasToUntransformWhileBlockedSecondPart = false;
            // The way may have cleared meanwhile.
            if (mBlocked)
                ShowCalmBlock();
        }
    }
}
