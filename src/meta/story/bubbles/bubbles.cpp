#include "meta/story/bubbles/bubbles.h"

#include "meta/story/bubbles/dialog_message_variants_panel.h"
#include "meta/story/bubbles/scroller_controller.h"
#include "meta/story/bubbles/ui_dialog_message.h"
#include "meta/story/talk/dialog_characters_controller.h"
#include "platform/component_types.h"

using namespace meta;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<DialogMessageVariantsPanel> =
    std::tuple{JsonMember{"needToChangeSize", &DialogMessageVariantsPanel::needToChangeSize}};

void meta::AddBubbles() {
    platform::ComponentTypes::Add<UIDialogMessage, ScrollerController, DialogMessageVariantsPanel,
                                  DialogCharactersController>();
}
