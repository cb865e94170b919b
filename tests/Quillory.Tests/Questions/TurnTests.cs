/*
 * Plays turns from the choice of a category to the question and checks that the devices move
 * together. A test creates a TurnTable, calls Begin, lets the host tap, and waits with Until for a
 * state that must come within the given seconds. What the host does reaches the guests through the
 * room, which is why many checks go over game.Screens. Where taps cannot bring about a situation,
 * the test sends the message itself through PhotonController or puts a plain view in the place of
 * a segue's target.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Questions;

/// <summary>Turns from the choice of the category to the question, on the screens of several devices.</summary>
public sealed class TurnTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_category_leads_every_device_to_its_question_and_back(int devices)
    {
        using var game = new TurnTable(devices);
        game.Begin();
        // The first pick of a side asks for its board, and is not forgotten.
        game.Host.Tap("OUR PLANET");
        // Begin was called without a board type, so the pick leads here first. InputActive is
        // awaited rather than IsVisible because taps follow.
        game.Until(() => game.Host.Get<SelectBoardTypeView>().InputActive, atMost: 2);
        game.Host.Tap("Board.Printed");
        game.Host.Tap("Board.Confirm");
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 6);
        Assert.All(game.Screens, screen => Assert.Equal("OUR PLANET", screen.Get<QuestionIntroView>().FindBelow<CategoryBar>().Single().Shown));
        // Without bonuses two seconds remain for the clip.
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionView>().InputActive), atMost: 6);
        // Distinct leaves one id only if the devices all show the same question. The ids repeat
        // between categories, but the check above has settled the category.
        Assert.Single(game.Screens.Select(screen => screen.Data.CurrentQuestion!.QuestionMasterID).Distinct());

        game.Advance(5);
        game.Host.Tap("A");
        game.Until(() => game.Host.Sees("Next"), atMost: 8);
        game.Advance(1.5);
        game.Host.Tap("Next");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectQuestionView>().InputActive), atMost: 4);
        // The same side goes on: nobody is announced again, and the board is known.
        game.Host.Tap("OUR PLANET");
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 4);
        // The printed board is stored with the player as Physical. This stored type is what keeps
        // the second pick from asking again.
        Assert.Equal(Board.Type.Physical, game.Host.Data.Players[0].BoardType);
    }

    [Fact]
    public void The_random_key_takes_the_random_category()
    {
        using var game = new TurnTable(2);
        game.Begin(Board.Type.Physical);
        game.Host.Tap("RandomQuestion");
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 4);
        // TurnScreen adds the "Random" category without setting IsRandom, so this also shows that
        // the flag is right on each device once the category is current.
        Assert.All(game.Screens, screen => Assert.True(screen.Data.CurrentCategory!.IsRandom));
    }

    [Fact]
    public void The_ring_flies_and_nothing_else_can_be_tapped_meanwhile()
    {
        using var game = new TurnTable(1);
        game.Begin(Board.Type.Physical, hasBoard: true);
        ((QuietPlatform)game.Host.Scene.Platform).IsDrawnByGpu = true;
        // Init comes after the platform has been marked as drawn by a GPU, so that the model takes
        // that in before the ring is tapped.
        game.Host.Do(() => game.Host.Get<DeviceCapabilitiesModel>().Init(_ => { }, (_, _) => { }));
        var rings = game.Host.AddView();
        // A plain view takes the place of the ring categories, so the test sees when the flight
        // has ended and the segue is performed.
        game.Host.Get<SelectQuestionView>().SegueToSelectRingCategory.targetView = rings;
        // The die's place is noted before the flight, so that the tap during it goes to where the
        // die stood.
        var die = game.Host.Get<SelectQuestionView>().FindBelow<UIDice>().Single().CentreOnScreen;
        game.Host.Tap("RingQuestion");
        game.Advance(0.3);
        game.Host.Tap(die.X, game.Host.Scene.ScreenSize.Height - die.Y);
        game.Advance(1);
        // The tap on the die fell 0.3 seconds into the flight. Had it counted, the dice view would
        // be open now.
        Assert.False(game.Host.Get<RollADiceView>().IsVisible);
        game.Until(() => rings.IsVisible, atMost: 2);
    }

    [Fact]
    public void Another_device_may_not_choose()
    {
        using var game = new TurnTable(2);
        game.Begin(Board.Type.Physical);
        // The turn belongs to device 1, so the tap on the second device only brings up a notice
        // there.
        game.Screens[1].Tap("OUR PLANET");
        Assert.True(game.Screens[1].Get<NotYourTurnView>().IsVisible);
        game.Advance(3);
        // Three seconds are enough for the notice to go, and for a wrongly accepted pick to have
        // moved the screens on.
        Assert.All(game.Screens, screen => Assert.True(screen.Get<SelectQuestionView>().IsVisible));
    }

    [Fact]
    public void A_room_that_is_left_between_two_turns_stays_left()
    {
        using var game = new TurnTable(2);
        game.Begin(Board.Type.Physical);
        game.Host.Do(() => game.Host.Get<PhotonController>().SendTurnStarted(false));
        game.Advance(0.2);
        var guest = game.Screens[1];
        // The guest leaves 0.2 seconds after the turn was sent. The two seconds that follow give a
        // late step of that turn the chance to bring the categories back, which must not happen.
        guest.Do(() => guest.Get<PhotonController>().LeaveRoom());
        game.Advance(2);
        Assert.False(guest.Get<SelectQuestionView>().IsVisible);
        Assert.True(game.Host.Get<SelectQuestionView>().IsVisible);
    }

    [Fact]
    public void A_category_without_questions_can_be_left()
    {
        // The category has a list of questions, but it is empty, so the host gets a dialog instead
        // of a question.
        using var game = new TurnTable(2, questions: 0);
        game.Begin(Board.Type.Physical);
        game.Host.Tap("OUR PLANET");
        game.Until(() => game.Host.Get<ModalView>().IsVisible, atMost: 8);
        game.Advance(0.6);
        game.Host.Tap("Button Ok");
        game.Advance(0.6);
        // Closing the dialog does not lead back by itself. The host's Back does, and it has to
        // take the guest along.
        game.Host.Tap("Back");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectQuestionView>().InputActive), atMost: 3);
    }

    [Fact]
    public void A_question_whose_picture_is_missing_makes_room_for_another()
    {
        // Only question 1 can be shown; the other eleven name a picture that does not exist.
        // Whichever is drawn first, the game has to end at 1, and the limit of 40 seconds leaves
        // time for many failed attempts.
        using var game = new TurnTable(2, change: data => data.UnansweredQuestions!["OUR PLANET"].ForEach(question => question.ImageURL = question.QuestionMasterID == 1 ? null : "nowhere.png"));
        game.Begin(Board.Type.Physical);
        game.Host.Tap("OUR PLANET");
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionView>().IsVisible), atMost: 40);
        Assert.All(game.Screens, screen => Assert.Equal(1, screen.Data.CurrentQuestion!.QuestionMasterID));
    }

    [Fact]
    public void A_guest_that_was_faster_than_its_host_takes_the_question_that_follows()
    {
        using var game = new TurnTable(2);
        game.Begin(Board.Type.Physical);
        game.Host.Tap("OUR PLANET");
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionView>().InputActive), atMost: 12);
        var guest = game.Screens[1];
        // Any question but the one the guest shows will do, since a repeated id could not prove
        // that the guest has changed.
        var other = game.Host.Data.UnansweredQuestions!["OUR PLANET"].First(question => question.QuestionMasterID != guest.Data.CurrentQuestion!.QuestionMasterID);
        // The picture failed on the host alone.
        game.Host.Do(() => game.Host.Get<PhotonController>().SendQuestionData(Serialization.SerializeObject(other)));
        // The guest is already on the question screen and must return to the intro first, then go
        // on to the question that was sent.
        game.Until(() => guest.Get<QuestionIntroView>().IsVisible, atMost: 1);
        game.Until(() => guest.Get<QuestionView>().InputActive, atMost: 5);
        Assert.Equal(other.QuestionMasterID, guest.Data.CurrentQuestion!.QuestionMasterID);
    }

    [Fact]
    public void The_last_new_question_waits_for_the_hosts_word()
    {
        // With one question in each category, the first pick already uses up the last new one,
        // which the host is asked to confirm.
        using var game = new TurnTable(2, questions: 1);
        game.Begin(Board.Type.Physical);
        game.Host.Tap("OUR PLANET");
        game.Until(() => game.Host.Get<ModalView>().IsVisible, atMost: 8);
        // Nobody may move on during these seconds. The guest gets no dialog of its own and simply
        // stays on the intro until the host taps OK.
        game.Advance(2);
        Assert.All(game.Screens, screen => Assert.True(screen.Get<QuestionIntroView>().IsVisible));
        Assert.False(game.Screens[1].Get<ModalView>().IsVisible);
        game.Host.Tap("OK");
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionView>().IsVisible), atMost: 3);
    }

    [Fact]
    public void A_bonus_game_opens_once_above_the_intro_and_the_question_follows()
    {
        using var game = new TurnTable(1);
        game.Begin(Board.Type.Physical);
        var (bonus, view) = (new Bonus(), game.Host.AddView());
        // The bonus is in the list before the category is tapped, so the intro finds it there when
        // it opens. Its segue presents on top, which keeps the intro beneath to go on from.
        game.Host.Do(() => game.Host.Get<QuestionIntroView>().BonusGames.Add((bonus, new UISegue(game.Host.Get<QuestionIntroView>())
        {
            transitionType = UISegue.TransitionType.presentOnTop, targetView = view,
        })));
        game.Host.Tap("OUR PLANET");
        game.Until(() => game.Host.Get<QuestionIntroView>().InputActive, atMost: 6);
        game.Host.Do(() =>
        {
            // The event is raised twice on purpose; the count of appearances below must still be
            // 1.
            bonus.Begin();
            bonus.Begin();
        });
        game.Advance(0.6);
        Assert.True(view.IsVisible);
        Assert.Equal(1, view.Appearances);
        // Raises OnCompleted, on which the intro takes up its way to the question again.
        game.Host.Do(bonus.Complete);
        game.Until(() => game.Host.Get<QuestionView>().IsVisible, atMost: 5);
    }

    [Fact]
    public void The_final_round_opens_when_its_clip_has_ended()
    {
        // The final round has a list of its own, filled here with the questions of the first
        // category on each device.
        using var game = new TurnTable(1, change: data => data.UnansweredFinalRoundQuestions = [.. data.UnansweredQuestions!.Values.First()]);
        game.Begin(Board.Type.Physical);
        var view = game.Host.AddView();
        game.Host.Get<QuestionIntroView>().SegueToFinalRoundQuestionView.targetView = view;
        game.Host.Do(() => game.Host.Get<PhotonController>().SendFinalRoundStarted(true));
        // The view comes only after the clip, hence a limit much longer than for an ordinary
        // intro.
        game.Until(() => view.IsVisible, atMost: 26);
        Assert.True(game.Host.Data.IsFinalRound);
    }

    private sealed class Bonus : IBonusGame
    {
        public event Action? OnInitialized, OnCompleted;
        /// <summary>
        /// Required by the interface but not raised here, so handlers are taken and dropped.
        /// </summary>
        public event Action? OnSkipBonus { add { } remove { } }
        public event Action? OnBonusGameEnded { add { } remove { } }
        public void Begin() => OnInitialized?.Invoke();
        public void Complete() => OnCompleted?.Invoke();
    }

    /// <summary>
    /// Names are matched with their case: "Pub Quiz" falls through to "OTHER". The name
    /// "SCHLAGZEILEN" still gets the news music through its id of 6, so a translated category keeps
    /// its own.
    /// </summary>
    [Theory]
    [InlineData("PUB QUIZ", 0, false, "Intro Pub Category")]
    [InlineData("Pub Quiz", 0, false, "OTHER")]
    [InlineData("TV, FILM AND BOOKS", 0, false, "Intro Book Category")]
    [InlineData("SCHLAGZEILEN", 6, false, "Intro News Category")]
    [InlineData("Random", 101, true, "Intro Random Question")]
    public void Each_category_has_its_music(string name, int id, bool isRandom, string expected) =>
        Assert.Equal(expected, QuestionIntroView.MusicOf(new CategoryData { Id = id, Category = name, IsRandom = isRandom }));

    /// <summary>
    /// A window of 1.78 to 1 needs no inset, and one of 2 to 1 gets about 417. The last argument is
    /// a tolerance, so 416.5 would pass as well.
    /// </summary>
    [Theory]
    [InlineData(1.78f, 0)]
    [InlineData(2, 417)]
    public void Wide_windows_leave_room_beside_the_categories(float shape, float expected) =>
        Assert.Equal(expected, SelectQuestionView.RowInset(shape), 1f);
}
