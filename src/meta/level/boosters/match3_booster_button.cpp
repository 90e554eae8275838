/*
 * Shows the state of one booster and animates it. UpdateButton reads the tutorials and the profile
 * into isBoosterAvailable, isFree and count, and sets the counter, plus, free label and icon from
 * them; DarkLight later uses the same fields to choose what to shade. Three sequences run apart
 * from each other: the pulse of a selected button, the tutorial reminder and the tooltip. Each is
 * killed before it is built again, and all are killed when the button is destroyed.
 */
#include "meta/level/boosters/match3_booster_button.h"

#include "game/profile/boosters.h"
#include "game/records/reward_traits.h"
#include "platform/clock.h"
#include "platform/log.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
using platform::Ease;
using platform::Fade;
using platform::ScaleTo;

constexpr platform::Color SelectedBack{1, 0.87F, 0.42F, 1};
constexpr double RotationSpeed = 90;  // degrees a second

}  // namespace

void Match3BoosterButton::Made() {
    const game::RewardTraits* booster = game::FindBooster(kind);
    if (!booster) return;
    if (availableSprite.empty()) availableSprite = booster->picture;
    // Built from the sprite settled just above, so this order matters: a picture "x" gives
    // "x_asleep". The derived name may not exist, hence the check that follows.
    if (unAvailableSprite.empty()) unAvailableSprite = availableSprite + "_asleep";
    if (const std::string fault = unAvailableSprite.Fault(); !fault.empty())
        platform::LogError("{}: {}", GetObject().Way(), fault);
}

void Match3BoosterButton::UpdateButton(const engine::MatchTutorialsBase& tutorials) {
    isBoosterAvailable = tutorials.CheckIsBoosterAvailable(kind);
    isFree = UserData::BoosterIsViewed(kind) && tutorials.IsBoosterFree(kind);
    count = UserData::GetBoosterCountByKind(kind);
    // An available booster with a count of 0 shows an empty counter with the plus. An unavailable
    // one shows neither at 0, but at 2 it shows the number beside the sleeping icon. A free one
    // shows only the free label.
    counterObject->SetActive(!isFree && (count > 0 || isBoosterAvailable));
    plusObject->SetActive(!isFree && count <= 0 && isBoosterAvailable);
    freeLblObject->SetActive(isFree);
    countLbl->SetText(isFree ? "8" : count > 0 ? std::to_string(count) : "");
    countLbl->GetObject().SetAngle(isFree ? -90 : 0);  // an eight on its side is the sign for endless
    iconImg->SetSprite(isBoosterAvailable ? availableSprite : unAvailableSprite);
    StopTutorialScaleBounce();
}

// ---- Selected, or in the dark beside the selected one

void Match3BoosterButton::StartScaleAnim() {
    constexpr double Large = 1.1, Step = 0.8;
    StopTutorialScaleBounce();
    bounceAnim.Kill();
    bounceAnim = {};
    bounceAnim.Append(ScaleTo(GetObject(), Large).Over(Step).With(Ease::InOutQuad));
    bounceAnim.Append(ScaleTo(GetObject(), 1).Over(Step).With(Ease::InOutQuad));
    bounceAnim.Loop(platform::Endless).Play();
    iconImg->GetObject().SetScale(1.06);
    bgImg->SetColor(SelectedBack);
}

// The pulse can be stopped at any scale between 1 and 1.1, so the size is put back by hand.
void Match3BoosterButton::StopScaleAnim() {
    bounceAnim.Kill();
    GetObject().SetScale(1);
    iconImg->GetObject().SetScale(1);
    bgImg->SetColor({});
}

// Follows the same conditions as UpdateButton, so that a shade falls on the free label or the
// counter, whichever is visible, and on neither when both are hidden.
Object* Match3BoosterButton::MarkToDarken() const {
    if (isFree) return &*freeLblDarkImage;
    return isBoosterAvailable || count > 0 ? &*counterDarkImage : nullptr;
}

