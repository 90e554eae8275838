#include "meta/start/game_process.h"

#include "game/boot/deeplinks_handler.h"
#include "game/boot/web_controller.h"
#include "game/profile/attribution.h"
#include "game/registry/data_manager.h"
#include "game/registry/localization.h"
#include "game/settings/game_settings.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/economy.h"
#include "meta/level/before/pre_booster_window.h"
#include "meta/level/boosters/level_boosters.h"
#include "meta/level/level_views.h"
#include "meta/level/lives/not_enought_lives_popup.h"
#include "meta/room/room_views.h"
#include "meta/start/client_installer.h"
#include "meta/start/startup_manager.h"
#include "meta/story/story.h"
#include "meta/story/story_views.h"
#include "meta/windows/notices/development_logger.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/windows.h"
#include "platform/frame_loop.h"
#include "platform/scenes.h"
#include "platform/templates.h"
#include "views/text_files.h"

namespace meta {
namespace {

using platform::Object;

// The settings and what is known of the install stay when the scene is loaded again; everything else is made anew.
void MakeStartupScene(Object& scene, const game::StartSettings& settings, framework::GameSettings& forFramework) {
    Object::Make("GameSettings", &scene).Add<game::GameSettings>(settings.launch, settings.app, settings.installation);
    Object::Make("DeeplinksHandler", &scene).Add<game::DeeplinksHandler>();
    scene.Add<game::WebController>();
    scene.Add<game::DataManager>();
    scene.Add<game::VQPurchase>();
    scene.Add<UIManager>();
    scene.Add<Economy>();
    scene.Add<Story>();
    scene.Add<StartupManager>();
    scene.Add<ClientInstaller>(forFramework);
}

}  // namespace

void GameProcess::AddViews() {
    AddWindows();
    AddPreBoosterWindow();
    AddBoosters();
    AddLivesPopup();
    AddRoom();
    AddStory();
    AddLevel();
    AddEconomy();
    ClientInstaller::AddViews();
}

void GameProcess::Start() {
    views::TextFiles::Speak(game::Localization::OfDevice());  // until the texts of the database are open
    platform::Templates::Add("StartupScene",
                             [this](Object& scene) { MakeStartupScene(scene, settings, frameworkSettings); });
    platform::Scenes::Load("StartupScene");
}

// These values belong to no object, so the next game in the same program, as in tests, would begin with them.
GameProcess::~GameProcess() {
    platform::FrameLoop::Reset();
    game::GameSettings::ServerToken.clear();
    game::GameSettings::addTime = 0;
    game::GameSettings::NoodToRepairDialogs = false;
    game::UserData::DidConversionDataReaded = false;
    DevelopmentLogger::HasToldOfNoSpace = false;
}

}  // namespace meta
