/*
 * Plays sounds and music through SoundManager and checks the volumes that come out. Effects are
 * read from the record that Sounds keeps of what was played, music from Music(), which is looked
 * at after Play() because its volume changes over time. The player's volumes come from
 * Preferences, and the room's music from a HomeScreen that the test supplies. Some volume changes
 * have to be told to the manager by a call of their own.
 */
#include "ui/sounds/sound_manager.h"

#include "platform/clock.h"
#include "platform/preferences.h"
#include "ui/ports/home_screen.h"
#include "widgets_test.h"

namespace ui {
namespace {

using platform::Files;
using platform::Preferences;
using stage::Sounds;
using testing::DoubleEq;
using testing::DoubleNear;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* Clip = "Popup open";

struct Room : HomeScreen {
    Object& CenterPoint() const override { return center; }
    std::string GetGamplayAudioClipName() const override { return music; }

    // Open to the tests, which change it to have the room ask for another clip.
    std::string music = "VQ_Gameplay";
    Object& center = Object::Make("Center");
};

// With the game's own sounds.
class SoundManagerTest : public WidgetsTest {
protected:
    // The members are made before this body runs, so the folder exists here.
    SoundManagerTest() {
        Files::SetDataFolder(folder);
        Sounds::Load(Files::ContentFolder() / "sounds");
    }
    // Leaves out music and other clips, so the list holds one volume for each time Clip was really
    // played.
    static std::vector<double> Volumes() {
        std::vector<double> volumes;
        for (const Sounds::Record& one : Sounds::Played())
            if (one.name == Clip) volumes.push_back(one.volume);
        return volumes;
    }

