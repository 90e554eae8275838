/*
 * Follows one finger from Start through Process until its path is long enough to judge, then names
 * one of four directions, or fails when the path lies too near a diagonal.
 */
#include "engine/rules/swap/swap_detector.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace engine {

SwapStrategyConfig& SwapStrategyConfig::Instance() {
    static SwapStrategyConfig config;
    return config;
}

void SwapDetector::Start(const PointerData& data, M3Element& element) {
    PointerId = data.pointerId;
    startPosition = data.position;
    Element = &element;
    State = SwapResult::Detecting;
}

SwapResult SwapDetector::Process(const PointerData& data, double dotsPerInch) {
    if (data.pointerId != PointerId) return SwapResult::Detecting;
    const SwapStrategyConfig& config = SwapStrategyConfig::Instance();
    constexpr double OrdinaryDotsPerInch = 160;  // finer screens ask for more pixels
    const platform::Vector2 way = data.position - startPosition;
    // At 640 dots per inch the root of 4 doubles the default 15 pixels to 30; at 160 or fewer it
    // stays 15.
    const double least = config.DistanceDeadzone * std::sqrt(std::max(1.0, dotsPerInch / OrdinaryDotsPerInch));
    if (way.Length() < least) return SwapResult::Detecting;

    constexpr std::array Directions{Position::Right, Position::Up, Position::Left, Position::Down};
    constexpr double Quarter = 90;
    // The added 45 degrees put each axis in the middle of its sector: a drag at 20 degrees gives
    // 65, sector 0, Right, while one at 40 gives 85 and fails with the default 15.
    double angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi + Quarter / 2;
    if (angle < 0) angle += 4 * Quarter;
    // A tiny negative angle plus 360 can round to 360, which is sector 4; the remainder brings it
    // back to 0.
    const auto sector = static_cast<std::size_t>(angle / Quarter) % Directions.size();
    angle = std::fmod(angle, Quarter);
    const bool isDiagonal = angle <= config.AngleDeadzone || angle >= Quarter - config.AngleDeadzone;
    SwapDirection = isDiagonal ? Position{0, 0} : Directions[sector];
    State = isDiagonal ? SwapResult::Failed : SwapResult::Swapped;
    return State;
}

void SwapDetector::Reset() {
    State = SwapResult::Initial;
    Element = nullptr;
}

}  // namespace engine
