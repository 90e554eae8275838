/*
 * Lets a lab see and hear a session in full presentation. LabLook prepares the screen, the
 * components and the content and clears up at its end. LabEyes puts its own handlers among the
 * session's onlookers, feeds a diary from them, and offers views, diary, sound and pictures as
 * questions for LabCommands. Watch and Listen let time pass through the session, while the other
 * questions don't call for it. The session must outlive its LabEyes, whose destructor still writes
 * to the host.
 */
#include "boardlab/lab_eyes.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "board_view/board_components.h"
#include "board_view/match3_pool.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "boardlab/lab_words.h"
#include "platform/asked_names.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/mixer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sounds.h"
#include "ui/sounds/sound_manager.h"
#include "views/content.h"

namespace boardlab {
namespace {

using board_watch::Json;

// Mono, 16 bits.
void WriteWav(const std::filesystem::path& file, const std::vector<float>& heard) {
    std::string data;
    // Writes the lowest byte first, as WAV wants it: 36 in four bytes becomes 36, 0, 0, 0.
    const auto write = [&data](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) data += static_cast<char>(value >> (8 * i));
    };
    // The RIFF length leaves out its own first 8 bytes, so a head of 44 bytes counts as 36. A
    // hundred samples take 200 bytes and give 236 here.
    constexpr std::uint32_t HeadLength = 36;
    const auto length = static_cast<std::uint32_t>(heard.size() * 2);
    data = "RIFF";
    write(HeadLength + length, 4);
    data += "WAVEfmt ";
    // In order: length of the format part, PCM, one channel, samples per second, bytes per second,
    // bytes per sample, bits per sample. Each pair holds the value and its width in bytes.
    for (const auto& [value, bytes] :
         {std::pair(16, 4), {1, 2}, {1, 2}, {stage::Mixer::Rate, 4}, {stage::Mixer::Rate * 2, 4}, {2, 2}, {16, 2}})
        write(static_cast<std::uint32_t>(value), bytes);
    data += "data";
    write(length, 4);
    // Samples must lie between -1 and 1, which become -32767 and 32767. A negative number wraps in
    // the unsigned type, and its two low bytes are just the signed 16 bits that the file needs.
    for (const float value : heard) write(static_cast<std::uint32_t>(std::lround(value * 32767)), 2);
    platform::Files::Write(file, data);
}

// A function of its own because std::abs is overloaded and can't be handed over by name as a
// projection.
double Loudness(float value) { return std::abs(value); }

}  // namespace

LabLook::LabLook(char look, platform::Vector2 screen) {
    stage::Screen::Resize(static_cast<int>(screen.x), static_cast<int>(screen.y));
    board_view::AddBoardComponents();
    views::LoadContent();
    board_view::SetLook(look);
}

LabLook::~LabLook() {
    // The frame loop is reset while the screen is still open.
    platform::FrameLoop::Reset();
    stage::Screen::Close();
}

std::unique_ptr<engine::MatchVisualizerBase> LabLook::Presentation() {
    return std::make_unique<board_view::TolvarMatchVisualizer>();
}

// The former onlookers are copied before the body replaces any of them, so the destructor can put
// them back.
LabEyes::LabEyes(LabSession& watched) : session(watched), before(session.Host().onlookers) {
    plain_game::Onlookers& onlookers = session.Host().onlookers;
    onlookers.onSoundAsked = [this](std::string_view clip, const engine::BoardSound& how) {
        diary.SoundAsked(clip, how);
    };
    onlookers.onSound = [](std::string_view clip, const engine::BoardSound& how) {
        auto& sounds = ui::SoundManager::Instance();
        if (how.delay > 0)
            sounds.PlaySoundWithDelay(how.delay, clip, how.volume);
        else
            sounds.PlaySound(clip, how.volume);
    };
    // Passes each call on to the former handler, so a record such as the one LabHost keeps stays
    // complete.
    onlookers.onCall = [this](std::string_view operation) {
        if (operation == "Vibrate") diary.Vibrated();
        before.onCall(operation);
    };
    stage::Sounds::StartRecording();
    onTurn = session.TurnBegan.Subscribe([this] { diary.TurnBegan(); });
}

// The handlers set above hold this object's address and mustn't stay with the host after it is
// gone.
LabEyes::~LabEyes() { session.Host().onlookers = before; }

// Most of the questions hold this object's address too, so the commands mustn't be asked after it
// is destroyed.
void LabEyes::AddTo(LabCommands& commands) {
    commands.Add("views", [this](std::istream&) { return Views(); });
    commands.Add("seen", [this](std::istream&) { return Seen(); });
    commands.Add("watch", [this](std::istream& words) {
        const double seconds = Next<double>(words, "the time");
        return Watch(seconds, Next<double>(words, "the step"));
    });
    commands.Add("listen", [this](std::istream& words) {
        const double seconds = Next<double>(words, "the time");
        return Listen(seconds, Next<std::string>(words, "the file"));
    });
    commands.Add("pool", [](std::istream&) { return Pool(); });
    commands.Add("picture", [this](std::istream& words) {
        TakePicture(Next<std::string>(words, "the file"));
        return Json{{"ok", true}};
    });
}

Json LabEyes::Views() const { return board_watch::LiveViews(session.Engine().board); }

Json LabEyes::Watch(double seconds, double step) {
    // Without this a step of 0 or less would never use up the time. Written as a negation, the
    // test refuses NaN as well.
    if (!(step > 0)) throw std::runtime_error("a step takes some time");
    Json moments = Json::array();
    // Repeated subtraction leaves crumbs: 1 second less ten steps of 0.1 ends near 1e-16 instead
    // of 0, which would add an eleventh moment.
    constexpr double Rest = 1e-9;
    for (double left = seconds; left > Rest; left -= step) {
        // The last step is cut to what is left: 1 second in steps of 0.4 waits 0.4, 0.4 and 0.2
        // and gives three moments.
        session.Wait(std::min(step, left));
        moments.push_back(Views());
    }
    return moments;
}

Json LabEyes::Listen(double seconds, const std::filesystem::path& file) const {
    // Drops what was recorded earlier, so the file holds only the seconds that follow.
    stage::Sounds::TakeRecording();
    session.Wait(seconds);
    const std::vector<float> heard = stage::Sounds::TakeRecording();
    WriteWav(file, heard);
    const auto isTurnedDown = [](float value) { return std::abs(value) > 0.97F; };
    // The peak is found by size without sign, so -0.8 beats 0.5 and is told as 0.8. With nothing
    // heard there is no element to read, hence the check for empty.
    return {
        {"peak", board_watch::Rounded(heard.empty() ? 0 : std::abs(*std::ranges::max_element(heard, {}, Loudness)))},
        {"turnedDown", std::ranges::count_if(heard, isTurnedDown)}};  // samples at the limit
}

Json LabEyes::Pool() {
    const platform::Pool& pool = board_view::Match3Pool();
    return {{"instances", pool.CountInstances()}, {"out", pool.HandedOut().size()}};
}

void LabEyes::TakePicture(const std::filesystem::path& file) const {
    // The camera and the backdrop exist for this one picture. The camera takes its half height
    // from the host's, so the picture has the game's scale, and both go with their object after
    // saving.
    platform::Object& outlook = platform::Object::Make("Outlook");
    outlook.Add<stage::Camera>().SetHalfHeight(session.Host().camera.HalfHeight());
    outlook.Add<stage::SpriteView>("garden"_picture).SetLayer("Back");
    stage::Screen::TakePicture().Save(file);
    outlook.Destroy();
}

}  // namespace boardlab
