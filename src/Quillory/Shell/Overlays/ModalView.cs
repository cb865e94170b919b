using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>The one alert dialog. It shows an alert at a time and keeps the others in the order in which they came.</summary>
public sealed partial class ModalView : UIView, IAlerts
{
    public sealed record AlertQueued(AlertData AlertData, bool Localize, Action<string>? ButtonTappedDelegate);

    /// <summary>Letters that fit on one line of an ordinary key, and of a wide one.</summary>
    private const int ShortCaption = 11, LongCaption = 17;

    /// <summary>Answers that leave everything as it is.</summary>
    private static readonly string[] waysBack = [Constants.TERM_CANCEL, Constants.TERM_NO, AlertData.KeepPlaying, AlertData.Stay];

    private readonly Queue<AlertQueued> queue = new();
    private readonly Localisation localisation;
    private readonly List<UIButton> buttons = [];
    private Sequence? sequence;
    private AlertQueued? currentAlert;
    private bool isHiding;

    public ModalView()
    {
        localisation = Scene.Get<Localisation>();
        Depth = 100;
        Scene.Add<IAlerts>(this);
    }

    public static ModalView Instance => Scene.Current.Get<ModalView>();

    /// <summary>An alert has appeared.</summary>
    public event Action? OnShow;

    /// <summary>The message linked to the rules.</summary>
    public event Action? OnRulesLinkTapped;

    public override void SetUp() => HideItself();

    /// <param name="localiseMessage">Title and message are terms; the buttons always are.</param>
    /// <param name="alertButtonDelegate">Gets the term of the tapped button.</param>
    public void ShowAlert(AlertData alertData, bool localiseMessage, Action<string>? alertButtonDelegate)
    {
        var alert = new AlertQueued(alertData, localiseMessage, alertButtonDelegate);
        if (currentAlert is null)
        {
            currentAlert = alert;
            ShowCurrent();
        }
        // A failure that repeats itself while its alert shows would stack up. One that comes from its answer is news.
        else if (isHiding || alertData.TitleTerm != currentAlert.AlertData.TitleTerm || alertData.MessageTerm != currentAlert.AlertData.MessageTerm)
            queue.Enqueue(alert);
        LogQueue();
    }

    public void ClearAlertQueued() => queue.Clear();

    public void RemoveAlertQueued(string alertTerm) => RemoveQueued(alert => alert.AlertData.TitleTerm == alertTerm);

    /// <summary>What was told is no longer so: nobody has to tap it away, and what waits for that goes on. An alert that asks something stays.</summary>
    public void TakeBack(string messageTerm)
    {
        var waiting = queue.Where(IsTold).ToList();
        RemoveQueued(IsTold);
        if (currentAlert is not null && IsTold(currentAlert))
            Answer(Constants.TERM_OK);
        waiting.ForEach(alert => alert.ButtonTappedDelegate?.Invoke(Constants.TERM_OK));

        // Some bring the term, others the ready text.
        bool IsTold(AlertQueued alert) => TextOf(alert, alert.AlertData.MessageTerm) == localisation.Text(messageTerm) && alert.AlertData.ButtonTerms is [Constants.TERM_OK];
    }

    private void RemoveQueued(Func<AlertQueued, bool> isRemoved)
    {
        var others = queue.Where(alert => !isRemoved(alert)).ToList();
        queue.Clear();
        others.ForEach(queue.Enqueue);
    }

    public void ShowStorageAlmostFullAlert() => this.Tell(Constants.TERM_STORAGE_FULL_TITLE, Constants.TERM_STORAGE_FULL_MESSAGE);

    private void LogQueue() => Scene.Log.Information($"[ModalView] Queue size: {queue.Count}");

    private void ShowCurrent()
    {
        Build();
        var alert = currentAlert!;
        isHiding = false;
        background.Alpha = 0;
        popupRect.Scale = default;
        Title.Value = TextOf(alert, alert.AlertData.TitleTerm);
        Message.Value = TextOf(alert, alert.AlertData.MessageTerm);
        Scene.Log.Information($"Show alert: {Message.Value}");
        MakeButtons(alert.AlertData.ButtonTerms ?? []);
        ShowItself();
        // The box is as high as its content, which is measured with this frame's layout.
        AtEndOfFrame(FitBox);
        PlayShow();
        OnShow?.Invoke();
    }

    private string TextOf(AlertQueued alert, string? term) => (alert.Localize ? localisation.Text(term) : term) ?? "";

