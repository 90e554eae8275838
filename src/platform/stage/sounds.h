#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace stage {

struct SoundOptions {
    double volume = 1;  // 0 to 1
    double pitch = 1;   // 2 is an octave higher, and half as long
    bool loops = false;
    int limit = 0;            // not played when so many of its name play already; 0 is no limit
    bool isMusic = false;     // follows SetMusicVolume, and gives way to PlayMusic
    bool isSeparate = false;  // heard for itself, whatever else of its name begins in the same moment
};

struct MusicFades {
    double delayOut = 0;  // seconds until the music before begins to fade
    double out = 0;
    double delayIn = 0;
    double in = 0;
};

// One sound that plays. The handle may be copied, and is harmless when the sound has ended.
class PlayingSound {
public:
    PlayingSound() = default;
    bool IsPlaying() const;
    explicit operator bool() const { return IsPlaying(); }
    void SetVolume(double volume) const;
    double Volume() const;  // 0 when it has ended
    void Stop(double fadeSeconds = 0) const;

private:
    friend class Sounds;
    explicit PlayingSound(unsigned itsNumber) : number(itsNumber) {}
    unsigned number = 0;
};

// Plays sounds by the names of their files, in real time. One that is asked for again within 50 ms goes on as it is, at
// the higher of both volumes, unless it loops, is music or is separate. What is heard often has several takes, "bell"
// and "bell 2", which come in turn. Without a device everything goes on the same, only unheard.
class Sounds {
public:
    static void Load(const std::filesystem::path& folder);  // notes what there is; a sound is read when it is needed
    static void OpenDevice();                               // a warning when there is none
    static void CloseDevice();

    // In place of a device, until one is opened: notes all that would be heard, as samples from -1 to 1 at the mixer's
    // rate.
    static void StartRecording();
    static std::vector<float> TakeRecording();  // since it was taken last

    static PlayingSound Play(std::string_view name, const SoundOptions& options = {});
    static int CountPlaying(std::string_view name);
    static bool Has(std::string_view name);
    static double Length(std::string_view name);  // in seconds; 0 when missing

    static void PlayMusic(std::string_view name, bool loops = true, const MusicFades& fades = {});
    static void StopMusic(double fadeSeconds = 0);
    static const std::string& Music();  // the name that PlayMusic got last; empty after StopMusic

    static void SetSoundVolume(double volume);  // of all but music; 0 to 1
    static void SetMusicVolume(double volume);

    // The latest thousands of sounds that were asked for, in order, also missing and silent ones. Not those that a
    // limit held back, nor those that joined the same sound of the same moment.
    struct Record {
        std::string name;
        double volume;
        double pitch;
        bool loops;
        bool isMusic;
    };
    static const std::vector<Record>& Played();
    static void Reset();  // silence, full volumes and an empty record
};

}  // namespace stage
