/*
 * Checks voice chat among three simulated devices: who hears whom and how loudly, and when a
 * microphone is live. Switch turns one seat's voice on or off; Speak feeds its microphone frame by
 * frame and returns the loudest sample that each device's mixer rendered. Both move the shared
 * table's clock on, so the state that a test reads afterwards is what the devices reached in that
 * time. The constructor gives each seat a microphone, and tests that need another condition change
 * it themselves.
 */
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Audio;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Tests.Online;

public sealed class VoiceChatTests : IDisposable
{
    /// <summary>
    /// The microphone is fed and the table advanced by this same step, so speech and simulated time
    /// stay level.
    /// </summary>
    private const double Frame = 1 / 60.0;

    private readonly Table table = Table.WithDevices("Ada", "Ben", "Cleo");

    public VoiceChatTests()
    {
        foreach (var seat in table.Seats)
            seat.Microphone.IsThere = true;
    }

    public void Dispose() => table.Dispose();

    private sealed class Alerts(Seat seat) : IAlerts
    {
        /// <summary>
        /// Notes the term of the alert in the seat's Heard list and leaves onButton uncalled, so
        /// the dialog stays unanswered.
        /// </summary>
        public void ShowAlert(AlertData alert, bool localise, Action<string>? onButton) => seat.Heard.Add(alert.MessageTerm!);
    }

    private static VoiceController Chat(Seat seat) => seat.Device.Scene.Get<VoiceController>();

    private void Switch(string name, bool isOn)
    {
        table[name].Do(_ => Chat(table[name]).ManageTrasmitVoice(isOn));
        // Gives the change a tenth of a second to work before the caller checks it. A link with a
        // longer delay is still pending afterwards.
        table.Advance(0.1);
    }

    /// <returns>How loud each device's loudspeakers became meanwhile.</returns>
    private Dictionary<string, float> Speak(string name, double seconds, float loudness = 0.5f)
    {
        var peaks = table.Seats.ToDictionary(seat => seat.Name, _ => 0f);
        // Holds a sixtieth of a second, the same step as Frame, times two. One buffer serves all
        // seats because only its peak is kept.
        var sound = new float[AudioMixer.SampleRate / 60 * 2];
        // Repeated subtraction leaves a rounding remainder. Without the small margin, 0.5 seconds
        // could cost a 31st frame.
        for (; seconds > 1e-9; seconds -= Frame)
        {
            table[name].Microphone.Hear(Frame, loudness);
            table.Advance(Frame);
            foreach (var seat in table.Seats)
            {
                seat.Device.Scene.Get<AudioMixer>().Render(sound);
                // Peaks start at 0 and only rise, so a device that stayed silent returns exactly 0
                // and can be compared without a tolerance.
                peaks[seat.Name] = MathF.Max(peaks[seat.Name], sound.Max());
            }
        }
        return peaks;
    }

    [Fact]
    public void Those_who_have_joined_in_hear_each_other_at_their_own_volume()
    {
        Assert.All(table.Seats, seat => Assert.False(seat.Microphone.IsLive));
        Switch("Ada", true);
        Switch("Ben", true);
        // Ben has joined in and switched off again, so he still listens without sending. Cleo
        // never switched on and must hear nothing.
        Switch("Ben", false);
        var audio = table["Ben"].Device.Scene.Get<AudioModel>();
        audio.SetVoiceChatVolume(1);

        var heard = Speak("Ada", 0.5);
        // Speech of loudness 0.5 at volume 1 should arrive at about 0.5.
        Assert.InRange(heard["Ben"], 0.4f, 0.65f);
        Assert.Equal((0, 0), (heard["Ada"], heard["Cleo"]));

        audio.SetVoiceChatVolume(0.1f);
        // This result is dropped because its peak may still contain sound at the old volume. After
        // that 0.5 times 0.1 gives about 0.05, the middle of the range below.
        Speak("Ada", 0.1);
        Assert.InRange(Speak("Ada", 0.3)["Ben"], 0.03f, 0.07f);

        // The home ends all speakers. A voice that goes on is heard again.
        audio.DestroyAllVoiceObjects();
        audio.SetVoiceChatVolume(1);
        Assert.InRange(Speak("Ada", 0.5)["Ben"], 0.4f, 0.65f);

        Switch("Ada", false);
        // Lets sound that was still on its way play out. Ada's microphone goes on hearing speech,
        // so the exact 0 below shows that none of it is sent.
        Speak("Ada", 0.5);
        Assert.Equal(0, Speak("Ada", 0.2)["Ben"]);
    }

    [Fact]
    public void The_music_steps_back_while_the_microphone_is_on()
    {
        var audio = table["Ada"].Device.Scene.Get<AudioModel>();
        audio.SetMusicVolume(0.6f);
        Switch("Ada", true);
        Assert.Equal(0.1f, audio.MusicVolume);
        Switch("Ada", false);
        // The volume has to return to the 0.6 set before, not to some default.
        Assert.Equal(0.6f, audio.MusicVolume);
    }

    [Fact]
    public void Only_speech_counts_as_speaking()
    {
        var speaking = new List<bool>();
        Chat(table["Ada"]).OnReceivingAudio += speaking.Add;
        Switch("Ada", true);
        // Too quiet to count as speech, so no event comes although the microphone is on.
        Speak("Ada", 0.3, loudness: 0.08f);
        Assert.Empty(speaking);
        Speak("Ada", 0.3);
        // A pause of 0.2 seconds doesn't end the speech. The further 0.6 below do, so short gaps
        // between words raise no events.
        Speak("Ada", 0.2, loudness: 0);
        Assert.Equal([true], speaking);
        Speak("Ada", 0.6, loudness: 0);
        Assert.Equal([true, false], speaking);
    }

