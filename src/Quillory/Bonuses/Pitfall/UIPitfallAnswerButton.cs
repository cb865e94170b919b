/*
 * Forms a key from layers: a glow at the back, an edge, a face that carries the text, and stars in
 * front. The view picks the look with SetDefaultState, SetWinState or SetLoseState, and these
 * recolour it and fade the glow through Show. SetState answers to touch and pushes the face down
 * over the edge.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>One of the two answers: a broad key in the ground on its side of the pit.</summary>
public sealed class UIPitfallAnswerButton : UIButton
{
    /// <summary>
    /// The strip of edge left visible below the face. A tap pushes the face down by 0.7 of it,
    /// 11.2, so 4.8 still shows.
    /// </summary>
    private const float Thickness = 16;

    private readonly Node glow;
    private readonly Box edge, face;
    private readonly Particles stars;
    private Tween? pushing, glowing;

    /// <param name="answer">The letter under which questions name this answer.</param>
    public UIPitfallAnswerButton(string answer)
    {
        Answer = Name = answer;
        glow = Add(new Node(new Box { Colour = default, Radius = 60, Shadow = new(Palette.Right, 40, 0), IsFlattened = true }.Fill(-4, -4, -4, -4)));
        edge = Add(new Box { Radius = 56 });
        face = Add(new Box { Radius = 56 }.Fill(bottom: Thickness));
        Text = face.Add(new Text(Fonts.Answer) { IsPlain = true, MaxLines = 3, MinSize = 36, MaxSize = 84 }.Fill(44, 24, 44, 24));
        stars = Add(new Particles(new ParticleEffect
        {
            Shapes = [ParticleShape.Star], Colours = [Palette.White, ButtonLook.Yes.Face], Size = (18, 46), Speed = (80, 420), Life = (0.5f, 1.1f),
            Spread = 180, Gravity = -120, FromWholeRectangle = true,
        }, 80) { TakesTaps = false });
        // Last, because it uses the stars, the face, the text and the glow made above.
        SetDefaultState();
    }

    /// <summary>
    /// Compared with the question's CorrectAnswer and the round's SelectedAnswer, so it must match
    /// their letters exactly.
    /// </summary>
    public string Answer { get; }

    public void SetDefaultState()
    {
        IsActive = true;
        stars.StopAndClear();
        Show(ButtonLook.Paper, 0);
    }

    public void SetWinState()
    {
        Show(ButtonLook.Yes, 1);
        // Streams until StopStars or SetDefaultState ends it.
        stars.Stream(60);
    }

    public void SetLoseState() => Show(ButtonLook.No, 0);

    public void StopStars() => stars.Stop();

    public override void SetState(State state)
    {
        // Goes first, so that the alpha set below has the last word.
        base.SetState(state);
        // The answer stays to be read.
        Alpha = 1;
        pushing?.Kill();
        pushing = face.ShiftTo(new(0, state is State.Clicked ? -Thickness * 0.7f : 0), 0.07f);
    }

    private void Show(ButtonLook look, float light)
    {
        (face.Colour, face.ColourBelow, edge.Colour, Text!.Colour) = (look.Face, look.FaceBelow, look.Edge, look.Ink);
        // An older fade still under way would pull the glow towards its own target.
        glowing?.Kill();
        glowing = glow.FadeTo(light, 0.2f);
    }
}