    private void FitBox()
    {
        var content = Title.Parent!;
        var (most, message) = (viewContent.Height - 80, Message.Preferred(popupRect.Width - 2 * Side).Y);
        messageScroll.PreferredHeight = 0;
        content.LayoutNow();
        // Whatever is long, the keys stay in sight.
        messageScroll.PreferredHeight = MathF.Min(message, most - content.Height);
        content.LayoutNow();
        messageScroll.NormalisedPosition = 0;
        messageScroll.SoftEdges = messageScroll.Range.Y > 1 ? SoftEdges.Ends(48) : null;
        popupRect.SizeDelta = popupRect.SizeDelta with { Y = content.Height };
    }

    private void MakeButtons(List<string> terms)
    {
        ButtonsRect.DestroyChildren();
        buttons.Clear();
        var hasButtons = terms.Count > 0;
        (closeButton.IsShown, ButtonsRect.IsShown) = (!hasButtons, hasButtons);
        var isLong = terms.Any(term => localisation.Translate(term)?.Length > LongCaption);
        var isWide = terms.Any(term => localisation.Text(term).Length > ShortCaption);
        foreach (var term in terms)
            buttons.Add(ButtonsRect.Add(MakeButton(term, isLong, isWide, isFirst: buttons.Count == 0, terms.Count)));
        ButtonsRect.PreferredHeight = isLong ? ButtonHeight + Fonts.Button.Size * 0.4f : ButtonHeight;
    }

    private PushButton MakeButton(string term, bool isLong, bool isWide, bool isFirst, int count)
    {
        var caption = localisation.Text(term);
        if (isLong && caption.Length > LongCaption)
            caption = TextUtils.InsertLineBreak(caption);
        var button = new PushButton(term, look: isFirst ? ButtonLook.Main : ButtonLook.Paper);
        if (count == 1 || waysBack.Contains(term))
            button.Shortcuts = [.. button.Shortcuts, Key.Escape];
        button.onClickEvent = () => ButtonTapped(button);
        button.SetButtonData(new ButtonData { TermKey = term, Text = caption });
        if (isLong)
            button.Text!.MaxSize = Fonts.Button.Size * 0.8f;
        button.Text!.Wraps = caption.Length > LongCaption;
        var height = isLong ? ButtonHeight + Fonts.Button.Size * 0.4f : ButtonHeight;
        return button.Size(MathF.Min(isWide ? WideButton : ButtonWidth, (popupRect.Width - 2 * Side - 32 * (count - 1)) / count), height);
    }

    private void PlayShow()
    {
        sequence?.Kill();
        foreach (var button in buttons)
            button.Scale = default;
        sequence = Sequence()
            .Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup))
            .Join(background.FadeTo(1, 0.25f));
        foreach (var button in buttons)
            sequence.Append(button.ScaleTo(1, 0.15f).Ease(Curves.Button));
    }

    public void ButtonTapped(UIButton button) => Answer(button.buttonData?.TermKey ?? "");

    private void Answer(string term)
    {
        // The box still shows while it shrinks: one alert answers once.
        if (isHiding)
            return;
        isHiding = true;
        currentAlert?.ButtonTappedDelegate?.Invoke(term);
        Hide();
    }

    /// <summary>A tap beside the box: an alert that asks something waits for its answer.</summary>
    private void CloseIfPossible()
    {
        if (closeButton.IsShown)
            CloseButtonClickEvent();
    }

    public void CloseButtonClickEvent()
    {
        if (!isHiding)
            Hide();
    }

    public void Hide()
    {
        if (currentAlert is null)
            return;
        isHiding = true;
        sequence?.Kill();
        sequence = Sequence()
            .Append(popupRect.ScaleTo(0, 0.2f).Ease(Curves.Hide))
            .Join(background.FadeTo(0, 0.2f));
        sequence.OnComplete(ShowNext);
    }

    private void ShowNext()
    {
        HideItself();
        currentAlert = queue.TryDequeue(out var next) ? next : null;
        if (currentAlert is not null)
            ShowCurrent();
        LogQueue();
    }

    protected override void Built() => Message.OnTapped += OnLinkTapped;

    private void OnLinkTapped(string? link)
    {
        Scene.Log.Information($"hyper link detected: {link}");
        if (link?.StartsWith("https:", StringComparison.Ordinal) == true)
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            WebLinks.Open(Scene, link);
        }
        else if (link?.StartsWith("app:", StringComparison.Ordinal) == true)
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            if (link == "app://rulesView")
                OnRulesLinkTapped?.Invoke();
            CloseButtonClickEvent();
        }
    }
}
