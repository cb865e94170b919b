/*
 * Plays the named animations of one genius and shows how dark its material is. Colour requests go
 * to the GeniusMaterial, never straight to the figure; the material's OnChanged then brings
 * ShowTint to copy the darkness over. The subscription lasts from the constructor to OnDestroyed.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Setup;

/// <summary>A genius on a screen: the figure with its named moods and its light.</summary>
public sealed class UIGenius : Node
{
    // Several who do the same must not do it in step.
    private const float LatestStart = 3;

    private readonly GeniusMaterial geniusMaterial;
    private readonly FigureNode figure;

    public UIGenius(Figure drawing, CharacterData.CharacterName character, float scale = 1)
    {
        Name = character.ToString();
        TakesTaps = false;
        // The seed differs from character to character: an enum value of 3 gives 4.
        figure = Add(new FigureNode(drawing, "Idle", seed: 1 + (int)character) { FigureScale = scale });
        geniusMaterial = GeniusMaterial.Of(character);
        geniusMaterial.OnChanged += ShowTint;
        // OnChanged reports only later changes, so the present darkness has to be fetched once
        // here.
        ShowTint();
    }

    public void AnimateSelected() => PlayAnimation("Selected1", 0.3f, AnyStart());
    public void AnimateIdle() => PlayAnimation("Idle", 0.8f, AnyStart());
    public void AnimateCorrectAnswer() => PlayAnimation("CorrectAnswer", 0.5f);
    public void AnimateWrongAnswer() => PlayAnimation("WrongAnswer", 0.5f);
    public void AnimateThinking() => PlayAnimation("Thinking1", 0.3f);
    public void AnimateWinning() => PlayAnimation("Winning", 0.3f);
    public void AnimateLosing() => PlayAnimation("Losing1", 0.3f, AnyStart());
    public void AnimateHappyLoop() => PlayAnimation("HappyLoop", 0.3f, AnyStart());
    public void AnimationInInstructionsView() => PlayAnimation("Instructions", 0.3f);

    /// <summary>
    /// Does nothing while the figure has no player. A state without a given start begins at 0.
    /// </summary>
    private void PlayAnimation(string state, float fadeSeconds, float startAt = 0) => figure.Player?.Play(state, fadeSeconds, startAt);
    /// <summary>
    /// NextSingle gives 0 up to but not including 1, so a draw of 0.5 starts 1.5 seconds into the
    /// animation.
    /// </summary>
    private float AnyStart() => Scene.Random.NextSingle() * LatestStart;

    /// <summary>Available, or having its turn.</summary>
    public void SetDefaultColor() => geniusMaterial.Set(0);

    /// <summary>Taken, or waiting for others.</summary>
    public void SetDarkColor() => geniusMaterial.Set(1);

    public void AnimateDefaultColor() => geniusMaterial.Animate(0);
    public void AnimateDarkColor() => geniusMaterial.Animate(1);

    private void ShowTint()
    {
        figure.Player!.Darkness = geniusMaterial.Darkness;
        figure.Changed();
    }

    /// <summary>
    /// The darkness is kept in the material rather than in this node, so it is set back when the
    /// node goes out of use.
    /// </summary>
    protected override void OnDisabled() => SetDefaultColor();

    protected override void OnDestroyed()
    {
        // Unsubscribes before the colour is reset, or the reset would call ShowTint on a figure
        // that is being destroyed.
        geniusMaterial.OnChanged -= ShowTint;
        SetDefaultColor();
        base.OnDestroyed();
    }
}
