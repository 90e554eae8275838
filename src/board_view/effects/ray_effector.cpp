/*
 * Turns the armed sides and edges of a piece into at most one visible marker, across or upright.
 * ShowBonusEffector() reads the flags, shows one Marker and hides the other. All effectors share
 * startFrame, which MarkCurFrame() takes from a clip and Marker::Show() uses as the first frame of
 * its clips, so that marks shown at different times can run in step.
 */
#include "board_view/effects/ray_effector.h"

namespace board_view {
namespace {

int startFrame = 0;  // of all clips that begin

}  // namespace

M3RayEffector::Marker::Marker(views::View& view, std::string_view name, std::array<std::string_view, 8> layers)
    : object(view, name), parts{views::Part<stage::SheetAnimator>{view, layers[0]},
                                views::Part<stage::SheetAnimator>{view, layers[1]},
                                views::Part<stage::SheetAnimator>{view, layers[2]},
                                views::Part<stage::SheetAnimator>{view, layers[3]},
                                views::Part<stage::SheetAnimator>{view, layers[4]},
                                views::Part<stage::SheetAnimator>{view, layers[5]},
                                views::Part<stage::SheetAnimator>{view, layers[6]},
                                views::Part<stage::SheetAnimator>{view, layers[7]}} {}

void M3RayEffector::Marker::Show(bool isMirrored, bool isFirstEdge, bool isSecondEdge) const {
    object->SetScale({isMirrored ? -1.0 : 1.0, 1});
    object->SetActive(true);
    // Flipping puts the left half of the art on the right, so the edges change places too:
    // mirrored and with only the right edge set, the left half plays its exit clips and appears on
    // the right.
    if (isMirrored) std::swap(isFirstEdge, isSecondEdge);
    const char* clips[] = {isFirstEdge ? "ray_effector_exit-mid-left" : "ray_effector_normal-mid-left",
                           isFirstEdge ? "ray_effector_exit-left" : "ray_effector_normal-left",
                           isSecondEdge ? "ray_effector_enter-mid-right" : "ray_effector_normal-mid-right",
                           isSecondEdge ? "ray_effector_enter-right" : "ray_effector_normal-right"};
    // Parts 4 to 7 are the light layer and repeat the clips of 0 to 3, so part 5 plays the same
    // clip as part 1.
    for (std::size_t i = 0; i < parts.size(); ++i) parts[i]->PlayFrom(clips[i % 4], startFrame);
}

void M3RayEffector::Marker::Hide() const {
    for (const auto& part : parts) part->Stop();
    object->SetActive(false);
}

void M3RayEffector::ShowBonusEffector() {
    // When both ways are armed, mainEffectorIsHor decides; when only one is, it is shown whatever
    // that flag says.
    if (IsHorArmed() && (mainEffectorIsHor || !IsVertArmed()))
        horBonusEffector.Show(!rightEffector, edgeLeft, edgeRight);
    else
        horBonusEffector.Hide();
    if (IsVertArmed() && (!mainEffectorIsHor || !IsHorArmed()))
        vertBonusEffector.Show(!topEffector, edgeBot, edgeTop);
    else
        vertBonusEffector.Hide();
}

void M3RayEffector::ResetBonusEffector() {
    for (bool* flag :
         {&leftEffector, &rightEffector, &topEffector, &botEffector, &edgeLeft, &edgeRight, &edgeTop, &edgeBot})
        *flag = false;
    // No side is armed now, so this hides both markers.
    ShowBonusEffector();
}

void M3RayEffector::ConfigWithEffector(const M3RayEffector& other) {
    // Clears this object's flags before the copy, so other must be a different object.
    ResetBonusEffector();
    leftEffector = other.leftEffector;
    rightEffector = other.rightEffector && !leftEffector;
    topEffector = other.topEffector;
    botEffector = other.botEffector && !topEffector;
    edgeLeft = other.edgeLeft;
    edgeRight = other.edgeRight;
    edgeTop = other.edgeTop;
    edgeBot = other.edgeBot;
    mainEffectorIsHor = other.mainEffectorIsHor;
}

void M3RayEffector::MarkCurFrame() const {
    constexpr std::size_t LightMid = 4;
    if (IsHorArmed() && mainEffectorIsHor)
        startFrame = horBonusEffector.parts[LightMid]->CurrentFrame();
    else if (IsVertArmed())
        startFrame = vertBonusEffector.parts[LightMid]->CurrentFrame();
}

}  // namespace board_view
