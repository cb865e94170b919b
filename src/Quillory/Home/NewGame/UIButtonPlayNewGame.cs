using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Home;

/// <summary>The picture on the great key of a new game: it whirls into its place.</summary>
public sealed class UIButtonPlayNewGame(IDrawable? picture) : Image(picture)
{
    private const float WhirlTime = 2;
    private Sequence? whirling;

    public void Init()
    {
        whirling?.Kill();
        (Scale, Rotation) = (new(0.7f), 0);
    }

    public void Animate()
    {
        whirling?.Kill();
        whirling = Sequence().Append(RotateTo(Rotation - 1080, WhirlTime).Ease(at => 1 - MathF.Pow(1 - at, 4))).Join(ScaleTo(1, WhirlTime).Ease(Ease.OutBack));
    }
}
