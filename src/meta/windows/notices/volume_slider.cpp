/*
 * Ties a slider to a stored volume. The preference holds a share of the slider's range, while the
 * slider counts in steps: with most at 10, a stored 0.3 shows as 3, and a move to 5 stores 0.5.
 * The setting has to be chosen before TakeStored, as it names the preference.
 */
#include "meta/windows/notices/volume_slider.h"

#include "platform/asked_names.h"
#include "platform/preferences.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using platform::Preferences;

void VolumeSlider::Made() {
    onMoved = slider->Moved.Subscribe([this](double steps) {
        Store(steps / slider->most);
        ShowIcon();
    });
}

void VolumeSlider::TakeStored() {
    // With nothing stored the share is 1, which is full volume.
    slider->SetValue(Preferences::Number(platform::NameOf(setting), 1) * slider->most);
    ShowIcon();
}

void VolumeSlider::Store(double value) const {
    Preferences::SetNumber(platform::NameOf(setting), value);
    ui::SoundManager& sounds = ui::SoundManager::Instance();
    // The sound call carries the new volume, the music call carries none.
    setting == Setting::sound ? sounds.OnSoundsVolumeChanged(value) : sounds.OnMusicVolumeChanged();
}

void VolumeSlider::ShowIcon() const {
    const bool isHeard = slider->Value() > 0;
    option->SetState(isHeard);
    if (setting == Setting::sound)
        icon->SetSprite(isHeard ? "sound_on"_picture : "sound_off"_picture);
    else
        icon->SetSprite(isHeard ? "music_on"_picture : "music_off"_picture);
}

}  // namespace meta
