/*
 * Draws one catalogue item as a tile and turns presses on it into picks, removals or a request for
 * details. Init binds the item and subscribes to the model; from then on the model's events, not
 * the taps, change the tile's state through SetState. The picture is loaded separately by a
 * per-frame check that waits until the tile can be seen. OnDestroyed undoes the subscriptions and
 * disposes the tile's own copy of the picture.
 */
using System.Numerics;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Setup;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Questions;

/// <summary>The tile of one item of the catalogue, a category unless a subclass says otherwise. A tap picks it or lets it go; holding it tells more.</summary>
public class UICategoryCell : ListCell<ShopItemData>, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IPointerEnterHandler, IPointerExitHandler, IDragHandler
{
    private const string Shop = "ShopView";
    /// <summary>
    /// Heights of the name's strip; tiles wider than Wide use the lower one.
    /// </summary>
    private const float NameHeight = 116, WideNameHeight = 90, Wide = 380;

    /// <summary>
    /// A tile lets 6 + 4 * SiblingIndex frames pass before it tries to load: 6 for the first tile,
    /// 18 for the one with index 3.
    /// </summary>
    private const int FirstPicture = 6, FramesApart = 4;

    /// <summary>Seconds of holding that make a press a long one.</summary>
    private const float LongPress = 0.5f;

    private readonly CategoriesModel model;
    private readonly Box card, SelectedFrame, tick;
    private readonly Node picture, CompletedOverlay, CoreCategoryLabel;
    private readonly Image CategoryImage;
    private readonly Text CategoryName, DebugId;
    private readonly Box ProgressBar;
    private readonly Node progress, DisabledAdultsOnlyOverlay, DisabledAdultsAndTeenOnlyOverlay;
    private readonly EachFrame watching;
    /// <summary>
    /// Null until Init. The frame check starts in the constructor, so LoadOnceSeen has to allow for
    /// that.
    /// </summary>
    private ShopItemData itemData = null!;
    /// <summary>
    /// The tile's own resized copy, null until loaded; OnDestroyed disposes it.
    /// </summary>
    private PixelPicture? image;
    private int framesSeen;
    private Timer? holding;
    /// <summary>
    /// Set when a press has lasted long enough, so that the click which ends it isn't taken for a
    /// tap too.
    /// </summary>
    private bool wasHeld;
    /// <summary>
    /// The model's count of picks, kept up to date by its event and checked against the limit in
    /// ShortTap.
    /// </summary>
    private int selectedCategoryCounter;
    private Tween? pressing;