void Match3BoosterButton::DarkLight(bool dark) {
    constexpr double Alpha = 0.6, Time = 0.25;
    for (Object* shade : {MarkToDarken(), &*buttonDarkImage}) {
        if (!shade) continue;
        // Switched on before fading in, but switched off only once the fade out is complete, or it
        // would vanish at once.
        if (dark) shade->SetActive(true);
        auto& picture = *shade->Find<stage::SpriteView>();
        // An earlier fade would otherwise work against this one, and its completion could set the
        // wrong active state.
        platform::KillTweensOf(picture);
        Fade(picture, dark ? Alpha : 0).Over(Time).OnComplete([shade, dark] { shade->SetActive(dark); }).Play();
    }
}

// ---- A reminder

void Match3BoosterButton::StartTutorialScaleBounce(const std::string& tooltipKey) {
    ShowTooltip(tooltipKey);
    // A reminder that is already running goes on undisturbed; only its tooltip starts again.
    if (tutorialSeq.IsAlive() && tutorialSeq.IsPlaying()) return;
    struct Pose {
        double at, back, icon, light, time;
    };
    // The first pose grows the button and lights the icon over 0.52 seconds. The second starts at
    // 0.54 and takes 0.46, so one round lasts a second. It ends at the scales of Rest, which lets
    // the loop repeat without a jump.
    constexpr Pose Rest{0, 0.9, 0.85, 0, 0}, Poses[]{{0, 1.05, 1.14, 1, 0.52}, {0.54, 0.9, 0.85, 0, 0.46}};
    bgImg->GetObject().SetScale(Rest.back);
    iconImg->GetObject().SetScale(Rest.icon);
    highlightImg->SetActive(true);
    tutorialSeq = {};
    for (const Pose& pose : Poses) {
        tutorialSeq.Insert(pose.at, ScaleTo(bgImg->GetObject(), pose.back).Over(pose.time).With(Ease::InOutSine));
        tutorialSeq.Insert(pose.at, ScaleTo(iconImg->GetObject(), pose.icon).Over(pose.time).With(Ease::InOutSine));
        tutorialSeq.Insert(pose.at, Fade(*iconAddImg, pose.light).Over(pose.time).With(Ease::InOutSine));
    }
    tutorialSeq.Loop(platform::Endless).Play();
}

void Match3BoosterButton::StopTutorialScaleBounce() {
    tutorialSeq.Kill();
    highlightImg->SetActive(false);
    GetObject().SetScale(1);
    bgImg->GetObject().SetScale(1);
    iconImg->GetObject().SetScale(1);
    iconAddImg->SetColor({1, 1, 1, 0});
}

void Match3BoosterButton::ShowTooltip(const std::string& tooltipKey) {
    // Restarting also drops the old completion, which would hide the new tooltip too early. One
    // showing takes 0.5 + 1 + 0.5 = 2 seconds.
    tooltipSeq.Kill();
    tooltipSeq = {};
    tooltipText->SetKey(tooltipKey);
    tooltipGroup->SetColor({1, 1, 1, 0});
    tooltipGroup->GetObject().SetActive(true);
    tooltipSeq.Append(Fade(*tooltipGroup, 1).Over(0.5));
    tooltipSeq.AppendPause(1);
    tooltipSeq.Append(Fade(*tooltipGroup, 0).Over(0.5));
    tooltipSeq.OnComplete([this] { tooltipGroup->GetObject().SetActive(false); });
    tooltipSeq.Play();
}

void Match3BoosterButton::Update() {
    // Scaled by the frame's time, so the speed doesn't depend on the frame rate: a frame of 0.1
    // seconds turns it by 9 degrees.
    if (highlightImg->IsActiveSelf())
        highlightImg->SetAngle(highlightImg->Angle() + RotationSpeed * platform::Clock::Delta());
}

void Match3BoosterButton::Destroyed() {
    // The animations refer to this button and its parts, so none may outlive it.
    for (const platform::Sequence& running : {bounceAnim, tutorialSeq, tooltipSeq}) running.Kill();
}

}  // namespace meta
