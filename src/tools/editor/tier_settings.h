/*
 * Holds the panel on which a level's tiers are edited, along with a small view for goals that ask
 * for shapes. Use hands over the board editor and the item picker, and ConfigUI takes the level
 * and the tier number to show. Tier() goes through the board editor, so the panel and the board
 * share one tier object instead of keeping copies in step. What happens here is told to the
 * outside through three callbacks: onChanged, onTierChosen and onTool.
 */
#pragma once

#include <functional>

#include "engine/model/m3_level.h"
#include "tools/board/board_editor.h"
#include "tools/editor/item_picker.h"
#include "views/text_field.h"
#include "views/toggle.h"

namespace tools {

// A goal that asks for pieces in a shape: how many such shapes, and in which colour.
class TetrisSetting : public views::View {
public:
    void Show(M3ElementKind kind, int count, M3Color color);

    // Public, unlike the two parts below, so that the owning panel can reach the palette item
    // itself.
    views::Part<PaletteItem> Form{*this, "Form"};

private:
    views::Part<stage::SpriteView> Color{*this, "Color"};
    views::Part<stage::TextView> Count{*this, "Count"};
};

// The settings of a tier: its size, moves, goals and what its spawners make.
class TierSettings : public views::View {
public:
    // Both are kept as plain pointers and not owned, so they have to outlive this view. Call it
    // before anything that needs Tier().
    void Use(BoardEditor& itsEditor, ItemPicker& itsPicker) { editor = &itsEditor, picker = &itsPicker; }
    void ConfigUI(engine::M3Level& shown, int tierNumber);
    // The palette's wheel handler calls this with the wheel's direction as isNext and the state of
    // Shift as isColor.
    bool ScrollTetris(M3ElementKind kind, bool isNext, bool isColor);
    const engine::PreBoosterCounts PreBoosters() const;

    std::function<void()> onChanged;
    std::function<void(int)> onTierChosen;     // counted from 1
    std::function<void(PaletteItem&)> onTool;  // taken to the pointer

protected:
    void Made() override;
    void Update() override;

private:
    template <typename T>
    using Three = std::array<views::Part<T>, 3>;
    template <typename T>
    Three<T> TakeThree(const char* first, const char* second, const char* third) {
        // The parts are built straight into the returned array and that array straight into the
        // member, without a copy or move, so a part is made once, at its final address, with this
        // view as its owner.
        return {views::Part<T>{*this, first}, views::Part<T>{*this, second}, views::Part<T>{*this, third}};
    }
    // Ties a text field to one number of a tier. The number is found by a function of the tier,
    // not by a stored reference, so an entry stays usable when another tier is opened.
    struct NumberField {
        views::TextField* field;
        int least;
        std::function<int&(engine::M3Tier&)> value;
    };
    // Dereferences the editor and its tier without a check, so Use must have run and a tier must
    // be open. It is const, yet the tier it gives can be changed.
    engine::M3Tier& Tier() const { return *editor->tier; }
    void AddNumber(views::TextField& field, int least, std::function<int&(engine::M3Tier&)> value);
    void EndEdit(const NumberField& number, const std::string& text);
    void EndSizeEdit(views::TextField& field, const std::string& text, bool isRows);
    void Listen(views::TextField& field, std::function<void(const std::string&)> onEnded);
    void ShowPlaceholders();
    void ShowGoals();
    void ShowSpawners();
    void ShowNumbers();
    void ShowTetris();
    void PickGoal(int number);
    // Two wishes are equal when both kind and colour match, so the same kind in two colours makes
    // two different wishes.
    struct Wish {
        engine::M3TaskKind kind = engine::M3TaskKind::None;  // PseudoMarble for a marble
        M3Color color = M3Color::None;
        bool operator==(const Wish&) const = default;
    };
    std::vector<Wish> WishesFor(const engine::M3TaskHolder& goal);
    void PickSpawned(int number, bool isIced);
    static engine::M3TaskHolder& GoalOf(engine::M3Tier& tier, int number);
    static engine::M3SpawnHolder& SpawnerOf(engine::M3Tier& tier, int number);

    views::Part<stage::TextView> levelNameText{*this, "levelNameText"};
    Three<views::Toggle> tierToggles =
        TakeThree<views::Toggle>("firstTierToggle", "secondTierToggle", "thirdTierToggle");
    views::Part<views::TextField> RowsInput{*this, "RowsInput"};
    views::Part<views::TextField> ColumnsInput{*this, "ColumnsInput"};
    views::Part<views::TextField> turnIF{*this, "turnIF"};
    views::Part<views::TextField> levelVersionIF{*this, "levelVersionIF"};
    Three<PaletteItem> goalItems = TakeThree<PaletteItem>("marble1ColorItem", "marble2ColorItem", "marble3ColorItem");
    Three<views::TextField> goalFields = TakeThree<views::TextField>("marble1IF", "marble2IF", "marble3IF");
    Three<PaletteItem> spawnerItems = TakeThree<PaletteItem>("spawner1Item", "spawner2Item", "spawner3Item");
    Three<PaletteItem> spawnerElemItems =
        TakeThree<PaletteItem>("spawner1ElemItem", "spawner2ElemItem", "spawner3ElemItem");
    Three<PaletteItem> spawnerIcedElemItems =
        TakeThree<PaletteItem>("spawner1IcedElemItem", "spawner2IcedElemItem", "spawner3IcedElemItem");
    Three<views::TextField> spawnerCountFields =
        TakeThree<views::TextField>("spawner1CountIF", "spawner2CountIF", "spawner3CountIF");
    Three<views::TextField> spawnerRateFields =
        TakeThree<views::TextField>("spawner1RateIF", "spawner2RateIF", "spawner3RateIF");
    views::Part<TetrisSetting> tetris1{*this, "tetris1"};
    views::Part<TetrisSetting> tetris2{*this, "tetris2"};
    views::Part<TetrisSetting> tetris3{*this, "tetris3"};
    views::Part<TetrisSetting> tetris4{*this, "tetris4"};
    views::Part<TetrisSetting> tetris5{*this, "tetris5"};
    views::Part<views::Toggle> kiteBombPreboosterButton{*this, "kiteBombPreboosterButton"};
    views::Part<views::Toggle> lightningPreboosterButton{*this, "lightningPreboosterButton"};
    views::Part<views::Toggle> doubleKitePreboosterButton{*this, "doubleKitePreboosterButton"};

    BoardEditor* editor = nullptr;
    ItemPicker* picker = nullptr;
    engine::M3Level* level = nullptr;
    views::TextField* written = nullptr;  // at the moment
    std::vector<NumberField> numbers;
    std::vector<Wish> otherWishes;  // that the picker doesn't offer by itself
    // Declared last and therefore destroyed first, while the fields and pointers above still
    // exist.
    std::vector<platform::Subscription> subscriptions;
};

}  // namespace tools
