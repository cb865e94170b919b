/*
 * Sets three assist tokens in a row with separators between them, and passes the player's amounts
 * on to them. Init hides them, Show with the audio brings them in one by one, and Show with a
 * player and a question sets their numbers and states. ShowUsed plays the use of one, which it
 * finds by its type.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The three assists of the side whose turn it is.</summary>
public sealed class UIAssists : Node
{
    private const float Interval = 0.19f;

    private readonly UIAssist[] assists;
    private readonly Node[] separators;
    private Sequence? show;

    public UIAssists(Action onExtraTime, Action onSkip, Action onFiftyFifty, float size = 136)
    {
        // Must keep the order of Player.Assists, as Show reads both with the same index: extra
        // time 0, skip 1, fifty-fifty 2.
        assists =
        [
            new UIAssist(Constants.ASSIST_EXTRA_TIME, "extra-time", size, onExtraTime),
            new UIAssist(Constants.ASSIST_SKIP, "skip", size, onSkip),
            new UIAssist(Constants.ASSIST_HALFHALF, "fifty-fifty", size, onFiftyFifty),
        ];
        separators = [Separator(), Separator()];
        Add(new Row(16, assists[0], separators[0], assists[1], separators[1], assists[2]) { Align = Align.End, Stretches = false });
        // With size 136 the width is 408 + 64 + 12 = 484: three tokens, four gaps and two
        // separators.
        this.Size(3 * size + 4 * 16 + 2 * 6, size + 14);

        static Node Separator() => new Box { Colour = Palette.White.WithAlpha(40), Radius = 3 }.Size(6, 56);
    }

    /// <param name="player">Every icon starts the same way, whosever they are.</param>
    public void Init(Player player)
    {
        show?.Kill();
        foreach (var assist in assists)
        {
            assist.Init();
            assist.Alpha = 0;
        }
        HideSeparators();
    }

    /// <summary>One after the other they come in.</summary>
    public void Show(AudioController audio)
    {
        show?.Kill();
        show = Sequence();
        for (var i = 0; i < assists.Length; i++)
        {
            // Taken out of the arrays here, because i has moved on to 3 by the time the calls run.
            // The first token has no separator; token 1 brings separator 0 with it.
            var (assist, separator) = (assists[i], i > 0 ? separators[i - 1] : null);
            show.CallAt(i * Interval, () =>
            {
                audio.PlaySound(Constants.SFX_MAIN_QUESTION_ASSIST_IN);
                separator?.Alpha = 1;
                assist.Alpha = 1;
                assist.PlayEntry();
            });
        }
    }

    /// <summary>What the player has left, without what is used on the question.</summary>
    public void Show(Player player, QuestionData question)
    {
        // A type that the question does not list counts as not used.
        for (var i = 0; i < assists.Length; i++)
            assists[i].UpdateAssist(player.Assists[i].Amount, question.Assists.GetValueOrDefault(assists[i].Type));
    }

    public void ShowUsed(string type, int amount)
    {
        // The number is set first: with 0 left this disables the token, and SetSelect then lights
        // it up again for its animation. With an unknown type nothing happens.
        UpdateAssist(new Assist { Type = type, Amount = amount }, isDisabled: false);
        GetAssist(type)?.SetSelect();
    }

    public void UpdateAssist(Assist data, bool isDisabled) => GetAssist(data.Type)?.UpdateAssist(data.Amount, isDisabled);
    public UIAssist? GetAssist(string type) => Array.Find(assists, assist => assist.Type == type);
    public void DisableInteraction() => Array.ForEach(assists, assist => assist.DisableInteraction());

    public void DisableAnimators()
    {
        Array.ForEach(assists, assist => assist.DisableAnimator());
        HideSeparators();
    }

    private void HideSeparators() => Array.ForEach(separators, separator => separator.Alpha = 0);
}
