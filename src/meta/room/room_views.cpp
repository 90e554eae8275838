/*
 * Links the room's view classes to the data and to the code that opens windows. Five
 * specialisations pair JSON keys with the fields they fill. AddRoom then hands the view types to
 * ComponentTypes and ties UIManager's Create entries to a view type and a function that receives
 * the view. A caller can thus open a window through UIManager without including that window's
 * header.
 */
#include "meta/room/room_views.h"

#include "meta/room/finish/finish_room_emotion.h"
#include "meta/room/finish/room_completed_popup.h"
#include "meta/room/finish/screenshot_flash.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/items/edit_mode_progress_circle.h"
#include "meta/room/items/finish_room_particles.h"
#include "meta/room/items/room_dweller.h"
#include "meta/room/items/room_morning.h"
#include "meta/room/items/room_visual_effect_light.h"
#include "meta/room/map/select_room_window.h"
#include "meta/room/menu/side_menu.h"
#include "meta/room/menu/task_item.h"
#include "meta/room/menu/tasks_window.h"
#include "meta/room/picker/select_room_element_panel.h"
#include "meta/room/picker/ui_iteration_button.h"
#include "meta/room/room_items.h"
#include "meta/room/room_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"

using namespace meta;
using platform::JsonMember;

// Each pair holds a key and a pointer to the field it belongs to. The key is a plain string, so
// renaming a field in C++ leaves the data's key as it was, while changing the string means
// changing the data too.
template <>
constexpr auto platform::JsonMembers<ControllingCameraAspectScript> =
    std::tuple{JsonMember{"sceneWidth", &ControllingCameraAspectScript::sceneWidth},
               JsonMember{"zoomPositions", &ControllingCameraAspectScript::zoomPositions},
               JsonMember{"tutorialFlowPoints", &ControllingCameraAspectScript::tutorialFlowPoints},
               JsonMember{"tutorialFlyTimings", &ControllingCameraAspectScript::tutorialFlyTimings}};

// C++ wants such a specialisation declared before anything instantiates the general template for
// the same type, so these stand ahead of AddRoom.
template <>
constexpr auto platform::JsonMembers<RoomVisualEffect_Light> =
    std::tuple{JsonMember{"sprites", &RoomVisualEffect_Light::sprites},
               JsonMember{"changeTime", &RoomVisualEffect_Light::changeTime},
               JsonMember{"endTime", &RoomVisualEffect_Light::endTime}};

template <>
constexpr auto platform::JsonMembers<RoomMorning> =
    std::tuple{JsonMember{"colors", &RoomMorning::colors}, JsonMember{"nights", &RoomMorning::nights}};

// A field left out of this tuple has no key here, so a new field of the class needs its own entry
// as well.
template <>
constexpr auto platform::JsonMembers<RoomDweller> =
    std::tuple{JsonMember{"person", &RoomDweller::person},       JsonMember{"wakesAt", &RoomDweller::wakesAt},
               JsonMember{"comesWith", &RoomDweller::comesWith}, JsonMember{"comesLast", &RoomDweller::comesLast},
               JsonMember{"afterLine", &RoomDweller::afterLine}, JsonMember{"bed", &RoomDweller::bed},
               JsonMember{"places", &RoomDweller::places}};

template <>
constexpr auto platform::JsonMembers<SelectRoomObject> =
    std::tuple{JsonMember{"nextOwner", &SelectRoomObject::nextOwner}};

// A window needs both halves: its type in the list and its entry tied further down. The eight
// views tied below all stand in the list too.
void meta::AddRoom() {
    platform::ComponentTypes::Add<
        // The room and its objects.
        RoomManager, ControllingCameraAspectScript, RoomItemParams, SpriteDetector, RoomChangeItem, FinishRoomParticles,
        RoomVisualEffect_Light, RoomMorning, RoomDweller, EditModeProgressCircle,
        // Its screen and windows.
        RoomHud, CoinsCounter, LivesCounter, TurnsOfferCounter, UIIterationButton, SelectRoomElementPanel,
        SelectRoomElementVariant, MetaSlider, ScreenshotFlash, FinishRoomEmotion, RoomCompletedPopup, SelectRoomObject,
        SelectRoomWindow, SideMenu, TasksWindow, TaskItem>();
    UIManager::CreateSideMenu.Is<SideMenu>(&SideMenu::Show);
    UIManager::CreateTasksWindow.Is<TasksWindow>(&TasksWindow::ShowAnim);
    UIManager::CreateSelectRoomWindow.Is<SelectRoomWindow>(&SelectRoomWindow::Show);
    UIManager::CreateRoomItemVariantsPanel.Is<SelectRoomElementPanel>(&SelectRoomElementPanel::ShowPanel);
    UIManager::CreateRoomCompletedPopup.Is<RoomCompletedPopup>(&RoomCompletedPopup::Show);
    // The flash takes two arguments from its caller, and both go on to Show unchanged: which kind
    // of flash it is, and the callback.
    UIManager::CreateFlash.Is<ScreenshotFlash>(
        [](ScreenshotFlash& flash, bool isFinish, const OnCancel& onFlashScreen) {
            flash.Show(isFinish, onFlashScreen);
        });
    // Who opens these also shows them.
    UIManager::CreateMetaProgressbar.Is<MetaSlider>([](MetaSlider&) {});
    UIManager::CreateFinishRoomEmotion.Is<FinishRoomEmotion>([](FinishRoomEmotion&) {});
}
