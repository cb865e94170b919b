/*
 * Checks the modal view that shows alerts one at a time: how they queue, which button a key or tap
 * answers, and how they close by themselves or through a link. A test queues alerts, advances the
 * scene so that the opening or closing animation can run, taps or presses a key, and then compares
 * the title on show and the list of answers. The scene stays entered from the constructor to
 * Dispose, so the tests can call the view directly.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Tests.Shell;

public sealed class ModalViewTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly IDisposable running;
    private readonly ModalView modal;
    private readonly List<string> calls = [];

    public ModalViewTests()
    {
        running = device.Scene.Enter();
        modal = device.Scene.Show(new ModalView());
        device.Scene.AdvanceBy(0.1);
        // The stage shows its view; here it waits for its first alert.
        modal.SetUp();
    }

    public void Dispose()
    {
        running.Dispose();
        device.Dispose();
    }

    /// <summary>
    /// Passes the message as plain text, not as a term. Each answer is noted with its title, so the
    /// list shows which alert was answered, with what and in which order.
    /// </summary>
    private void Show(string title, params string[] buttons) => modal.ShowAlert(
        new AlertData { TitleTerm = title, MessageTerm = "message", ButtonTerms = [.. buttons] }, false, term => calls.Add($"{title}: {term}"));

    /// <summary>
    /// Null once the modal is hidden. The title is the first text below the modal and the message
    /// the second, which the link test relies on.
    /// </summary>
    private string? Title => modal.IsVisible ? modal.FindBelow<Text>().First().Value : null;

    private UIButton Button(string term) => modal.FindBelow<UIButton>().First(button => button.buttonData?.TermKey == term);

    /// <summary>
    /// A repeat is dropped only when it equals the alert on show. The second "one" arrives while
    /// "one" is open and is lost; the second "two" equals only a waiting alert and is kept, so
    /// "two" has to be answered twice.
    /// </summary>
    [Fact]
    public void Alerts_wait_for_each_other_and_a_repeated_one_is_dropped()
    {
        Show("one", Constants.TERM_OK);
        Show("two", Constants.TERM_OK);
        Show("one", Constants.TERM_OK);
        Show("two", Constants.TERM_OK);
        foreach (var title in new[] { "one", "two", "two" })
        {
            device.Scene.AdvanceBy(0.6);
            Assert.Equal(title, Title);
            device.Tap(Button(Constants.TERM_OK));
            device.Scene.AdvanceBy(0.22);
        }
        Assert.Null(Title);
        Assert.Equal(["one: Button Ok", "two: Button Ok", "two: Button Ok"], calls);
    }

    /// <summary>
    /// The callback shows the same alert again while the first is being answered. By then the
    /// answered one must no longer count as on show, or the new one would be dropped as a repeat
    /// and the user left without a way to try again.
    /// </summary>
    [Fact]
    public void The_same_failure_after_another_try_shows_again()
    {
        void Try() => modal.ShowAlert(new AlertData { TitleTerm = "failed", ButtonTerms = [Constants.TERM_TRY_AGAIN] }, false, _ =>
        {
            calls.Add("tried");
            Try();
        });
        Try();
        for (var i = 0; i < 2; i++)
        {
            device.Scene.AdvanceBy(0.8);
            device.Tap(Button(Constants.TERM_TRY_AGAIN));
        }
        Assert.Equal(["tried", "tried"], calls);
    }

    /// <summary>
    /// Escape looks for Cancel wherever it stands, second in the first case and first in the
    /// second, and takes Ok when that is the only button. Enter takes Keep Playing and not End
    /// Game.
    /// </summary>
    [Theory]
    [InlineData(Key.Escape, "Button Cancel", "Button Ok", "Button Cancel")]
    [InlineData(Key.Escape, "Button Cancel", "Button Cancel", "Delete")]
    [InlineData(Key.Escape, "Button Ok", "Button Ok")]
    [InlineData(Key.Enter, "Button Keep Playing", "Button Keep Playing", "Button End Game")]
    public void Escape_takes_the_way_back_and_enter_the_bright_key(Key key, string answer, params string[] buttons)
    {
        Show("sure", buttons);
        device.Scene.AdvanceBy(0.8);
        device.Scene.Keyboard.Press(new KeyPress(key, KeyModifiers.None));
        Assert.Equal([$"sure: {answer}"], calls);
    }

    [Fact]
    public void A_double_tap_answers_once()
    {
        Show("leave", Constants.TERM_NO, Constants.TERM_YES);
        device.Scene.AdvanceBy(0.8);
        device.Tap(Button(Constants.TERM_YES));
        // Comes in the same frame as the first tap, while the button is still there, so the
        // closing animation alone can't hold it off.
        device.Tap(Button(Constants.TERM_YES));
        device.Scene.AdvanceBy(1);
        Assert.Equal(["leave: Yes"], calls);
    }

    [Fact]
    public void An_alert_without_buttons_closes_silently_and_waiting_ones_can_be_taken_back()
    {
        Show("one");
        Show("two");
        Show("three");
        modal.RemoveAlertQueued("two");
        // "one" is already on show and no longer waiting, so this leaves it open; had it gone, the
        // tap below would close "three" instead.
        modal.RemoveAlertQueued("one");
        device.Scene.AdvanceBy(0.5);
        // The close icon is the way out of an alert without buttons, and it calls no callback.
        device.Tap(modal.FindBelow<IconButton>().Single());
        device.Scene.AdvanceBy(0.5);
        Assert.Equal("three", Title);
        // Empties the queue only; the alert on show stays.
        modal.ClearAlertQueued();
        Assert.Equal("three", Title);
        Assert.Empty(calls);
    }

    /// <summary>
    /// The message may be given as a term or as text already translated, and taking back the term
    /// must find both. It closes the alert on show and the waiting one, and both callbacks get Ok,
    /// so code that waits for an answer can go on. The alert with another message is left and comes
    /// up next.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_is_no_longer_so_goes_by_itself_as_if_it_had_been_read(bool isTerm)
    {
        var message = isTerm ? Constants.TERM_NO_INTERNET_CONNECTION : device.Scene.Get<Localisation>().Text(Constants.TERM_NO_INTERNET_CONNECTION);
        foreach (var title in new[] { "one", "two" })
            modal.ShowAlert(new AlertData { TitleTerm = title, MessageTerm = message, ButtonTerms = [Constants.TERM_OK] }, isTerm, term => calls.Add($"{title}: {term}"));
        Show("other", Constants.TERM_OK);
        device.Scene.AdvanceBy(0.6);
        modal.TakeBack(Constants.TERM_NO_INTERNET_CONNECTION);
        device.Scene.AdvanceBy(0.6);
        Assert.Equal("other", Title);
        Assert.Equal(["one: Button Ok", "two: Button Ok"], calls);
    }

    /// <summary>
    /// A web link opens in the browser and leaves the alert open, the app's own link raises the
    /// event and closes it, and a file link does nothing at all.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a", "https://example.com/a", true)]
    [InlineData("app://rulesView", null, false)]
    [InlineData("file:///etc/passwd", null, true)]
    public void Links_go_to_the_browser_or_into_the_app(string link, string? opened, bool staysOpen)
    {
        var rules = 0;
        modal.OnRulesLinkTapped += () => rules++;
        modal.ShowAlert(new AlertData { TitleTerm = "t", MessageTerm = $"<link=\"{link}\">link</link>" }, false, null);
        device.Scene.AdvanceBy(0.5);
        device.Tap(modal.FindBelow<Text>().ElementAt(1));
        device.Scene.AdvanceBy(0.5);
        Assert.Equal(opened is null ? [] : [opened], device.Platform.OpenedAddresses);
        Assert.Equal((staysOpen, link == "app://rulesView" ? 1 : 0), (modal.IsVisible, rules));
    }
}
