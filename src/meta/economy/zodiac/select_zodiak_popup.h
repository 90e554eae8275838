/*
 * Declares a view for one sign and a popup that keeps a list of such views. Each item holds a
 * pointer to its sign and a callback that receives the clicked item; the popup holds the current
 * selection and a callback that takes the sign as an int. Operations tie named actions to their
 * methods.
 */
#pragma once

#include <functional>
#include <vector>

#include "meta/economy/zodiac/night_sky.h"
#include "meta/economy/zodiac/zodiak_signs.h"
#include "platform/pool.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

// One sign to choose from.
class SelectZodiacItem : public views::View {
public:
    void Init(const ZodiakSignsObject& sign, std::function<void(SelectZodiacItem& clicked)> onClick);
    void OnClick();
    void ResetSelection() { Mark(false); }
    // Call it only once item points to a sign: the pointer starts as null and is dereferenced here
    // unchecked.
    const ZodiakSignsObject& Sign() const { return *item; }

private:
    void Mark(bool isChosen);

    views::Part<stage::SpriteView> icon{*this, "Sign"};
    views::Part<stage::TextView> caption{*this, "Name"};
    views::Part<> bg{*this, "Chosen"};
    views::Operation click{*this, "OnClick", [this] { OnClick(); }};

    const ZodiakSignsObject* item = nullptr;
    std::function<void(SelectZodiacItem& clicked)> callback;
};

// The player says once under which stars he was born. Their sign is shown with his wins in a row.
class SelectZodiakPopup : public ui::BasePopup {
public:
    void Show(std::function<void(int sign)> claimAction);
    void Hide();

private:
    void OnClaimClicked();

    views::Part<> containerRect{*this, "Signs"};
    views::Part<stage::SpriteView> claimBtn{*this, "Button"};
    views::Part<NightSky> sky{*this, "Night Sky"};
    views::Operation claim{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};

    std::vector<platform::Spawned<SelectZodiacItem>> spawnedItems;
    // Null stands for nothing chosen yet.
    const ZodiakSignsObject* mCurrentSelection = nullptr;
    std::function<void(int sign)> mOnClaimAction;
};

}  // namespace meta
