/*
 * Shows and plays what the intro presents: the ribbon with the category's name, its video and
 * music, the overlays, and the entrance of a final round. Each ribbon method ends in Show, which
 * also starts the video. PrepareForNewTurnAnimation hides the parts, and NewTurnAnimation brings
 * them in once the new-turn overlay is done; ShowAll jumps to the end state instead. Each of the
 * three sequences is killed before its successor starts, so that two never move the same nodes.
 */
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Finale;
using Quillory.Play;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

public sealed partial class QuestionIntroView
{
    /// <summary>
    /// Resting height and top of a hop, so each assist rises by 100.
    /// </summary>
    private const float AssistRest = 147, AssistTop = 247;

    private Sequence? pointsWorthAnimation, preQuestionAnimation, newTurnAnimation;

    // The ribbon

    private void ShowGeneralQuestion(CategoryData category)
    {
        var colour = category.CategoryColor;
        // An alpha of 0 counts as no colour. The known category with the same id is asked next; if
        // that is missing or has none either, the accent colour is used.
        if (colour.A == 0)
            colour = GameData.Categories.Find(known => known.Id == category.Id)?.CategoryColor ?? default;
        Show(category.Category, Palette.White, dances: false, colour.A == 0 ? Palette.Accent : colour.ToColour());
    }

    private void ShowRandomQuestion() => Show(Text("RANDOMS"), Palette.White, dances: true, Colours.Rainbow);
    private void ShowRingQuestion() => Show(Text(Constants.RING_QUESTION), Palette.White, dances: false, Colours.Rainbow);
    private void ShowFinalRoundQuestion() => Show(Text("FINAL ROUND"), UIFinalRoundCorrectAnswer.Gold, dances: false, Palette.Violet);

    private void Show(string text, SKColor ink, bool dances, params IReadOnlyList<SKColor> colours)
    {
        CategoryBar.Show(text, ink, dances, colours);
        PlayCategoryVideo();
    }

    // Video and music

    private void PlayCategoryVideo()
    {
        // Without a loaded video no completion event will come, so the flag is set at once.
        // Otherwise OnFinalRoundVideoCompleted sets it.
        if (VideoModel.CategoryIntroVideoState == VideoModel.VideoState.Loaded)
            VideoController.PlayCategoryVideo();
        else
            finalRoundVideoCompleted = true;
    }

    /// <summary>
    /// Only changes the picture; whether it is seen is up to ShowVideo and HideVideo.
    /// </summary>
    private void ShowTexture(VideoTexture texture, string tag) => VideoRawImage.Texture = texture;
    private void ShowVideo() => VideoRawImage.IsShown = true;
    private void HideVideo() => VideoRawImage.IsShown = false;

    /// <summary>
    /// MusicOf takes null too and then gives OTHER. Its arms are tried from the top, and id or name
    /// is enough: id 2 with the name PUB QUIZ would get the pub music.
    /// </summary>
    private void PlayCategoryIntroMusic() => Audio.PlayMusic(MusicOf(GameData.CurrentCategory));

    // The names are English: in another language the number tells which category it is.
    internal static string MusicOf(CategoryData? category) => (category?.Id, category?.Category) switch
    {
        (1, _) or (_, "PUB QUIZ") => Constants.MUSIC_INTRO_PUB_CATEGORY,
        (2, _) or (_, "BACK TO SCHOOL") => Constants.MUSIC_INTRO_BACK_TO_SCHOOL_CATEGORY,
        (3, _) or (_, "QUICK THINKING") => Constants.MUSIC_INTRO_IQ_CATEGORY,
        (4, _) or (_, "SOUND AND MUSIC") => Constants.MUSIC_INTRO_MUSIC_CATEGORY,
        (5, _) or (_, "TV, FILM AND BOOKS") => Constants.MUSIC_INTRO_BOOK_CATEGORY,
        (6, _) or (_, "BREAKING NEWS") => Constants.MUSIC_INTRO_NEWS_CATEGORY,
        _ => category?.IsRandom == true ? Constants.MUSIC_INTRO_RANDOM_QUESTION : Constants.OTHER,
    };

    // Overlays

