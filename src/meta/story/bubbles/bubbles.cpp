/*
 * Makes the components of chats and talks known to the type registry and ties three windows of
 * UIManager to the classes that show them. Openers can then work through UIManager without knowing
 * these classes.
 */
#include "meta/story/bubbles/bubbles.h"

#include "meta/story/bubbles/clickable_text.h"
#include "meta/story/bubbles/dialog_media_viewer.h"
#include "meta/story/bubbles/dialog_message_variants_panel.h"
#include "meta/story/bubbles/dialog_status_panel.h"
#include "meta/story/bubbles/scroller_controller.h"
#include "meta/story/bubbles/ui_dialog_message.h"
#include "meta/story/bubbles/ui_room_message.h"
#include "meta/story/talk/dialog_characters_controller.h"
#include "meta/story/talk/meta_dialog_window.h"
#include "meta/story/talk/narrative_message.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"

using namespace meta;
using platform::JsonMember;

// Names the field that can be read from JSON. C++ wants such a specialization declared before
// anything would instantiate the general template, so it stands above AddBubbles.
template <>
constexpr auto platform::JsonMembers<DialogMessageVariantsPanel> =
    std::tuple{JsonMember{"needToChangeSize", &DialogMessageVariantsPanel::needToChangeSize}};

template <>
constexpr auto platform::JsonMembers<DialogCharactersController> =
    std::tuple{JsonMember{"hanging", &DialogCharactersController::hanging}};

void meta::AddBubbles() {
    platform::ComponentTypes::Add<UIDialogMessage, ScrollerController, DialogMessageVariantsPanel,
                                  DialogCharactersController, MetaDialogWindow, NarrativeMessage, DialogMediaViewer,
                                  UIRoomMessage, DialogStatusPanel, ClickableText>();
    UIManager::CreateMetaDialog.Is<MetaDialogWindow>(
        [](MetaDialogWindow& talk, int dialog, bool, bool) { talk.ShowChat(dialog); });
    // No lambda is needed here, nor for the media viewer, as a pointer to Show serves as the
    // opener.
    UIManager::NarrativeMessage.Is<NarrativeMessage>(&NarrativeMessage::Show);
    UIManager::CreateDialogMediaViewer.Is<DialogMediaViewer>(&DialogMediaViewer::Show);
}
