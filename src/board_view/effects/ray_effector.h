/*
 * Collects flags for four sides and four edges and shows them as one of two markers. Callers add
 * sides and edges, choose the main way if need be, and then call ShowBonusEffector(), as the
 * setters don't change the picture themselves. Of two opposite sides at most one is armed at a
 * time.
 */
#pragma once

#include <array>

#include "platform/stage/sheet_animator.h"
#include "views/view.h"

namespace board_view {

// Marks whether a piece's rays will go across or upright.
class M3RayEffector : public views::View {
public:
    void AddLeftBonusEffector() { Arm(leftEffector, rightEffector); }
    void AddRightBonusEffector() { Arm(rightEffector, leftEffector); }
    void AddTopBonusEffector() { Arm(topEffector, botEffector); }
    void AddBotBonusEffector() { Arm(botEffector, topEffector); }
    void SetEdgeLeft() { edgeLeft = true; }
    void SetEdgeRight() { edgeRight = true; }
    void SetEdgeTop() { edgeTop = true; }
    void SetEdgeBot() { edgeBot = true; }
    // ResetBonusEffector() doesn't clear this, so a reused effector keeps the last choice until it
    // is set or copied anew.
    void SetMainEffectorIsHor(bool isHor) { mainEffectorIsHor = isHor; }

    void ShowBonusEffector();
    void ResetBonusEffector();
    void ConfigWithEffector(const M3RayEffector& other);  // shows nothing yet
    void MarkCurFrame() const;                            // marks that are shown later begin at this one's frame

private:
    // Two layers of four clips each: the middle and the end of one side, then those of the other.
    struct Marker {
        explicit Marker(views::View& view, std::string_view name, std::array<std::string_view, 8> layers);
        // For the across marker the first edge is the left and the second the right; for the
        // upright one they are bottom and top.
        void Show(bool isMirrored, bool isFirstEdge, bool isSecondEdge) const;
        void Hide() const;

        views::Part<platform::Object> object;
        // Show() and MarkCurFrame() rely on the order: index % 4 picks the clip, and index 4 is
        // the first light part.
        std::array<views::Part<stage::SheetAnimator>, 8> parts;
    };
    // The first side wins: with left armed, adding right leaves right false. To change sides, the
    // flags must be reset first.
    static void Arm(bool& arm, bool opposite) { arm = arm || !opposite; }
    bool IsHorArmed() const { return leftEffector || rightEffector; }
    bool IsVertArmed() const { return topEffector || botEffector; }

    Marker horBonusEffector{*this,
                            "Across",
                            {"Across Mid 1", "Across End 1", "Across Mid 2", "Across End 2", "Across Light Mid 1",
                             "Across Light End 1", "Across Light Mid 2", "Across Light End 2"}};
    Marker vertBonusEffector{*this,
                             "Upright",
                             {"Upright Mid 1", "Upright End 1", "Upright Mid 2", "Upright End 2", "Upright Light Mid 1",
                              "Upright Light End 1", "Upright Light Mid 2", "Upright Light End 2"}};
    bool leftEffector = false, rightEffector = false, topEffector = false, botEffector = false;
    bool edgeLeft = false, edgeRight = false, edgeTop = false, edgeBot = false;
    bool mainEffectorIsHor = false;
};

}  // namespace board_view