    private void PreparePointsWorth()
    {
        // The number is grouped by the player's culture, so 1000 reads 1,000 in English.
        PointsWorth.Value = GameModel.PointsToEarn().ToString("N0", Scene.Get<Engine.Files.Localisation>().Culture) + " " + Text("POINTS!");
        PointsWorthOverlay.Alpha = 0;
    }

    private void ShowPointsWorthOverlay()
    {
        // Half a second in, two seconds still, half a second out: three seconds in all.
        pointsWorthAnimation?.Kill();
        PointsWorthOverlay.IsShown = true;
        pointsWorthAnimation = Sequence()
            .Append(PointsWorthOverlay.FadeTo(1, 0.5f))
            .Wait(2)
            .Append(PointsWorthOverlay.FadeTo(0, 0.5f))
            .Call(() => PointsWorthOverlay.IsShown = false);
    }

    /// <summary>
    /// Plays the hops, holds for 1.5 seconds, hides the overlay and only then calls onComplete, so
    /// the turn goes on with a clear screen.
    /// </summary>
    private void PreQuestionBoost(Action onComplete)
    {
        PlaySound(Constants.SFX_BONUS_POPUP);
        PointsWorthOverlay.IsShown = false;
        PreQuestionBoostOverlay.IsShown = true;
        preQuestionAnimation?.Kill();
        preQuestionAnimation = Sequence()
            .Append(PreQuestionAnimation().Loop(3))
            .Wait(1.5f)
            .Call(() =>
            {
                PreQuestionBoostOverlay.IsShown = false;
                onComplete();
            });
    }

    /// <summary>One hop of the three assists, one behind the other.</summary>
    private Sequence PreQuestionAnimation()
    {
        var hop = Sequence();
        Hop(AssistTop, Ease.OutQuad);
        Hop(AssistRest, Ease.InQuad);
        return hop;

        void Hop(float height, Func<float, float> ease)
        {
            // Read once before the loop, because each Insert can lengthen the sequence. The rise
            // takes 0 to 0.3 for the first assist and 0.1 to 0.4 for the others, so the fall
            // starts at 0.4 and ends at 0.8.
            var start = hop.Duration;
            for (var i = 0; i < assists.Length; i++)
                hop.Insert(start + (i == 0 ? 0 : 0.1f), assists[i].MoveYTo(height, 0.3f).Ease(ease));
        }
    }

    // The first question of a final round

    private void PrepareForNewTurnAnimation()
    {
        // From here on the screen is invisible until NewTurnAnimation or ShowAll runs.
        CategoryBar.X = -2500;
        // Its own width and 300 more take the row past the left edge. Shift leaves the laid-out
        // position alone, so setting it to default brings the row back.
        TopButtonsRect.Shift = new(-(TopButtonsRect.Width + 300), 0);
        genius.Scale = default;
        foreach (var ring in UserFooter.Rings.Rings)
            ring.Scale = default;
        viewCanvasGroup.Alpha = videoCanvasGroup.Alpha = 0;
    }

    private void NewTurnAnimation()
    {
        viewCanvasGroup.Alpha = videoCanvasGroup.Alpha = 1;
        Audio.PlayMusic(Constants.MUSIC_FINALROUNDINTRO);
        ShowFinalRoundQuestion();
        // Called while the entrance is still running; it doesn't wait for the animation.
        CheckForBonuses();
        newTurnAnimation?.Kill();
        newTurnAnimation = Sequence().Append(TopButtonsRect.ShiftTo(default, 0.5f));
        // Joined to the buttons' slide, with each ring 0.1 later than the one before: index 3 gets
        // 0.3.
        for (var i = 0; i < UserFooter.Rings.Rings.Count; i++)
            newTurnAnimation.Join(UserFooter.Rings.Rings[i].Show(i * 0.1f));
        newTurnAnimation
            .Wait(0.5f)
            .Append(genius.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Call(UserFooter.Rings.AnimateRings);
    }

    private void ShowAll()
    {
        // Killed first, or the running entrance would overwrite the values set below. The ribbon
        // is left alone, since CategoryBar.Show places it.
        newTurnAnimation?.Kill();
        viewCanvasGroup.Alpha = videoCanvasGroup.Alpha = 1;
        TopButtonsRect.Shift = default;
        genius.Scale = System.Numerics.Vector2.One;
        foreach (var ring in UserFooter.Rings.Rings)
            ring.Scale = System.Numerics.Vector2.One;
    }
}
