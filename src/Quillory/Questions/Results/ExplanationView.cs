using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The story behind the right answer. Guests get time to read it before they can go on.</summary>
public sealed class ExplanationView : AnswerPopup
{
    private const float TimeToRead = 3;

    protected override float TimeToNext => base.TimeToNext + (Room.IsHost ? 0 : TimeToRead);
    protected override string Words() => Game.CurrentQuestion?.Hint ?? "";
    protected override Node Heading() => new Label(Fonts.PaperText with { Colour = Palette.InkSoft }, "Question.Explanation");
    protected override Text Message() => new(Fonts.PaperText with { Size = 70 }) { MaxLines = 7, Ellipsis = true };

    protected override void AnswerResult(AnswerResultData result)
    {
        Scene.Log.Information("ExplanationView -> SendAnswerResultEvent");
        base.AnswerResult(result);
    }
}
