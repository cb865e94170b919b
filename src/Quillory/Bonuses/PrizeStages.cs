/*
 * Sets up scenes in which the wheel, the bomb, the jackpot and their moving parts can be seen
 * without playing up to them. Stages for a whole bonus go through Open, which makes a sample game,
 * prepares the model and shows the view; some then act as the player after a delay and force an
 * outcome with an override. Stages for single parts put a reel or the spinner straight into the
 * scene. PictureAfter has to be reckoned together with these delays.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

internal static class PrizeStages
{
    /// <summary>
    /// Shared by several stages, so it must not be changed in place. Its order matters too: one
    /// stage takes the second to fifth entries.
    /// </summary>
    private static readonly List<string> Options =
    [
        "wheelspin_assists_1", "wheelspin_lose", "wheelspin_assists_2", "wheelspin_go_to_ring",
        "wheelspin_assists_1", "wheelspin_lose", "wheelspin_assists_3", "wheelspin_assists_2",
    ];

    private static readonly BonusJackpotConfig Reels = new()
    {
        WinProbability = 60,
        Symbols = [new() { Id = "bell", Reward = 100 }, new() { Id = "heart", Reward = 150 }, new() { Id = "star", Reward = 250 }, new() { Id = "gift", Reward = 400 }, new() { Id = "crown", Reward = 1000 }],
        SymbolWinProbabilities = [new() { Id = "bell", Probability = 3 }, new() { Id = "crown", Probability = 1 }],
    };

    /// <summary>
    /// The order counts: the models must be in the scene before one can be fetched, and the bonus
    /// must be initialised before the view that reads it is shown.
    /// </summary>
    private static TModel Open<TModel>(Scene scene, BonusConfigBase config, BonusGameView view, Action<TModel>? wish = null, Game.Type type = Game.Type.Standard) where TModel : class, IBonusModel
    {
        _ = new SampleGame(scene, type: type);
        BonusModels.AddTo(scene);
        var model = scene.Get<TModel>();
        // Before InitBonus, so that overrides are in place when the bonus is prepared. It is not
        // called again when the bonus begins anew.
        wish?.Invoke(model);
        model.InitBonus(config, true, 1);
        scene.Show(view);
        // Alone, a game that is over begins anew.
        model.OnCompleted += () => scene.Root.Life.After(1, () =>
        {
            // New data first, then the view's steps of appearing by hand, because the view is
            // still in the scene and is not shown a second time.
            model.InitBonus(config, true, 1);
            view.ViewWillAppear(null);
            view.SetVisible(true);
            view.SetAlpha(1);
            view.ViewAppeared();
        });
        return model;
    }

    private static void After(Scene scene, float seconds, Action action) => scene.Root.Life.After(seconds, action);

    /// <summary>
    /// Returns the model, so that a stage can pull the lever later.
    /// </summary>
    private static SpinWheelModel Wheel(Scene scene, Action<SpinWheelModel>? wish = null, List<string>? options = null) =>
        Open(scene, new SpinWheelConfig { Options = options ?? Options }, new BonusSpinWheelView(), wish);

    /// <summary>
    /// The two nulls choose the overload with a wish and options. With the scene alone, this method
    /// would call itself without end.
    /// </summary>
    [Stage(PictureAfter = 4)] static void Wheel(Scene scene) => Wheel(scene, null, null);

    [Stage(PictureAfter = 4)]
    static void WheelBeforeARing(Scene scene)
    {
        // Set before the view is made, so that its texts are looked up in this language.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        // Keeps the five assists entries and puts a losing field before each, which makes ten
        // fields and none that leads to the ring.
        Wheel(scene, null, [.. Options.Where(option => option.Contains("assists")).SelectMany(option => new[] { "lose", option })]);
    }

    private static void Spin(Scene scene, Action<SpinWheelModel> wish)
    {
        var model = Wheel(scene, wish);
        // The pull comes at 2.5 seconds, so a picture at 3.1 falls 0.6 seconds into it and one at
        // 13.2 falls 10.7 seconds after it.
        After(scene, 2.5f, () => model.PullLever(1));
    }

    /// <summary>
    /// Nothing is overridden, so the outcome is left to the model.
    /// </summary>
    [Stage(PictureAfter = 3.1f)] static void WheelIsPulled(Scene scene) => Spin(scene, _ => { });
    [Stage(PictureAfter = 8)] static void WheelTurns(Scene scene) => Spin(scene, model => model.OverrideWinGoToRing = true);
    [Stage(PictureAfter = 13.2f)] static void WheelWins(Scene scene) => Spin(scene, model => model.OverrideWinAssists = true);
    [Stage(PictureAfter = 13.2f)] static void WheelLoses(Scene scene) => Spin(scene, model => model.OverrideBadLuck = true);

    /// <summary>
    /// The reel must already have its cells, because their number sets the target: with ten cells
    /// it moves to -7 cell distances, leaving three for a window three cells high.
    /// </summary>
    private static void Turn(Scene scene, UIRewardsCarousel reel, float seconds)
    {
        scene.Root.Add(new NightSky());
        scene.Root.Add(reel.Size(900, 3 * UIRewardsCarousel.CellDistance));
        reel.IsSpinning = true;
        // Up to the last cell that has another one above it.
        reel.content.MoveYTo((3 - reel.content.Children.Count) * UIRewardsCarousel.CellDistance, seconds).Ease(Ease.OutCubic).OnComplete(() => reel.IsSpinning = false);
    }

    [Stage(PictureAfter = 1.5f)]
    static void RewardReelTurns(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        var reel = new UISpinWheelRewardCarousel();
        reel.Init(4, Options);
        Turn(scene, reel, 8);
    }

    [Stage(PictureAfter = 1.5f)]
    static void SignReelTurns(Scene scene)
    {
        // Takes four different options. The reel gets functions instead of nodes, so a sign can be
        // made anew for each cell that needs one.
        var reel = new UIRewardsCarousel([.. Options.Skip(1).Take(4).Select<string, Func<Node>>(option => () => new Node(
            new Box { Radius = 32, Colour = Palette.PaperShade }, RewardSign.Make(scene, option, Palette.AccentDeep, 150)))]);
        reel.Init(8);
        Turn(scene, reel, 8);
    }

    [Stage(PictureAfter = 1.5f)]
    static void SpinnerTurns(Scene scene)
    {
        scene.Root.Add(new NightSky());
        var spinner = scene.Root.Add(new UISpinner(1000));
        spinner.Init(Options);
        // Five full turns and half a slice more, so it does not come to rest at the angle it
        // started from. With slices of 45 degrees that is -1822.5.
        spinner.RotateTo(-1800 - spinner.SliceAngle / 2, 8).Ease(Ease.OutCubic);
    }

    private static QuizBombModel Bomb(Scene scene, Action<QuizBombModel>? wish = null) =>
        Open(scene, new QuizBombConfig { WinProbability = 65, Rewards = ["quizbomb_assists_2", "quizbomb_assists_3", "quizbomb_go_to_ring"] }, new BonusQuizBombView(), wish);

    /// <summary>
    /// As with the wheel, the null picks the overload with a wish and keeps the method from calling
    /// itself.
    /// </summary>
    [Stage(PictureAfter = 3)] static void Bomb(Scene scene) => Bomb(scene, null);

    private static void Light(Scene scene, Action<QuizBombModel> wish)
    {
        var model = Bomb(scene, wish);
        After(scene, 2.5f, () => model.BombTapped(1));
    }

    [Stage(PictureAfter = 4.9f)]
    static void BombBurns(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Light(scene, _ => { });
    }

    /// <summary>
    /// The same forced loss as in the next stage, seen 3.12 seconds after the tap instead of 4.7.
    /// </summary>
    [Stage(PictureAfter = 5.62f)] static void BombBursts(Scene scene) => Light(scene, model => model.OverrideLossAssists = true);
    [Stage(PictureAfter = 7.2f)] static void BombLoses(Scene scene) => Light(scene, model => model.OverrideLossAssists = true);
    [Stage(PictureAfter = 7)] static void BombWins(Scene scene) => Light(scene, model => model.OverrideWinAssists = true);

    /// <summary>
    /// Opened in a game of type Points, while the wheel and the bomb take the standard type.
    /// </summary>
    private static BonusJackpotModel Jackpot(Scene scene, Action<BonusJackpotModel>? wish = null) => Open(scene, Reels, new BonusJackpotView(), wish, Game.Type.Points);

    [Stage(PictureAfter = 3)] static void Jackpot(Scene scene) => Jackpot(scene, null);

    private static void Run(Scene scene, Action<BonusJackpotModel> wish)
    {
        var model = Jackpot(scene, wish);
        // Waits like the other bonuses, so a picture at 3.2 falls 0.7 seconds into the spin.
        After(scene, 2.5f, model.StartSpin);
    }

    [Stage(PictureAfter = 3.2f)] static void JackpotRuns(Scene scene) => Run(scene, _ => { });
    /// <summary>
    /// Sets both the win and its symbol; the name has to be one of the ids in Reels.
    /// </summary>
    [Stage(PictureAfter = 6.3f)] static void JackpotWins(Scene scene) => Run(scene, model => (model.OverrideBonus, model.OverrideResult) = (true, "crown"));
    [Stage(PictureAfter = 6)] static void JackpotLoses(Scene scene) => Run(scene, model => model.OverrideLoss = true);
}
