#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

// A piece with data of its own. Its class goes with its kind, so a reset keeps the kind.
class M3AdvancedElement : public M3Element {
public:
    void Reset() override;

protected:
    explicit M3AdvancedElement(M3ElementKind own) { kind = own; }
    M3AdvancedElement(const M3AdvancedElement&) = default;
};

class M3RocketElement : public M3AdvancedElement {
public:
    M3RocketElement() : M3AdvancedElement(M3ElementKind::Rocket) {}
    M3RocketElement(int id, int taskAmount, M3Direction flight);
    M3RocketElement(const M3RocketElement&) = default;
    void Reset() override;
    M3AnyElementModel ToModel() const override;  // without a destroyColor, a timer and a blocker
};

class M3SpringElement : public M3AdvancedElement {
public:
    explicit M3SpringElement(bool isHorizontal = false)
        : M3AdvancedElement(M3ElementKind::Spring), isHor(isHorizontal) {}
    M3SpringElement(const M3SpringElement&) = default;
    void Reset() override;
    using M3Element::Config;
    void Config(const M3SpringElementModel& model);
    M3AnyElementModel ToModel() const override;
    std::unique_ptr<M3Element> Copy() const override;

    bool isHor = false;
};

class M3HeartsElem;

// The second half of a heart. It stands on the last square of the heart's path.
class M3HeartPair : public M3AdvancedElement {
public:
    explicit M3HeartPair(M3HeartsElem* heart = nullptr) : M3AdvancedElement(M3ElementKind::HeartPair), main(heart) {}
    M3HeartPair(const M3HeartPair& source) : M3AdvancedElement(source) { kind = M3ElementKind::HeartPair; }

    M3HeartsElem* main = nullptr;
};

// A square of a heart's path.
class M3HeartsLine : public M3WayEntity {
public:
    M3HeartsLine() : M3HeartsLine(-1, -1) {}
    M3HeartsLine(int r, int c) : M3WayEntity(r, c) { wayKind = M3WayEntityKind::HeartWay; }
    M3HeartsLine(const M3HeartsLine& source) : M3HeartsLine(source.row, source.col) {}

    M3HeartsElem* main = nullptr;
};

struct M3DelayedDamage {
    explicit M3DelayedDamage(double time) : delay(time) {}
    double delay;
};

struct M3HeartDelayedDamage : M3DelayedDamage {
    explicit M3HeartDelayedDamage(double time, bool hitsHead = true) : M3DelayedDamage(time), isHead(hitsHead) {}
    bool isHead;  // false: the second half is hit
};

// A heart whose halves move towards each other along a path. It keeps its second half and every square that its path
// ever had.
class M3HeartsElem : public M3AdvancedElement {
public:
    M3HeartsElem();
    M3HeartsElem(const M3HeartsElem&) = delete;
    void ConfigHearts(const M3HeartsElem& source);
    void Config(const M3HeartsElementModel& model);
    M3AnyElementModel ToModel() const override;
    std::unique_ptr<M3Element> Copy() const override;

    void CalcHeartWayAlignment();
    void CalcAlignmentForLineAt(int index);     // from the squares before and after it
    void AddDamage(double delay, bool isHead);  // a hit at the time of another comes a little later
    void ClearDamage() { delayedDamage.clear(); }

    M3HeartPair* PairedHeart() const { return _pair; }
    void SetPair(M3HeartPair* pair) { _pair = pair; }

    std::vector<M3HeartsLine*> wayPoints;
    std::vector<M3HeartDelayedDamage> delayedDamage;  // the next one first

private:
    void SetWay(const std::vector<Position>& way);
    void MakePair(Position at);

    M3HeartPair* _pair = nullptr;
    std::vector<std::unique_ptr<M3Entity>> made;
};