    public UICategoryCell()
    {
        model = Scene.Get<CategoriesModel>();
        var icons = Scene.Get<PictureLibrary>();
        (CatchesTaps, PointerShape) = (true, Engine.Scenes.PointerShape.Hand);
        card = Add(new Box { Colour = Palette.Paper, Radius = 40, Shadow = new(Palette.Shadow, 26, 12) });
        picture = card.Add(new Node(
            new Box { Colour = Palette.Violet, ColourBelow = Palette.Card },
            CategoryImage = new Image { Fit = Fit.Cover },
            CompletedOverlay = Veil(icons.Icon("trophy"), "Categories.Completed"),
            DisabledAdultsOnlyOverlay = Veil(icons.Icon("lock"), "Categories.AdultsOnly"),
            DisabledAdultsAndTeenOnlyOverlay = Veil(icons.Icon("lock"), "Categories.TeensAndAdults"),
            progress = new Box { Colour = Palette.Midnight.WithAlpha(150), Radius = 8 }.High(16).Across(0, 22, 104, 24).With(
                ProgressBar = new Box { Colour = Palette.White, Radius = 8 }))
            { Clips = true, ClipRadius = 30 }.Fill(12, 12, 12, NameHeight));
        CategoryName = card.Add(new Text(Fonts.Answer) { MinSize = 28, MaxSize = 44, MaxLines = 2, IsPlain = true }.High(NameHeight - 16).Across(0, 20, 20, 8));
        SelectedFrame = Add(new Box { Colour = default, Border = 14, BorderColour = Palette.Accent, Radius = 46 }.Fill(-6, -6, -6, -6));
        tick = SelectedFrame.Add(new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Border = 6, BorderColour = Palette.Paper, Radius = 46 }
            .Size(92, 92).CentredAt(1, 1, -42, -42).With(new Image(icons.Icon("check")) { Tint = Palette.White }.Fill(16, 16, 16, 16)));
        CoreCategoryLabel = card.Add(new Box { Colour = Palette.Paper, Radius = 32 }.Size(64, 64).At(0, 1, 26, -26).With(
            new Image(icons.Icon("star")) { Tint = Palette.Accent }.Fill(12, 12, 12, 12)));
        DebugId = Add(new Text(Fonts.Small) { Align = TextAlign.Left }.High(36).Across(0, 30).Hidden());
        picture.Add(new InfoButton(ButtonMoreInfoTapped).At(1, 0, -6, 6));
        watching = Life.EachFrame(LoadOnceSeen);
    }

    public CategoryCellData.CellState CurrentState { get; private set; }

    /// <summary>The part of the category's questions that has been seen, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>
    /// Null when a subclass shows another kind of item. Such a tile rests as Owned and ignores
    /// short taps.
    /// </summary>
    public CategoryData? Category => itemData as CategoryData;

    private bool IsInShop => FindAbove<UIView>()?.Name == Shop;

    private static Box Veil(Picture? icon, string term) => new Box { Colour = Palette.Midnight.WithAlpha(190) }.With(
        // The foot belongs to the info button.
        new Column(2, new Image(icon) { Tint = Palette.White }.Size(60, 60), new Label(Fonts.Label) { Term = term, MinSize = 24, MaxSize = 36, MaxLines = 2 }) { Padding = new(12, 12, 12, 76) });

    public override Type GetDataType() => typeof(CategoryData);

    /// <summary>
    /// Call it once per tile: it adds handlers that OnDestroyed removes only once. The item must be
    /// set before UpdateState, which reads it.
    /// </summary>
    public override void Init(ShopItemData data)
    {
        itemData = data;
        Name = data.GetName();
        CategoryImage.IsShown = false;
        selectedCategoryCounter = model.SelectedCategories.Count;
        model.OnSelectedCategoriesUpdated += OnSelectedCategoriesUpdated;
        model.OnCategorySelected += OnCategorySelected;
        CoreCategoryLabel.IsShown = Category?.IsCoreCategory == true;
        // The assignment is meant: it shows the label in development builds only, and the id is
        // written only then.
        if (DebugId.IsShown = Scene.Get<IDeviceFacts>().IsDevelopmentBuild)
            DebugId.Value = data.GetId().ToString(System.Globalization.CultureInfo.InvariantCulture);
        UpdateState();
    }

    /// <summary>Long names need two lines in a narrow tile only; the picture takes the rest.</summary>
    protected override void OnResized()
    {
        // A resize can come before the constructor has made the name. The picture is made earlier,
        // so this check covers it too.
        if (CategoryName is null)
            return;
        // At 440 wide the strip is 90 high and the text 74; at 290 they are 116 and 100.
        var height = Width > Wide ? WideNameHeight : NameHeight;
        picture.Fill(12, 12, 12, height);
        CategoryName.SizeDelta = CategoryName.SizeDelta with { Y = height - 16 };
    }

    /// <summary>Shows the category's data anew.</summary>
    public void UpdateState()
    {
        // Turns 0 to 100 into 0 to 1. It has to be set before SetState, which hides the bar when
        // it is 0.
        Progress = Math.Clamp(PercentageUsed / 100, 0, 1);
        // The bar is filled to at least 6 percent, so 1 percent is still visible; Progress itself
        // stays 0.01.
        ProgressBar.AnchorMax = new(MathF.Max(0.06f, Progress), 1);
        CategoryName.Value = itemData.GetName();
        // Picks are compared by the category's name, so another object for the same category
        // counts as well.
        SetState(Category is not null && model.SelectedCategories.Exists(picked => picked.Category == Category.Category) ? CategoryCellData.CellState.Selected : StateAtRest());
    }

    /// <summary>
    /// A subclass whose items aren't categories must override this, because Category is null there
    /// and UpdateState reads the value.
    /// </summary>
    protected virtual float PercentageUsed => Category!.NormalisedProgress;

    private CategoryCellData.CellState StateAtRest()
    {
        if (Category is null)
            return CategoryCellData.CellState.Owned;
        var ages = itemData.GetAgeList();
        // Outside the shop, the age of each distinct player must be in the item's list; one
        // missing age closes the tile. The veil then depends on whether the list includes teens.
        // This is checked before completion, so a closed category doesn't show as completed.
        if (!IsInShop && !Scene.Get<GameSetupController>().DistinctPlayers.TrueForAll(ages.Contains))
            return ages.Contains((int)AgeLevel.Age.TEEN) ? CategoryCellData.CellState.DisabledAdultsAndTeenOnly : CategoryCellData.CellState.DisabledAdultsOnly;
        return Category.IsCompleted ? CategoryCellData.CellState.Completed : CategoryCellData.CellState.Owned;
    }

    /// <summary>
    /// Shows at most one of frame and veils for the given state. CurrentState also decides what
    /// ShortTap does.
    /// </summary>
    public void SetState(CategoryCellData.CellState state)
    {
        CurrentState = state;
        SelectedFrame.IsShown = state is CategoryCellData.CellState.Selected;
        CompletedOverlay.IsShown = state is CategoryCellData.CellState.Completed;
        DisabledAdultsOnlyOverlay.IsShown = state is CategoryCellData.CellState.DisabledAdultsOnly;
        DisabledAdultsAndTeenOnlyOverlay.IsShown = state is CategoryCellData.CellState.DisabledAdultsAndTeenOnly;
        // A veil says all there is to say.
        progress.IsShown = Progress > 0 && state is (CategoryCellData.CellState.Owned or CategoryCellData.CellState.Selected);
    }

    private void OnSelectedCategoriesUpdated(int count) => selectedCategoryCounter = count;

    private void OnCategorySelected(string name, bool isSelected)
    {
        // The event reaches the tiles of other categories too; they leave here.
        if (name != Category?.Category)
            return;
        // A chance pick may have taken one that doesn't suit every age: let go, it is closed again.
        SetState(isSelected ? CategoryCellData.CellState.Selected : StateAtRest());
        if (!isSelected)
            return;
        tick.Scale = Vector2.Zero;
        tick.ScaleTo(1, 0.25f).Ease(Curves.Popup);
    }

    // The picture

    private void LoadOnceSeen(float seconds)
    {
        // One after the other: together they would hold up the frame in which the screen comes in.
        if (framesSeen++ < FirstPicture + FramesApart * SiblingIndex)
            return;
        // Until there is a path and the tile is in view, the check simply runs again next frame.
        if (itemData?.GetMainImagePath() is not { Length: > 0 } path || !IsShownInScene || !picture.IsVisibleFrom())
            return;
        // Stopped before the request, so that the next frames don't ask for the same picture
        // again.
        watching.Stop();
        Scene.Get<ThumbnailsController>().GetThumbnailImage(path, itemData.GetImageTimeStamp(), loaded =>
        {
            // The answer may come after the tile is gone. OnDestroyed has then already run, and
            // nobody would dispose a copy made now.
            if (IsDestroyed)
                return;
            // Only the copy belongs to the tile; the loaded picture isn't disposed here.
            image = loaded.ResizedCopy(buttonThumbnailSize);
            image.Name = "From_UICategoryCell_" + path;
            CategoryImage.Picture = image;
            CategoryImage.IsShown = true;
            CategoryImage.Alpha = 0;
            CategoryImage.FadeTo(1, 0.2f);
        });
    }

    // Taps, and presses that last

    /// <summary>Pixels across the picture's copy.</summary>
    public int buttonThumbnailSize { get; set; } = 256;

    public void OnPointerDown(PointerEvent pointer)
    {
        wasHeld = false;
        holding?.Cancel();
        // Released before half a second, the timer is cancelled and the click counts as a tap. If
        // it fires, wasHeld makes OnPointerClick do nothing.
        holding = Life.After(LongPress, () =>
        {
            wasHeld = true;
            ButtonMoreInfoTapped();
        }, unscaled: true);
        Press(0.96f);
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        holding?.Cancel();
        Press(1);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!wasHeld)
            ShortTap();
    }

    public void OnPointerEnter(PointerEvent pointer) => card.Colour = Palette.White;
    public void OnPointerExit(PointerEvent pointer) => card.Colour = Palette.Paper;

    // A finger that starts to move wants to scroll, not to hold.
    public void OnBeginDrag(PointerEvent pointer)
    {
        holding?.Cancel();
        Press(1);
        // The search starts at the parent because the tile is a drag handler itself.
        if (Parent?.FindAbove<IDragHandler>() is not Node scroll)
            return;
        // The scroll view hasn't seen the drag begin, so after taking the pointer over it is told
        // by hand.
        pointer.TakeOver(scroll);
        ((IDragHandler)scroll).OnBeginDrag(pointer);
    }

    /// <summary>
    /// Empty because the moves go to the scroll view once it has taken over.
    /// </summary>
    public void OnDrag(PointerEvent pointer) { }
    public void OnEndDrag(PointerEvent pointer) { }

    private void Press(float size)
    {
        // Down and up can follow within 0.09 seconds; without this, two tweens would pull at the
        // scale.
        pressing?.Kill();
        pressing = ScaleTo(size, 0.09f);
    }

    private void ShortTap()
    {
        if (Category is null)
            return;
        var controller = Scene.Get<CategoriesController>();
        // Completed categories can still be picked. With five picks a sixth is added; with six the
        // player gets a warning instead. Tiles closed by age do nothing, nor do unselected ones in
        // the shop.
        switch (CurrentState)
        {
            case CategoryCellData.CellState.Selected:
                controller.UnPickCategory(Category);
                break;
            case CategoryCellData.CellState.Owned or CategoryCellData.CellState.Completed when !IsInShop:
                if (selectedCategoryCounter < CategoriesModel.CategoriesOfAGame)
                    controller.PickCategory(Category);
                else
                    Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, Constants.TERM_YOU_CAN_ONLY_ADD_MAX_CATEGORIES);
                break;
        }
    }

    /// <summary>
    /// Serves both the info button and the long press. A subclass without a category must override
    /// it, since Category would be null.
    /// </summary>
    public virtual void ButtonMoreInfoTapped() => Scene.Get<CategoriesController>().SelectCategoryToPurchase(Category!);

    /// <summary>
    /// The handlers have to go, or the model would go on calling a destroyed tile. The picture is
    /// taken off the node before its copy is disposed, so the node doesn't hold a disposed picture.
    /// </summary>
    protected override void OnDestroyed()
    {
        watching.Stop();
        model.OnSelectedCategoriesUpdated -= OnSelectedCategoriesUpdated;
        model.OnCategorySelected -= OnCategorySelected;
        CategoryImage.Picture = null;
        image?.Dispose();
    }

    private sealed class InfoButton : UIButton
    {
        public InfoButton(Action onTapped) : base(onTapped)
        {
            Name = "Info";
            TouchPadding = new(10);
            Add(new Box { Colour = Palette.Midnight.WithAlpha(150), Radius = 32 }.With(
                new Image(Scene.Get<PictureLibrary>().Icon("info")) { Tint = Palette.White }.Fill(8, 8, 8, 8)));
            this.Size(64, 64);
        }
    }
}
