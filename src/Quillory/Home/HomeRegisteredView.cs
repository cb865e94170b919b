using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell.Audio;
using Quillory.Shell.Views;

namespace Quillory.Home;

/// <summary>The first screen of an account holder.</summary>
public sealed partial class HomeRegisteredView : UIView
{
    private readonly UISegue segueToNewGame;
    private readonly RoomServiceWait roomService;

    public HomeRegisteredView()
    {
        segueToNewGame = new UISegue(this);
        roomService = new RoomServiceWait(this);
    }

    public UIView? NewGameSetupView { set => segueToNewGame.targetView = value; }

    private PictureLibrary Pictures => Scene.Get<PictureLibrary>();

    private FigureNode Figure(string name, int seed) =>
        new FigureNode(Quillory.Engine.Drawing.Figure.Load(Scene.Get<Assets>().PathOf($"Genius/{name}.json")!), "Idle", seed).Size(420, 700);

    public override void SetUp()
    {
        base.SetUp();
        // Whoever has left a room, or lost it, starts here again.
        Scene.Find<PhotonModel>()?.OnGoToHome += _ =>
        {
            if (!IsVisible)
                ShowItself();
        };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        title.Alpha = 0;
        title.Shift = new(0, 80);
        title.FadeTo(1, 0.4f);
        title.ShiftTo(default, 0.6f).Ease(Ease.OutBack);
        newGameButton.Scale = default;
        Sequence().Wait(0.35f).Append(newGameButton.ScaleTo(1, 0.45f).Ease(Ease.OutBack));
        for (var i = 0; i < geniuses.Length; i++)
        {
            geniuses[i].Shift = new(0, -900);
            Sequence().Wait(0.08f * Math.Abs(i - 2)).Append(geniuses[i].ShiftTo(default, 0.6f).Ease(Ease.OutBack));
        }
    }

    private void StartNewGame()
    {
        AudioController.Instance.PlaySound("PlayNewGameButtonTapped");
        roomService.Proceed(() =>
        {
            GameSetupController.Instance.BeginGameSetup();
            segueToNewGame.Perform();
        });
    }
}