// One of the pieces that a cupcake is made of.
class M3CupcakeElem : public M3AdvancedElement {
public:
    M3CupcakeElem() : M3CupcakeElem(M3ElementKind::Cupcake) {}
    M3CupcakeElem(const M3CupcakeElem&) = delete;
    void ConfigCupcake(const M3CupcakeElem& source);
    using M3Element::Config;
    void Config(const M3CupcakeElementModel& model);
    M3AnyElementModel ToModel() const override;
    std::unique_ptr<M3Element> Copy() const override;

    M3DirectionGroup connectDirections;  // on which sides it joins the others

protected:
    explicit M3CupcakeElem(M3ElementKind own) : M3AdvancedElement(own) {}
};

class MatchAroundElement : public M3CupcakeElem {
public:
    MatchAroundElement() : M3CupcakeElem(M3ElementKind::MatchRound) {}
    MatchAroundElement(const MatchAroundElement& source) : MatchAroundElement() { ConfigCupcake(source); }
    std::unique_ptr<M3Element> Copy() const override;
};

// One of the pieces that a mold is made of; one of them counts for all.
class M3MoldElem : public M3AdvancedElement {
public:
    M3MoldElem() : M3AdvancedElement(M3ElementKind::Mold) {}
    M3MoldElem(const M3MoldElem&) = delete;
    void Reset() override;
    void ConfigMold(const M3MoldElem& source);
    void Config(const M3MoldElementModel& model);
    M3AnyElementModel ToModel() const override;
    std::unique_ptr<M3Element> Copy() const override;

    M3DirectionGroup connectDirections;
    M3MoldKind targetKind = M3MoldKind::None;  // what it asks for
    int targetCount = 0;
    bool isCounter = false;
};

// The pieces of one cupcake, without repeats. M3MoldGroup holds those of one mold.
class M3CupcakeGroup {
public:
    M3CupcakeGroup() = default;
    explicit M3CupcakeGroup(const std::vector<M3CupcakeElem*>& pieces);
    void AddCupcake(M3CupcakeElem* piece);
    bool ContainsCupcake(const M3CupcakeElem* piece) const;

    std::vector<M3CupcakeElem*> elements;
};

class M3MoldGroup {
public:
    M3MoldGroup() = default;
    explicit M3MoldGroup(const std::vector<M3MoldElem*>& pieces);
    void AddMold(M3MoldElem* piece);
    bool ContainsMold(const M3MoldElem* piece) const;

    std::vector<M3MoldElem*> elements;
};

// A piece that covers more cells than its own.
class M3MulticellElement : public M3AdvancedElement {
public:
    std::vector<Position> Fillers;  // steps from its own cell to the others

protected:
    explicit M3MulticellElement(M3ElementKind own, std::vector<Position> fillers = {})
        : M3AdvancedElement(own), Fillers(std::move(fillers)) {}
    M3MulticellElement(const M3MulticellElement&) = default;
};

class MatchAroundWholeElement : public M3MulticellElement {
public:
    explicit MatchAroundWholeElement(std::vector<Position> fillers = {})
        : M3MulticellElement(M3ElementKind::MatchAroundWhole, std::move(fillers)) {}
    MatchAroundWholeElement(const MatchAroundWholeElement&) = default;
    void Config(const M3MatchAroundWholeModel& model);
    M3AnyElementModel ToModel() const override;
    std::unique_ptr<M3Element> Copy() const override;
};

class BonusMatchAroundElement : public M3MulticellElement {
public:
    explicit BonusMatchAroundElement(std::vector<Position> fillers = {})
        : M3MulticellElement(M3ElementKind::BonusMatchAround, std::move(fillers)) {}
    BonusMatchAroundElement(const BonusMatchAroundElement& source) : M3MulticellElement(source) {}
    void Config(const M3BonusMatchAroundModel& model);
    M3AnyElementModel ToModel() const override;
    std::unique_ptr<M3Element> Copy() const override;

    bool damaged = false;
};

}  // namespace engine