    TestFolder folder;
    Room room;
    SoundManager& sounds = SoundManager::Instance();
};

TEST_F(SoundManagerTest, EachFurtherSoundOfAKindIsQuieterAndTheFourthIsRefused) {
    // The sounds overlap, being 0.06 s apart. Each one running takes 0.2 off the next: 1, 0.8,
    // 0.6, and the fourth leaves no record.
    for (int i = 0; i < 4; ++i) {
        sounds.PlaySound(Clip);
        Play(0.06);
    }
    EXPECT_THAT(Volumes(), ElementsAre(DoubleEq(1), DoubleEq(0.8), DoubleEq(0.6)));
    // Once they have ended the next one is not reduced, so it has just the 0.5 it was given.
    Play(Sounds::Length(Clip));
    sounds.PlaySound(Clip, 0.5);
    EXPECT_EQ(Volumes().back(), 0.5);
}

TEST_F(SoundManagerTest, ThePlayerSaysHowLoudItIs) {
    Preferences::SetNumber("sound", 0);
    sounds.PlaySound(Clip);
    // At a volume of 0 the sound is not played at all, rather than played silently.
    EXPECT_THAT(Volumes(), IsEmpty());
    Preferences::SetNumber("sound", 0.5);
    sounds.PlaySoundWithDelay(0.2, Clip);
    // The delay is 0.2 s: nothing is heard after 0.1 s, and after 0.3 s the sound has come.
    Play(0.1);
    EXPECT_THAT(Volumes(), IsEmpty());
    Play(0.2);
    EXPECT_THAT(Volumes(), ElementsAre(0.5));
}

TEST_F(SoundManagerTest, WhatIsSkippedIsNotHeard) {
    // Time running at 70 times its speed counts as skipping; the sound is dropped, not put off
    // until the speed is normal.
    platform::Clock::SetScale(70);
    sounds.PlaySound(Clip);
    EXPECT_THAT(Volumes(), IsEmpty());
    platform::Clock::SetScale(1);
    sounds.PlaySound(Clip);
    EXPECT_THAT(Volumes(), ElementsAre(1));
}

TEST_F(SoundManagerTest, TheFuseIsHeardAsLongAsSomethingBurns) {
    sounds.PlayContinuousSoundWithVolume("sfx_wick", 0.4);
    EXPECT_EQ(Sounds::CountPlaying("sfx_wick"), 1);
    sounds.PlayContinuousSoundWithVolume("sfx_wick", 0);
    EXPECT_EQ(Sounds::CountPlaying("sfx_wick"), 0);
    sounds.PlayContinuousSoundWithVolume("sfx_wick", 0.8);
    sounds.OnSoundsVolumeChanged(0);
    EXPECT_EQ(Sounds::CountPlaying("sfx_wick"), 0);
    // The sound comes back by itself with its own volume times the player's: 0.8 * 0.5 = 0.4. So
    // the 0.8 has to be remembered while it is silent.
    sounds.OnSoundsVolumeChanged(0.5);
    EXPECT_EQ(Sounds::Played().back().volume, 0.4);
    sounds.StopContinuousSounds();
    EXPECT_EQ(Sounds::CountPlaying("sfx_wick"), 0);
}

TEST_F(SoundManagerTest, TheRoomsMusicFollowsTheRoomAtEveryVolume) {
    Preferences::SetNumber("music", 0.6);
    sounds.PlayMetaMusic();
    Play(0.6);
    EXPECT_EQ(sounds.Music().name, "VQ_Gameplay");
    EXPECT_THAT(sounds.Music().volume, DoubleNear(0.6, 1e-9));
    room.music = "gameplay";
    // Asked for again, the music goes over to the room's new clip and ends at the player's 0.6
    // once more, not at full volume.
    sounds.PlayMetaMusic();
    Play(0.6);
    EXPECT_EQ(sounds.Music().name, "gameplay");
    EXPECT_THAT(sounds.Music().volume, DoubleNear(0.6, 1e-9));
}

TEST_F(SoundManagerTest, TheLevelsMusicMakesRoomForSounds) {
    sounds.PlayMatch3Music();
    Play(0.6);
    EXPECT_EQ(sounds.Music().volume, 1);
    sounds.PlaySound(Clip);
    // The music has sunk to about 0.8 for the sound, and by 1.6 s later it is back at exactly 1.
    Play(0.27);
    EXPECT_THAT(sounds.Music().volume, DoubleNear(0.8, 0.02));
    Play(1.6);
    EXPECT_EQ(sounds.Music().volume, 1);

    sounds.PlaySound(Clip);
    Play(0.2);
    Preferences::SetNumber("music", 0.3);
    // Comes while the music is lowered for a sound. The rise that was still to follow must not
    // carry it back to its former volume.
    sounds.OnMusicVolumeChanged();
    Play(0.2);
    EXPECT_EQ(sounds.Music().volume, 0.3) << "a new volume ends it";

    sounds.StopMatch3Music();
    Play(0.6);
    // A sound lowers the music and raises it again afterwards; that must not wake music that was
    // stopped.
    sounds.PlaySound(Clip);
    Play(0.6);
    EXPECT_EQ(sounds.Music().volume, 0) << "what is stopped stays silent";
}

TEST_F(SoundManagerTest, TheLevelsMusicComesBackAfterAJingleUnlessTheRoomsHasBegun) {
    constexpr const char* Jingle = "Lose jingle";
    room.music = "gameplay";
    sounds.PlayMatch3Music();
    Play(0.6);
    sounds.PlayJingle(Jingle);
    Play(0.6);
    EXPECT_EQ(sounds.Music().volume, 0);
    // The jingle has been over for 0.6 s by now, which is enough for the music to return in full.
    Play(Sounds::Length(Jingle));
    EXPECT_EQ(sounds.Music().volume, 1);

    sounds.PlayJingle(Jingle);
    // The room's music begins during the jingle, so the level's must not return when the jingle
    // ends.
    sounds.PlayMetaMusic();
    Play(Sounds::Length(Jingle) + 0.6);
    EXPECT_EQ(sounds.Music().name, "gameplay");
}

}  // namespace
}  // namespace ui
