/*
 * Switches one image between two pictures; the image is created on first access with the default
 * picture, which also serves for a wrong answer.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Questions;

/// <summary>A sign for right or not right.</summary>
public sealed class UICorrectAnswerIcon(IDrawable? correctIcon, IDrawable? defaultIcon) : Node
{
    public Image IconImage => field ??= Add(new Image(defaultIcon));

    public void CorrectAnswerState() => IconImage.Picture = correctIcon;
    public void WrongAnswerState() => IconImage.Picture = defaultIcon;
}
