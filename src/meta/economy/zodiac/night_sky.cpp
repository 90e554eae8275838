/*
 * Turns the stars of the night sky and slowly enlarges, then brightens, the milky way.
 */
#include "meta/economy/zodiac/night_sky.h"

#include "platform/clock.h"

namespace meta {

void NightSky::Brighten() {
    platform::Object& milkyWayRect = milkyWayImg->GetObject();
    nearing.Kill();
    nearing = {};
    milkyWayRect.SetScale(1);
    milkyWayImg->SetColor({1, 1, 1, 0.5F});
    nearing.AppendPause(0.4);  // its window is still opening
    nearing.Append(platform::ScaleTo(milkyWayRect, 1.05).Over(10));
    nearing.Append(platform::Fade(*milkyWayImg, 1).Over(10));
    nearing.Play();
}

// Scaling by the frame time keeps the speed even. At -5 degrees a second, a full turn takes 72
// seconds.
void NightSky::Update() { linesContainer->SetAngle(linesContainer->Angle() + rototeSpeed * platform::Clock::Delta()); }

}  // namespace meta
