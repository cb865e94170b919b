/*
 * Shows a row of randomly chosen geniuses, as many as the width allows. Gather clears the row,
 * shuffles the order and lets the new members jump in; Leave removes them. Arrange fits the number
 * of members to the size and is also run on resizing, where those who still fit stay as they are.
 */
using System.Runtime.InteropServices;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Setup;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Home;

/// <summary>Some of the geniuses, others each time, as many as stand side by side. Who is tapped has a little dance.</summary>
public sealed class GeniusCompany : Node
{
    private const int Most = 8;
    private const float DanceTime = 2.4f;

    /// <summary>Room that a genius takes, in parts of the height.</summary>
    private const float Breadth = 0.6f;

    /// <summary>
    /// A list of its own, so shuffling leaves the catalogue's order alone. The member at index i is
    /// the genius at order[i].
    /// </summary>
    private readonly List<CharacterData.CharacterName> order;
    private readonly List<Member> members = [];

    private readonly int fewest;

    public GeniusCompany(int fewest = 5)
    {
        this.fewest = fewest;
        order = Scene.Get<GeniusesCatalogue>().Geniuses.ConvertAll(genius => genius.Id);
    }

    public void Gather()
    {
        // Arrange only adds who is missing, so without this the old members would stay in spite of
        // the new order.
        Leave();
        Scene.Random.Shuffle(CollectionsMarshal.AsSpan(order));
        Arrange();
        for (var i = 0; i < members.Count; i++)
            members[i].JumpIn(0.06f * MathF.Abs(i - (members.Count - 1) / 2f));
    }

    public void Leave()
    {
        members.ForEach(member => member.Destroy());
        members.Clear();
    }

    protected override void OnResized()
    {
        // Before Gather and after Leave the row is empty, and resizing must not fill it.
        if (members?.Count > 0)
            Arrange();
    }

    private void Arrange()
    {
        // At 2000 by 500 each takes 300, so 6 fit; at 1000 by 500 only 3 would, which is raised to
        // the default of 5. A shorter catalogue limits both. The fewest may not exceed Most, or
        // Clamp throws.
        var count = Math.Min(order.Count, Math.Clamp((int)(Width / (Height * Breadth)), fewest, Most));
        while (members.Count > count)
        {
            members[^1].Destroy();
            members.RemoveAt(members.Count - 1);
        }
        while (members.Count < count)
            members.Add(Add(new Member(order[members.Count])));
        // Equal shares of the width: of four, the second reaches from 0.25 to 0.5.
        for (var i = 0; i < count; i++)
        {
            members[i].AnchorMin = new((float)i / count, 0);
            members[i].AnchorMax = new((i + 1f) / count, 1);
        }
    }

    private sealed class Member : UIButton
    {
        private readonly GeniusPlace place;
        private Timer? dance;

        public Member(CharacterData.CharacterName character)
        {
            Name = character.ToString();
            place = Add(new GeniusPlace());
            place.Place(character);
            onClickEvent = Dance;
        }

        /// <summary>
        /// Gather's delays grow from the middle outwards: 0.12, 0.06, 0, 0.06 and 0.12 seconds for
        /// five.
        /// </summary>
        public void JumpIn(float after)
        {
            Shift = new(0, -1400);
            Sequence().Wait(after).Append(ShiftTo(default, 0.6f).Ease(Ease.OutBack));
        }

        private void Dance()
        {
            Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
            place.Genius?.AnimateHappyLoop();
            // A second tap starts the time again. Tapped at 0 and at 2 seconds, the dance ends at
            // 4.4; the first timer would have stopped it at 2.4.
            dance?.Cancel();
            dance = After(DanceTime, () => place.Genius?.AnimateIdle());
        }
    }
}
