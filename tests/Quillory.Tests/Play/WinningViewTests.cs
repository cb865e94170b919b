/*
 * Brings a game to its end on a lobby table and checks what the winning view offers, depending on
 * whether the backend stores the game. AtTheFeast sets the stage and shows the view; Golden takes
 * the part of the golden question's offer, logs what it is asked and lets the test decide when the
 * answer comes.
 */
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Tests.Play;

public sealed class WinningViewTests
{
    /// <summary>
    /// Hands the running table to the caller, who disposes it. The offer is in the scene and
    /// switched on before the view is set up, and the game is over before the view is shown, so the
    /// view meets both as they will stay.
    /// </summary>
    private static LobbyTable AtTheFeast(Func<string, string?> backend, Golden golden)
    {
        var table = new LobbyTable(backend: backend);
        var host = table.Host;
        host.Tap("Button Play");
        table.Until(() => host.Elsewhere.IsVisible && !host.Lobby.IsVisible, atMost: 4);
        host.Do(() =>
        {
            host.Scene.Add<IGoldenOffer>(golden);
            Quillory.Backend.GlobalConfigModel.GlobalConfig!.GoldenQuestionConfig.GoldenQuestionEnabled = true;
            var view = host.Get<UIStoryboard>().AddView(new WinningView());
            view.SetUp();
            host.Get<GameController>().StartNewTurn();
            host.Get<GameController>().GameOver();
            host.Show(view);
        });
        return table;
    }

    [Fact]
    public void A_game_that_cannot_be_stored_holds_nobody_and_is_reported_later()
    {
        var golden = new Golden();
        using var table = AtTheFeast(path => path.Contains("saveGamesDetails") ? """{"data":{"status":"error","message":"Not now"}}""" : null, golden);
        var host = table.Host;
        table.Until(() => host.Get<ModalView>().IsVisible, atMost: 4);
        // Without a stored game no golden question is asked for, and the offer is told so once.
        Assert.Equal(["none"], golden.Heard);
        table.Advance(0.5);
        host.Do(host.Get<ModalView>().Hide);
        table.Advance(0.5);
        host.Tap("Home");
        table.Advance(0.8);
        host.Tap("Button Ok");
        table.Until(() => !host.Get<WinningView>().IsVisible, atMost: 3);
        // The refusal did not keep the player from leaving, and the model still has the game down
        // as saved.
        Assert.True(host.Get<GameModel>().IsGameSaved());
    }

    [Fact]
    public void The_golden_question_is_asked_for_once_and_takes_the_place_of_the_next_game()
    {
        var golden = new Golden();
        using var table = AtTheFeast(path => path.Contains("saveGamesDetails") ? """{"data":{"status":"success","message":"","data":"saved"}}""" : null, golden);
        var host = table.Host;
        table.Until(() => golden.Heard.Count > 0, atMost: 4);
        host.Do(() => golden.Answer(true));
        table.Advance(0.5);
        Assert.Equal((true, true, false), (host.Sees("Golden"), host.Sees("Home"), host.Sees("Game.PlayAgain")));
        // Away and back: it is there still.
        host.Do(() => new UISegue(host.Get<WinningView>()).Perform(host.Elsewhere));
        table.Advance(1);
        host.Show(host.Get<WinningView>());
        table.Advance(3);
        Assert.True(host.Sees("Golden"));
        // Showing the view a second time must not ask again.
        Assert.Equal(["asked"], golden.Heard);
    }

    private sealed class Golden : IGoldenOffer
    {
        public event Action<bool>? OnSendGoldenQuestionResultEvent;

        public List<string> Heard { get; } = [];
        public bool IsPlayedGoldenQuestion { get; private set; }
        public bool IsGoldenQuestionSync { get; private set; }

        public void Answer(bool isThere)
        {
            // Set before the event is raised, so a listener that reads it sees the new answer.
            IsGoldenQuestionSync = isThere;
            OnSendGoldenQuestionResultEvent?.Invoke(isThere);
        }

        public void PlayGoldenQuestion(bool isHost, string sessionToken, Action? onSuccess, Action<string>? onFailed)
        {
            // Neither callback is used; the reply comes through Answer alone.
            Heard.Add("asked");
            IsPlayedGoldenQuestion = true;
        }

        public void SendNoGoldenQuestion() => Heard.Add("none");
        public void Reset() { }
        public Node NewButton(Action onTapped) => new() { Name = "Golden", CatchesTaps = true };
    }
}
