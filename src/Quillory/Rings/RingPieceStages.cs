/*
 * Sets up a board of a ring question by itself, on fixed data and with no game or room. A stage
 * puts its board into the scene with Show, then fills it with Init, and only then animates it or
 * sets an answer.
 */
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell.Widgets;

namespace Quillory.Rings;

/// <summary>The pieces of the ring questions, each board alone.</summary>
internal static class RingPieceStages
{
    private static void Show(Scene scene, Node board) => scene.Root.With(new NightSky(), new Column(0, board) { Padding = new(48, 400, 48, 0) });

    [Stage]
    static void Match(Scene scene)
    {
        var board = new UIDragAndMatch();
        Show(scene, board);
        string[] cards = ["Kangaroo", "Giraffe", "Tiger", "Long-nosed sloth"], homes = ["Asia", "South America", "Africa", "Australia"];
        // Cards and homes pair by place in the third list: Kangaroo with Australia, Giraffe with
        // Africa.
        board.Init([.. cards], [.. homes], [.. cards, "Australia", "Africa", "Asia", "South America"], UIRings.GetColorFromString("Blue"));
        board.InitAnimation();
    }

    [Stage]
    static void Order(Scene scene)
    {
        var board = new UIDragAndOrder();
        Show(scene, board);
        board.Init(["Butterfly", "Chrysalis", "Egg", "Caterpillar"], ["Egg", "Caterpillar", "Chrysalis", "Butterfly"], UIRings.GetColorFromString("Yellow"));
        board.InitAnimation();
        board.UpdateAnswers(["Egg", null, "Chrysalis", null]);
    }

    [Stage(PictureAfter = 4)]
    static void Slider(Scene scene)
    {
        var board = new UISliderRange { Accent = UIRings.GetColorFromString("Purple") };
        Show(scene, board);
        board.Init([1300, 1350, 1400, 1450, 1500, 1550, 1600, 1650, 1700], 1492);
        // The middle of the step from 1500 to 1550, one step above the one that holds 1492.
        board.SliderValue = 1525;
        board.AnimateInit(() => board.AnimateSliderAnswer(false));
    }
}
