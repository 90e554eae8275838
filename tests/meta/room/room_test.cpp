/*
 * Sets up a game without a window for one test at a time and gives the tests hands and eyes: Press
 * clicks where an object lies, Settle runs frames, and Find, TextOf and LookOf read the stage. The
 * constructor brings up files, screen, settings, database and profile in that order; Open then
 * loads the room, and Enter must follow it. Actions and logged errors are collected from the
 * constructor on, for tests to look at.
 */
#include "room_test.h"

#include <cstdlib>

#include "game/databases/db_manager.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "meta/economy/economy.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_views.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/windows.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/scenes.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "platform/stage/text_view.h"
#include "views/content.h"

namespace meta {

using platform::FrameLoop;
using platform::Object;

RoomTest::RoomTest() {
    // Comes first, so that the database and profile set up below use the test's own folder.
    platform::Files::SetDataFolder(folder);
    WindowQueueManager::Instance().ClearAllQueue();
    WindowQueueManager::Instance().ClearCurrentPopup();
    stage::Screen::Open({.hasWindow = false});
    // A static is initialised once per process, so windows, room, economy and content are
    // registered by the first test and shared by the later ones.
    static const bool isLoaded = (AddWindows(), AddRoom(), AddEconomy(), views::LoadContent(), true);
    static_cast<void>(isLoaded);
    outside.emplace();
    game::LaunchSettings launch;
    launch.appType = game::GameSettings::ApplicationType::Game;
    Object::Make("Settings").Add<game::GameSettings>(launch, game::AppSettings(), game::InstallationSettings());
    game::DBManager::Instance().SetupDB();
    store.emplace(host);
    UserData::Config();
    tick.emplace();
    onAction = ActionBus::Happened.Subscribe(
        [this](std::string_view name, const ActionBus::Ids&) { actions.emplace_back(name); });
    onLog = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Error) errors.push_back(line.text);
    });
}

RoomTest::~RoomTest() {
    // Stops the frame loop before the things its frames may use go away, then takes down the rest
    // against the order in which it was built.
    FrameLoop::Reset();
    tick.reset();
    store.reset();
    stage::Screen::Close();
}

void RoomTest::Open(int coins) {
    // Coins are added before the scene loads, so the room already finds them. With zero the purse
    // stays as it is.
    if (coins > 0) UserData::AddCoins(coins, game::TAnalyticsResourceFlowPlace::None);
    platform::Scenes::LoadBeside("Room");
    // A frame of no length lets the scene start up before its parts are asked for.
    FrameLoop::RunFrame(0);
    Parts().building.SetupRoom({}, false);
    Settle(0.5);
}

void RoomTest::Enter() {
    RoomManager& room = RoomManager::Instance();
    room.ConfigureIterationButtons();
    room.ShowIterationButtons();
    room.CheckRoomZoom();
    // The flag is set before OnRoomEntered, which handles the entry and may open the first popup.
    room.SetRoomEntered(true);
    room.OnRoomEntered();
    Settle();
}

void RoomTest::Settle(double seconds) { FrameLoop::RunFor(seconds); }

namespace {

// Searches depth first and returns the first match. An inactive object is skipped with everything
// below it, so what can't be seen isn't found, and of two objects with the same name the earlier
// one wins.
Object* FindBelow(const std::vector<Object*>& objects, std::string_view name) {
    for (Object* object : objects) {
        if (object->IsDestroyed() || !object->IsActiveSelf()) continue;
        if (object->Name() == name) return object;
        if (Object* found = FindBelow(object->Children(), name)) return found;
    }
    return nullptr;
}

}  // namespace

Object* RoomTest::Find(std::string_view name) { return FindBelow(Object::Roots(), name); }

void RoomTest::Press(std::string_view name) {
    const Object* target = Find(name);
    // A missing object fails the test but only leaves Press; the test itself runs on.
    ASSERT_TRUE(target) << name;
    // The click goes to a place, not to the object, so whatever lies on top there can take it.
    stage::Pointer::FeedClick(target->WorldPosition());
    Settle(0.1);
}

std::string RoomTest::TextOf(std::string_view name) {
    const Object* object = Find(name);
    const auto* text = object ? object->FindBelow<stage::TextView>() : nullptr;
    // An object that is missing and one without text both give an empty string.
    return text ? text->Text() : "";
}

std::string RoomTest::LookOf(Slot slot) const {
    const RoomItemParams* item = Parts().items.GetItemParamsByType(slot);
    // Empty when the slot has no item, the item isn't active or it has no sprite, so comparing two
    // looks needs no check for null.
    if (!item || !item->GetObject().IsActive()) return "";
    const stage::Sprite* sprite = item->itemSpriteRenderer->GetSprite();
    return sprite ? sprite->name : "";
}

void RoomTest::Picture(const std::string& name) {
    // Without the variable nothing is drawn or saved, and the tests check the same things as with
    // it.
    if (const char* folder = std::getenv("ROOM_PICTURES"))
        stage::Screen::TakePicture().Save(std::string(folder) + "/" + name + ".png");
}

}  // namespace meta
