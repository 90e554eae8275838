#pragma once

#include "meta/windows/entrance/loading_screen.h"
#include "meta/windows/entrance/welcome_dialog.h"
#include "meta/windows/hints/tutorial_aids.h"
#include "meta/windows/narrative_lines.h"
#include "meta/windows/room_messages.h"
#include "meta/windows/ui_layers.h"
#include "meta/windows/window_table.h"
#include "platform/component.h"

namespace meta {

// Opens the windows of the game and remembers those that others must reach later. What there is stands in the table of
// windows; here is what takes more than a line.
class UIManager : public platform::Component,
                  public UILayers,
                  public WindowTable,
                  public TutorialAids,
                  public NarrativeLines,
                  public RoomMessages {
public:
    static UIManager& Instance();  // the one made last; without one it makes itself
    static platform::Pool& UIPool() { return platform::Pool::Named("UIPool"); }  // windows go back to it by themselves

    // The curtain behind which the scene changes, the same one until HideLoadingScreen():
    //     UIManager::Instance().CreateLoadingScreen().Show([this] { ChangeRoom(); });
    LoadingScreen& CreateLoadingScreen();
    double HideLoadingScreen(Callback onWindowHided = {});  // answers how long it takes; 0 without a curtain
    bool IsCurtainClosed() const { return static_cast<bool>(curLoadingScreen); }  // or closing
    void ShowLoadingScreenLastSibling();

    WelcomeDialog& CreateWelcomeWindow();
    WelcomeDialog& CreateDownloadHandlerWindow();  // such a window, over the loader if that is still there

    // A window, the menu, or the looks of a thing. What comes by itself and late waits until it is closed.
    bool HasPlayerOpenedAny();
    Object* preBoosterPopup() const { return CreatePreBoosterPopup.Current(); }  // holds the queue back
    void ClearPreBoosterPopup() { CreatePreBoosterPopup.Forget(); }
    void HideDialogWindow() { CreateChatPopup.Hide(); }
    void HideInstagramChat() { CreateInstagramWindow.Hide(); }
    void HideInstagramMain() { CreateInstagramMainWindow.Hide(); }
    void HideTapToSkipPopup() { CreateTapToSkipPopup.Hide(); }
    void HideSettingsPopup();
    void HideLevelWindows();  // makes way for a result or a new level

    // The circle that fills while the player holds an object of the room to change it. While one is seen, this only
    // takes it away.
    Spawned<> CreateEditProgressCircle(Object& detector, Callback stopHold);
    void RemoveEditProgressCircle();
    bool IsCurrentSpriteDetector(const Object& detector) const { return curDetector.Get() == &detector; }
    double editCircleOffset = 50;  // above the finger

    void ZoomCameraToCenter(double time);
    void UnzoomCameraToCenter();

protected:
    void Created() override;
    void Update() override;

private:
    Spawned<LoadingScreen> curLoadingScreen;
    Spawned<> curEditCircle;
    Ref<Object> curDetector;
    Callback stopHoldOfDetector;
};

}  // namespace meta
