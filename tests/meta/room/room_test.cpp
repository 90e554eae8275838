#include "room_test.h"

#include <cstdlib>

#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "meta/room/room_building.h"
#include "meta/room/room_views.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/scenes.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "views/content.h"

namespace meta {

using platform::FrameLoop;
using platform::Object;

RoomTest::RoomTest() {
    platform::Files::SetDataFolder(folder);
    stage::Screen::Open({.hasWindow = false});
    AddRoom();
    views::LoadContent();
    outside.emplace();
    game::LaunchSettings launch;
    launch.appType = game::GameSettings::ApplicationType::Game;
    Object::Make("Settings").Add<game::GameSettings>(launch, game::AppSettings(), game::InstallationSettings());
    game::DBManager::Instance().SetupDB();
    store.emplace(host);
    game::UserData::Config();
    tick.emplace();
    onAction = ActionBus::Happened.Subscribe(
        [this](std::string_view name, const ActionBus::Ids&) { actions.emplace_back(name); });
    onLog = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Error) errors.push_back(line.text);
    });
}

RoomTest::~RoomTest() {
    FrameLoop::Reset();
    tick.reset();
    store.reset();
    stage::Screen::Close();
}

void RoomTest::Open() {
    platform::Scenes::LoadBeside("Room");
    FrameLoop::RunFrame(0);
    RoomManager::Instance().Parts().tutorials.Config();
    RoomManager::Instance().Parts().building.SetupRoom({}, false);
    Settle(0.5);
}

void RoomTest::Enter() {
    RoomManager& room = RoomManager::Instance();
    room.ConfigureIterationButtons();
    room.ShowIterationButtons();
    room.CheckRoomZoom();
    room.StartTutorial();
    ActionBus::OnAction("welcomeDialogClosed");
    room.SetRoomEntered(true);
    room.OnRoomEntered();
    Settle();
}

void RoomTest::Settle(double seconds) { FrameLoop::RunFor(seconds); }

void RoomTest::Choose(game::RoomObjectType slot, int look) {
    game::UserData::SetRoomSelectedObject(game::UserData::CurrentRoomIndex(), slot, look);
}

namespace {

Object* FindBelow(const std::vector<Object*>& objects, std::string_view name) {
    for (Object* object : objects) {
        if (object->IsDestroyed() || !object->IsActiveSelf()) continue;
        if (object->Name() == name) return object;
        if (Object* found = FindBelow(object->Children(), name)) return found;
    }
    return nullptr;
}

}  // namespace

Object* RoomTest::Find(std::string_view name) const { return FindBelow(Object::Roots(), name); }

bool RoomTest::IsSeen(std::string_view name) const { return Find(name) != nullptr; }

void RoomTest::Press(std::string_view name) {
    Object* target = Find(name);
    ASSERT_TRUE(target) << name;
    stage::Pointer::FeedClick(target->WorldPosition());
    Settle(0.1);
}

void RoomTest::Picture(const std::string& name) {
    if (const char* folder = std::getenv("ROOM_PICTURES"))
        stage::Screen::TakePicture().Save(std::string(folder) + "/" + name + ".png");
}

}  // namespace meta
