#pragma once

#include <string_view>

#include "platform/event.h"
#include "platform/stage/animator.h"
#include "platform/stage/sheet.h"

namespace stage {

// Plays the clips of a sheet on the sprite view of its object.
class SheetAnimator : public Animator {
public:
    explicit SheetAnimator(const Sheet* itsSheet = nullptr) : Animator(Turn::Sheets), sheet(itsSheet) {}
    explicit SheetAnimator(std::string_view sheetName) : SheetAnimator(Sheet::Find(sheetName)) {}

    void SetSheet(const Sheet* newSheet) { sheet = newSheet; }
    const Sheet* GetSheet() const { return sheet; }

    // Each starts anew, also when the clip plays already. A missing clip is a warning and changes nothing.
    bool Play();
    bool Play(std::string_view clipName) { return PlayFrom(clipName, 0); }
    bool PlayFrom(std::string_view clipName, int frame);
    void Stop();  // the picture stays

    const SheetClip* CurrentClip() const { return clip; }  // also when it has stopped or ended
    int CurrentFrame() const;
    bool IsPlaying() const { return isPlaying; }
    bool IsPlaying(std::string_view clipName) const { return isPlaying && clip->name == clipName; }

    platform::Event<SheetAnimator&, const SheetClip&> Completed;  // once, at the end of a clip that does not loop

    void Step(double seconds) override;

private:
    void Show();

    const Sheet* sheet;
    const SheetClip* clip = nullptr;
    double time = 0;
    bool isPlaying = false;
};

}  // namespace stage