    [Fact]
    public void Switched_off_before_the_connection_stands_it_stays_off()
    {
        var ada = table["Ada"];
        // The delay outlasts the 0.1 seconds that Switch waits, so the wish to transmit is already
        // noted while the microphone is not yet live.
        ada.Link.Delay = 1;
        Switch("Ada", true);
        Assert.True(Chat(ada).IsTransmittingAudio);
        Assert.False(ada.Microphone.IsLive);
        Switch("Ada", false);
        // Long enough for the delayed connection to stand. Its arrival must not open a microphone
        // that was switched off meanwhile.
        table.Advance(2);
        Assert.Equal((false, false), (Chat(ada).IsTransmittingAudio, ada.Microphone.IsLive));
        Switch("Ada", true);
        Assert.True(ada.Microphone.IsLive);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Out_of_the_room_the_microphone_is_off(bool isCut)
    {
        var ben = table["Ben"];
        Switch("Ben", true);
        Chat(ben).MicModalShown = true;
        // Starts as true so that only an event carrying false can make the check below pass.
        var transmits = true;
        ben.Device.Scene.Get<VoiceModel>().OnTransmitVoice += isOn => transmits = isOn;
        ben.Do(room =>
        {
            // Both ways out, a lost link and a deliberate exit, have to end in the same state.
            if (isCut)
                ben.Link.Drop();
            else
                room.LeaveRoom();
        });
        table.Advance(0.1);
        Assert.Equal((false, false, false), (ben.Microphone.IsLive, transmits, Chat(ben).MicModalShown));
        Assert.False(Chat(ben).IsTransmittingAudio);
    }

    [Fact]
    public void A_microphone_that_is_refused_never_looks_live()
    {
        var ada = table["Ada"];
        ada.Device.Scene.Add<IAlerts>(new Alerts(ada));
        UIMicrophoneButton button = null!;
        ada.Do(_ => button = ada.Device.Scene.Root.Add(new UIMicrophoneButton()));
        var switched = new List<bool>();
        Chat(ada).OnSwitched += switched.Add;
        ada.Do(_ => button.Init(false, true));

        ada.Microphone.IsAllowed = false;
        for (var attempt = 0; attempt < 2; attempt++)
        {
            ada.Do(_ => ada.Device.Scene.Get<VoiceModel>().SetMicrophonePermission());
            ada.Device.Tap(button);
            table.Advance(0.1);
        }
        // The second tap would have switched off what looks on.
        Assert.Equal([false, false], switched);
        Assert.DoesNotContain(ada.Device.Lines, line => line.Text.Contains("Unexpected voice state"));
        // Two refused taps lead to a single alert.
        Assert.Equal([Constants.TERM_MICROPHONE_PERMISSION], ada.Heard);

        // Some systems refuse only when the microphone is opened.
        ada.Microphone.IsAllowed = true;
        ada.Device.Tap(button);
        table.Advance(0.1);
        Assert.True(ada.Microphone.IsLive);
        // Here the permission was given and the microphone was live, so the failure has to reset
        // both the device and the state shown.
        ada.Microphone.Fail();
        table.Advance(0.1);
        Assert.Equal((false, false), (ada.Microphone.IsLive, Chat(ada).IsTransmittingAudio));
    }

    [Fact]
    public void Without_a_microphone_or_company_there_is_no_voice_chat()
    {
        Assert.True(Chat(table["Ada"]).IsVoiceChatAvailable);
        table["Ada"].Microphone.IsThere = false;
        // Nobody is asked to switch on what they don't have.
        Assert.Equal((false, true), (Chat(table["Ada"]).IsVoiceChatAvailable, Chat(table["Ada"]).MicModalShown));

        using var alone = Table.WithDevices("Dan");
        // Dan has a microphone, so only the lack of company can make voice chat unavailable.
        alone["Dan"].Microphone.IsThere = true;
        Assert.False(Chat(alone["Dan"]).IsVoiceChatAvailable);
    }

    [Fact]
    public void Nobody_can_flood_the_others_or_break_their_sound()
    {
        Switch("Ada", true);
        Switch("Ben", true);
        var (ada, ben) = (table["Ada"].Device.Scene.Get<RoomClient>(), table["Ben"].Device.Scene.Get<RoomClient>());
        var received = 0;
        ben.OnVoice += (_, _) => received++;

        // One byte over the limit, so the packet must not reach Ben at all.
        ada.SendVoice(new byte[RoomProtocol.LongestVoicePacket + 1]);
        table.Advance(0.1);
        Assert.Equal(0, received);

        // The fixed seed repeats the same packets in each run. Their lengths go from 0 to one
        // below the limit, as the upper bound is excluded.
        var random = new Random(1);
        for (var i = 0; i < 1000; i++)
        {
            var packet = new byte[random.Next(0, RoomProtocol.LongestVoicePacket)];
            random.NextBytes(packet);
            ada.SendVoice(packet);
            table.Advance(Frame / 10);
        }
        // 1000 frames are 16.7 seconds.
        Assert.InRange(received, 500, 1000);
        received = 0;
        // All thousand are sent before time moves on, so the limit per second decides how many
        // arrive.
        for (var i = 0; i < 1000; i++)
            ada.SendVoice([1]);
        table.Advance(0.1);
        Assert.InRange(received, 1, RoomProtocol.VoicePacketsPerSecond);

        table["Ben"].Device.Scene.Get<AudioModel>().SetVoiceChatVolume(1);
        // An unmeasured second of speech comes first. Afterwards Ben must hear Ada at the usual
        // loudness in spite of the noise he was sent.
        Speak("Ada", 1);
        Assert.InRange(Speak("Ada", 0.5)["Ben"], 0.4f, 0.65f);
    }
}
