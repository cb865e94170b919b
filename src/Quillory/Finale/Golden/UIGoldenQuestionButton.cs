/*
 * Offers the golden question on a key that pops up and then alternates between two texts for as
 * long as it runs. The constructor sets up everything, including the loop, which calls
 * ShowTitleText, ShowRewardText and BlurText in turn. Both Show methods share one text node, so a
 * running fade has to be stopped before new words appear.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>The golden key of the winning screen. It says by turns what it is and what there is to win, and takes one tap.</summary>
public sealed class UIGoldenQuestionButton : PushButton
{
    private const float ReadingTime = 2.6f, FadeTime = 0.25f;

    private readonly Typewriter label;
    private readonly Text text;
    private readonly string title, reward;
    /// <summary>
    /// Cleared by the first tap and not set again, so OnTapped fires once at most.
    /// </summary>
    private bool isActive = true;
    private Tween? fading;

    /// <summary>
    /// The icon is fetched through Scene.Current because the instance's own members can't be used
    /// in the arguments to base.
    /// </summary>
    public UIGoldenQuestionButton() : base("", look: GoldLook.Key, icon: Engine.Scenes.Scene.Current.Get<PictureLibrary>().Icon("golden-question"))
    {
        Name = "GoldenQuestion";
        onClickEvent = ButtonTapped;
        Radius = 84;
        var localisation = Scene.Get<Localisation>();
        (title, reward) = (localisation.Text(Constants.GET_READY_FOR_THE_GOLDEN_QUESTION), localisation.Text(Constants.GOLDEN_QUESTION_PRICES));
        // First throws if the button's content holds no image, so the icon has to be there
        // already.
        Content.FindBelow<Image>().First().Size(132, 132);
        text = Content.Add(new Text(Fonts.Title with { Colour = GoldLook.Ink }) { MaxSize = 88, MinSize = 44, MaxLines = 2 }.Grows());
        label = new Typewriter(text);
        var arrows = Content.Add(new UIArrowsAnimation(size: 64, colour: GoldLook.Ink));
        arrows.PreferredWidth = 140;
        arrows.Init();
        arrows.Animate(-1, null);
        Scale = default;
        Sequence().Append(ScaleTo(1, 0.5f).Ease(Curves.Popup));
        // One round takes 5.7 seconds: each text is shown for 2.6 and fades for 0.25.
        Sequence()
            .Call(ShowTitleText).Wait(ReadingTime).Call(BlurText).Wait(FadeTime)
            .Call(ShowRewardText).Wait(ReadingTime).Call(BlurText).Wait(FadeTime)
            .Loop(-1);
    }

    public Action? OnTapped { get; set; }

    public void ButtonTapped()
    {
        // Logged before the check, so repeated taps show up in the log too.
        Scene.Log.Information("ButtonTapped");
        if (!isActive)
            return;
        isActive = false;
        OnTapped?.Invoke();
    }

    public void ShowTitleText() => Show(title);
    public void ShowRewardText() => Show(reward);
    public void BlurText() => fading = text.FadeTo(0, FadeTime);

    private void Show(string value)
    {
        // Its last step may come after this one, and would hide the new words.
        fading?.Kill();
        // The fade leaves the text at 0, so without this the new words would stay invisible.
        text.Alpha = 1;
        text.Value = value;
        label.ShowText(BalancedLines.Of(value, text));
    }
}
