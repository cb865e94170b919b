/*
 * Sets up scenes of the virtual board in chosen states, for pictures of them. Open builds a sample
 * game, joins the board to the die's view and lets time run; Roll goes on from there by putting a
 * result into the DiceModel and completing the roll. The stages at the end differ in the
 * arguments, the change to the game data and the moment of the picture.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;

namespace Quillory.VirtualBoard;

internal static class BoardStages
{
    /// <summary>
    /// The change runs after the defaults and before the views are made, so it can override a
    /// default and the views start with its values.
    /// </summary>
    private static SelectRemoteQuestionView Open(Scene scene, int sides = 3, Game.Type type = Game.Type.Standard, Action<GameData>? change = null, float after = 1.5f)
    {
        var game = new SampleGame(scene, sides, type: type).Data;
        game.Players.ForEach(player => player.BoardType = Board.Type.Virtual);
        game.CurrentPlayer.AnsweredCounter = 1;
        change?.Invoke(game);
        var storyboard = scene.Storyboard();
        storyboard.AddView(new NotYourTurnView(scene.Get<GameModel>()));
        var roll = storyboard.AddView(new RollADiceView());
        var board = new SelectRemoteQuestionView();
        board.SegueToRollADiceView.targetView = roll;
        scene.Show(board);
        scene.AdvanceBy(after);
        return board;
    }

    private static void Roll(Scene scene, int result, Action<GameData>? change = null)
    {
        var board = Open(scene, change: change);
        // Being host matters here: without it the CompleteRollADice that follows would send
        // nothing. The result has to lie between 0 and 6, or DiceModel.Hear refuses the record.
        scene.Get<DiceModel>().SetDiceData(true, new DiceData { State = DiceData.DiceState.Update, DiceResult = result });
        scene.Get<DiceModel>().CompleteRollADice();
    }

    /// <summary>
    /// Needs at least three players. Two share space 12 and one stands on 40, so both a shared and
    /// a single space are seen.
    /// </summary>
    private static void Spread(GameData game)
    {
        (game.Players[0].BoardIndex, game.Players[1].BoardIndex, game.Players[2].BoardIndex) = (12, 40, 12);
    }

    [Stage] static void Start(Scene scene) => Open(scene, 6);
    [Stage] static void InPlay(Scene scene) => Open(scene, change: Spread);
    [Stage] static void FirstMove(Scene scene) => Roll(scene, 5);
    [Stage] static void NextToIt(Scene scene) => Roll(scene, 1, Spread);
    [Stage] static void FarAway(Scene scene) => Roll(scene, 6, Spread);

    [Stage]
    static void LongGerman(Scene scene)
    {
        // The language is set before Open, so the views are built with it.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, 6, Game.Type.Points, game =>
        {
            game.CurrentPlayer.Name = "Wilhelmina Karlsson";
            game.Categories[1].Category = "SCIENCE AND INVENTIONS";
            game.Categories[2].Category = "SÜDSEEINSELN, SEEFAHRER UND SCHIFFBRÜCHIGE";
        });
    }

    /// <summary>
    /// The three die stages make the same call; what tells them apart is PictureAfter: 0.45, 1.2
    /// and 2.6.
    /// </summary>
    [Stage(PictureAfter = 0.45f)]
    static void DieGrows(Scene scene)
    {
        Open(scene).ButtonRollDiceTapped();
    }

    [Stage(PictureAfter = 1.2f)]
    static void DieTumbles(Scene scene) => Open(scene).ButtonRollDiceTapped();

    [Stage(PictureAfter = 2.6f)]
    static void DieLies(Scene scene) => Open(scene).ButtonRollDiceTapped();

    [Stage(PictureAfter = 1.4f)]
    static void Chosen(Scene scene)
    {
        Roll(scene, 6, Spread);
        scene.AdvanceBy(1);
        // An active space is looked for after another second, and First throws if there is none.
        // The choice goes to the PhotonController as a serialized record, without a tap.
        var space = scene.Root.FindBelow<UISelectVirtualBoardCategoryButton>().First(space => space.isActive);
        scene.Get<PhotonController>().SelectBoardCategory(Serialization.SerializeObject(new SendBoardCategoryData(space.indexId, space.CategoryId, space.Type.ToString(), space.ringColor)));
    }

    [Stage]
    static void AnyRing(Scene scene) => Open(scene, change: game =>
    {
        Spread(game);
        game.GoToRingBonus = true;
    });
}
