using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Answers a tap on a device whose turn it isn't: seen for a moment, and nothing else happens.</summary>
public sealed partial class NotYourTurnView : UIView
{
    private const float ShownFor = 0.6f;

    private readonly IRunningGame gameModel;

    public NotYourTurnView(IRunningGame gameModel)
    {
        this.gameModel = gameModel;
        Depth = 65;
    }

    public static NotYourTurnView Instance => Scene.Current.Get<NotYourTurnView>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        message.Term = gameModel.GameData?.PlayersType is Players.Type.Individual
            ? Constants.TERM_NOT_YOUR_TURN_INDIVIDUAL
            : Constants.TERM_NOT_YOUR_TURN_TEAM;
    }

    public void Show()
    {
        var isNew = !IsVisible;
        ShowItself();
        if (isNew)
        {
            card.Scale = new(0.8f);
            card.ScaleTo(1, 0.15f).Ease(Curves.Popup);
        }
        // A second tap doesn't keep it longer: whoever taps on and on would see nothing else.
        After(ShownFor, Hide);
        Scene.Get<AnalyticsModel>().GameSessionMetrics.LogInteractionOutOfTurnAttempted(gameModel, Scene.Get<PhotonController>().MyUserId);
    }

    public void Hide() => HideItself();
}
