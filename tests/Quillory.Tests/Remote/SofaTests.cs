using Quillory.Play;
using Quillory.Questions;
using Quillory.Remote;

namespace Quillory.Tests.Remote;

/// <summary>Others join a game by its code and play along from their own devices.</summary>
public sealed class SofaTests
{
    [Fact]
    public async Task A_child_joins_by_the_code_answers_on_the_pad_and_comes_back_after_a_crash()
    {
        await using var sofa = await Sofa.Start();
        var (host, ben) = (sofa.Join("Ada"), sofa.Join("Ben"));
        var code = host.Host("Ada", "Ben");

        ben.EnterCode($" {code.ToUpperInvariant()} ");
        ben.WaitFor<SelectRemotePlayerView>();
        ben.Tap("Ben", "Button Continue");
        ben.WaitFor<PlayGameView>();
        host.Tap("Button Play");
        host.WaitFor<SelectQuestionView>(25);
        ben.WaitFor<SelectQuestionView>();

        var isOnPad = false;
        for (var turn = 0; turn < 4; turn++)
        {
            sofa.Advance(9);
            var (name, category) = (host.Game.CurrentPlayer.Name, host.Game.Categories[turn].Category);
            var isBen = name == "Ben";
            (isBen ? ben : host).Tap(category);
            // A side on a device of its own is asked once how it plays.
            if (isBen && !isOnPad)
                ben.Tap("Board.Printed", "Board.Confirm");
            host.WaitFor<QuestionView>(20);
            if (isBen && !isOnPad)
            {
                ben.WaitFor<QuestionView>();
                ben.Tap("AnswerPad");
                isOnPad = true;
            }
            if (isOnPad)
                ben.WaitFor<ControllerView>();
            sofa.Advance(5);
            var right = host.Game.CurrentQuestion!.CorrectAnswer;
            (isBen ? ben : host).Tap(right == "A" ? "B" : "A");
            sofa.Until(() => host.Find("Next") is not null, 12, "Next");
            sofa.Advance(3);
            host.Tap("Next");
            sofa.Until(() => host.Get<SelectQuestionView>().InputActive || host.Get<LeaderboardView>().InputActive, 12, "The next turn");
            sofa.Advance(1);
            Assert.Equal(host.Sees, ben.Sees);
            if (!host.Get<LeaderboardView>().InputActive)
                continue;
            sofa.Advance(4);
            host.Tap("Button Continue");
            host.WaitFor<SelectQuestionView>();
            ben.WaitFor<SelectQuestionView>();
        }
        Assert.True(isOnPad);

        ben.Device.Restart(isKilled: true);
        ben.Open();
        ben.WaitFor<SelectQuestionView>(25);
        sofa.Advance(4);
        Assert.Equal(host.Sees, ben.Sees);
        Assert.Equal((2, host.Game.CurrentPlayer.Name), (ben.Game.Players.Count, ben.Game.CurrentPlayer.Name));
    }
}
