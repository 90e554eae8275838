#include "views/widgets.h"

#include "platform/component_types.h"
#include "views/drop_down.h"
#include "views/list.h"
#include "views/slider.h"
#include "views/text_field.h"
#include "views/toggle.h"

using namespace views;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<Slider> = std::tuple{
    JsonMember{"least", &Slider::least},
    JsonMember{"most", &Slider::most},
    JsonMember{"whole", &Slider::isWhole},
    JsonMember{"calls", &Slider::calls},
};

template <>
constexpr auto platform::JsonMembers<Toggle> = std::tuple{JsonMember{"calls", &Toggle::calls}};

template <>
constexpr auto platform::JsonMembers<TextField> = std::tuple{
    JsonMember{"most", &TextField::most},
    JsonMember{"choosesAll", &TextField::choosesAll},
    JsonMember{"keepsOn", &TextField::keepsOn},
    JsonMember{"calls", &TextField::calls},
};

template <>
constexpr auto platform::JsonMembers<DropDown> = std::tuple{
    JsonMember{"options", &DropDown::options},
    JsonMember{"list", &DropDown::listTemplate},
    JsonMember{"option", &DropDown::optionTemplate},
    JsonMember{"calls", &DropDown::calls},
};

template <>
constexpr auto platform::JsonMembers<Scroll> = std::tuple{JsonMember{"sideways", &Scroll::isSideways}};

template <>
constexpr auto platform::JsonMembers<List> = std::tuple{JsonMember{"gap", &List::gap}};

namespace views {
namespace {

constexpr platform::TemplateWord<TextField> FieldWords[]{{"letters", [](auto& field, auto& value) {
                                                              const auto named =
                                                                  platform::MemberNamed<Letters>(value.Text());
                                                              if (!named) value.Fail("Any, Whole or Decimal");
                                                              field.letters = *named;
                                                          }}};

}  // namespace

void AddWidgets() {
    platform::ComponentTypes::Add<Slider, Toggle, DropDown, Scroll, List>();
    platform::ComponentTypes::Add<TextField>(FieldWords);
}

}  // namespace views
