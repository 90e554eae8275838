/*
 * Stands at the root of the room scene: it finds the scene's cameras, canvases and particles by
 * name, holds the RoomParts that do the work, and answers RoomPort for code outside the room.
 * Calls from outside mostly go straight on to a part, such as `levels`, and the room's buttons
 * reach the same parts through the Operation members. State like `isRoomEntered` is kept in the
 * parts, so the port and the parts see one value. Whatever goes through `parts` needs it to be
 * built first.
 */
#pragma once

#include <optional>

#include "meta/ports/room_port.h"
#include "meta/ports/season_port.h"
#include "meta/room/finish/room_screenshots.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/level_road.h"
#include "meta/room/room_parts.h"
#include "views/view.h"

namespace meta {

// The scene "Room": the house between the levels. Each of its subjects is a part of its own; here are its start, what
// follows the welcome window, and what others ask for through RoomPort.
class RoomManager : public views::View, public RoomPort {
public:
    static RoomManager& Instance();  // of the scene that is loaded
    // Dereferences the pointer unchecked, as the inline port methods below do, so it must not be
    // called before the parts are made or after they are gone.
    RoomParts& Parts() const { return *parts; }

    // The boot calls this once: the welcome window, and behind it the room.
    void StartGame() override;
    void OnRoomEntered() override;

    bool IsWelcomeDialogClosed() const override { return isWelcomeDialogClosed; }
    bool IsRoomEntered() const override { return parts->levels.isRoomEntered; }
    // RoomRewards reads this same flag: it decides whether a won booster flies to its button in
    // the level or to the play button.
    void SetRoomEntered(bool isEntered) override { parts->levels.isRoomEntered = isEntered; }
    void SetCanRunLevel(bool canRun) override { parts->levels.canRunLevel = canRun; }
    int CurrentRoomIndex() const override;
    Object& CenterPoint() const override;
    std::string GetGamplayAudioClipName() const override;
    void StartTutorial() override;
    void CheckTutorials() override;
    void ShowIterationButtons() override;
    void HideIterationButtons() override;
    void ConfigureIterationButtons() override;
    void ReturnToPrevRoom(std::function<void()> onFinish) override;
    void CheckRoomZoom() override;
    void ZoomCameraToCenter(double time) override;
    void UnzoomCameraToCenter() override;
    void SetMetaBlurState(bool isBehind) override;
    void OnIterationMaked(int iterationId) override { parts->levels.OnIterationMaked(iterationId); }
    int GetTutorialStepId() const override;
    void OnFirstRoomSkipped() override;
    bool IsCommentAwaited() const override;
    bool IsCloseButtonHiddenNext() const override;
    void PlayMainLevel(bool runLevel) override { parts->levels.PlayMainLevel(runLevel); }
    void ShowAfterLevel() override { parts->levels.ShowAfterLevel(); }
    void OnRoomEnterFromMatch3() override { parts->levels.OnRoomEnterFromMatch3(); }
    void FBLog(const std::string& call, int param) override;

protected:
    void Made() override;
    void Started() override;
    void Update() override;
    void LateUpdate() override;
    void Destroyed() override;

private:
    using Callback = std::function<void()>;
    RoomHud& Hud() const { return parts->scene.hud; }
    // Static, because the Operation members below call it while the manager is still being
    // constructed.
    static Callback UnlessChoosing(Callback open);
    void MakeParts();
    platform::Routine Begin();
    platform::Routine Enter();
    void OnPause(bool isPaused);

    views::Part<ControllingCameraAspectScript> cam{*this, "Room Camera"};
    views::Part<> items{*this, "Items"};
    views::Part<> effects{*this, "Effects"};
    views::Part<> backgrounds{*this, "Backgrounds"};
    views::Part<stage::Particles> rockets{*this, "Rockets"};
    views::Part<stage::Particles> completeParticles{*this, "Complete"};
    views::Part<stage::Particles> blinkParticles{*this, "Complete Blink"};

    // What the buttons around the room call.
    using Operation = views::Operation;
    // `parts` is declared further down and is still empty when these members are initialised. The
    // lambdas therefore capture `this` and look `parts` up at the click, not before.
    Operation play{*this, "PlayMainLevel", [this](bool runLevel) { parts->levels.PlayMainLevel(runLevel); }};
    Operation screenshot{*this, "CaptureRoomScreenshot", [this] { parts->screenshots.CaptureRoomScreenshot(); }};
    Operation sideMenu{*this, "ShowSideMenu", UnlessChoosing([this] { Hud().ShowSideMenu(); })};
    Operation lives{*this, "OnLivesClicked", [this] { Hud().OnLivesClicked(); }};
    Operation gems{*this, "OnGemsClicked", [this] { Hud().OnGemsClicked(); }};
    Operation instagram{*this, "OnInstagramClicked", UnlessChoosing([this] { Hud().OnInstagramClicked(); })};
    Operation settings{*this, "OnSettingsClick", RoomHud::OnSettingsClick};
    // The season is also asked for at the click, so it is the one current then.
    Operation exitEvent{*this, "ExitFromEvent", UnlessChoosing([] { SeasonPort::Current().ExitFromEvent(false); })};
    // Held by pointer, so an Operation keeps its address when the vector grows.
    std::vector<std::unique_ptr<Operation>> places;  // those of the buttons that come and go

    // Declared after the scene's parts and the operations, so it is destroyed before them. What it
    // owns may hold references into the scene, so keep this order.
    std::unique_ptr<RoomParts> parts;
    platform::Ref<Object> screen, windows, flights;  // the canvases over the room
    bool isWelcomeDialogClosed = false;
    // Declared last and so destroyed first, while `parts` still stands.
    platform::Subscription onPaused, onResumed;
};

}  // namespace meta
