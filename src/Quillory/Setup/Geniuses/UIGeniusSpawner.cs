/*
 * Stands one genius in the group picture and moves it forward or back. A tap only plays a sound
 * and tells GeniusesInfoController; the movement comes when the owner calls SetSelected or
 * SetUnselected. Init must run before there is a figure, and DestroyGenius ends both the movement
 * and the figure.
 */
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A genius in the group picture, who comes forward when tapped.</summary>
public sealed class UIGeniusSpawner : UIButton
{
    private const float MoveTime = 0.5f;
    private const float selectedScale = 1.3f;

    private readonly GeniusPlace geniusRect;
    /// <summary>
    /// Kept so that the next move can stop them; otherwise two tweens would pull at the same place.
    /// </summary>
    private Tween? scaling, moving;

    public UIGeniusSpawner(CharacterData.CharacterName id)
    {
        Id = id;
        Name = id.ToString();
        // Grows from the feet.
        Add(geniusRect = new GeniusPlace { Pivot = new(0.5f, 0) });
        onClickEvent = () =>
        {
            Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
            Scene.Get<GeniusesInfoController>().GeniusTapped(Id);
        };
    }

    public CharacterData.CharacterName Id { get; }

    public UIGenius? Genius => geniusRect.Genius;

    /// <summary>How far the selected one steps forward, down the picture.</summary>
    public float StepForward { get; set; }

    /// <param name="onAddressableLoaded">Called once, figure or not.</param>
    public void Init(Action onAddressableLoaded) => geniusRect.Place(Id, onLoaded: () =>
    {
        // The figure may be missing here, hence the null checks. The caller is told all the same,
        // so one that counts its figures still reaches the full number.
        Genius?.SetDefaultColor();
        Genius?.AnimateIdle();
        onAddressableLoaded();
    });

    public void DestroyGenius()
    {
        // Stops the tweens before the place gives up its figure.
        SetDefault();
        geniusRect.Release();
    }

    /// <summary>
    /// Back to the resting pose at once, where SetUnselected glides there in MoveTime. The tweens
    /// are killed first, or they would overwrite the pose in the next frames.
    /// </summary>
    public void SetDefault()
    {
        scaling?.Kill();
        moving?.Kill();
        (geniusRect.Scale, geniusRect.Shift) = (new(1), default);
        Genius?.AnimateIdle();
    }

    public void SetSelected()
    {
        // Forward is down, so the step is negated: a StepForward of 40 shifts the place to (0,
        // -40).
        Move(selectedScale, -StepForward, Ease.OutBack);
        Genius?.AnimateSelected();
    }

    public void SetUnselected()
    {
        Move(1, 0, Ease.OutCubic);
        Genius?.AnimateIdle();
    }

    private void Move(float scale, float up, Func<float, float> ease)
    {
        scaling?.Kill();
        moving?.Kill();
        scaling = geniusRect.ScaleTo(scale, MoveTime).Ease(ease);
        moving = geniusRect.ShiftTo(new(0, up), MoveTime).Ease(Ease.OutBack);
    }

    public void AnimateDarkColor() => Genius?.AnimateDarkColor();
    public void AnimateDefaultColor() => Genius?.AnimateDefaultColor();
}
