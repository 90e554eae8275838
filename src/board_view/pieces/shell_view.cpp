/*
 * Animates a shell by playing one clip per layer, with the clip name built from the layer and the
 * state. Five layers move together through Play, while the two blobs run their own clip and are
 * shown just in the idle state. Breathing scales the common container, and the size for the
 * remaining lives sits on a separate object, so the two don't overwrite each other. Selection and
 * the closing side bounce wait for the body's clip, which stands for all layers.
 */
#include "board_view/pieces/shell_view.h"

#include "board_view/pieces/sheet_clips.h"
#include "platform/random.h"

namespace board_view {
namespace {

// Length of the blobs' round in frames. It bounds the random start and gives the half round
// between the blobs, so it has to match the clip.
constexpr int BlobFrames = 40;
constexpr Color CoreDarkColor{0.5F, 0.5F, 0.5F, 1};

// The layer "core" with the ending "_idle" gives "shell_core_idle".
std::string ClipOf(const char* layer, const std::string& ending) { return std::string("shell_") + layer + ending; }

}  // namespace

std::array<M3ShellView::Layer, 5> M3ShellView::Layers() const {
    return {{{"body", &*body, &*bodyAnim},
             {"core", &*core, &*coreAnim},
             {"glimpse", &*glimpse, &*glimpseAnim},
             {"reflex", &*reflex, &*reflexAnim},
             {"shadow", &*shadow, &*shadowAnim}}};
}

std::array<SpriteView*, 7> M3ShellView::AllSprites() const {
    return {&*body, &*core, &*blob1, &*blob2, &*glimpse, &*reflex, &*shadow};
}

void M3ShellView::GenerateScales() {
    M3BaseView::GenerateScales();
    // Set after the base has filled in its scales, which would otherwise replace these.
    scales.idleTop = {1.08, 0.95};
    scales.idleBot = {1, 1};
    scales.idleMaxTime = 0.9;
}

void M3ShellView::PreshowConfig() {
    M3BaseView::PreshowConfig();
    for (SpriteView* sprite : AllSprites()) sprite->SetColor({});
}

void M3ShellView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    // Takes seven consecutive orders, from order for the body to order + 6 for the shadow layer.
    for (SpriteView* sprite : AllSprites()) sprite->SetOrder(order++);
}

void M3ShellView::UpdateLives(int lives) {
    M3BaseView::UpdateLives(lives);
    // One life gives 0.7 and two give 0.85; any other count, zero included, gives full size.
    liveScaler->SetScale(lives == 1 ? 0.7 : lives == 2 ? 0.85 : 1);
}

void M3ShellView::ShowBlobs(bool shown) {
    for (SpriteView* blob : {&*blob1, &*blob2}) blob->GetObject().SetActive(shown);
    if (shown) return;
    blob1Anim->Stop();
    blob2Anim->Stop();
}

void M3ShellView::Play(const std::string& ending, int frame) {
    for (const Layer& layer : Layers()) {
        // AnimateDestroy switches the sprites off, so each layer has to be switched on again
        // before its clip starts.
        layer.sprite->GetObject().SetActive(true);
        layer.animator->PlayFrom(ClipOf(layer.name, ending), frame);
    }
}

void M3ShellView::AnimateIdle(bool fromStart) {
    constexpr const char* BlobClip = "shell_body_blob_idle";
    M3BaseView::AnimateIdle(fromStart);
    Play("_idle");
    ShowBlobs(true);
    const int frame = platform::Random::ForLooks().Below(BlobFrames);
    blob1Anim->PlayFrom(BlobClip, frame);
    // The modulo keeps the second blob within the round: if the first starts at frame 30, the
    // second starts at (30 + 20) % 40 = 10.
    blob2Anim->PlayFrom(BlobClip, (frame + BlobFrames / 2) % BlobFrames);
    // Turns the blob's start frame into seconds so that the breath starts at the matching point.
    // At 20 frames a second, frame 20 means one second in. Without a clip there is no rate to
    // divide by, so the breath starts at 0.
    Breathe(blob1Anim->CurrentClip() ? frame / blob1Anim->CurrentClip()->framesPerSecond : 0);
}

void M3ShellView::Breathe(double since) {
    Object& moved = ScaleContainer();
    moved.SetScale(1);
    platform::Sequence breath;
    breath.Append(platform::ScaleTo(moved, scales.idleTop).Over(scales.idleMaxTime));
    breath.Append(platform::ScaleTo(moved, scales.idleBot).Over(scales.idleMaxTime));
    breath.Loop(platform::Endless);
    ReplaceScaleSequence(breath);
    // One breath lasts 0.9 + 0.9 = 1.8 seconds. The jump comes after the sequence has been handed
    // over as the current one.
    breath.GoTo(since);
}

void M3ShellView::ChangeSelection(bool selected) {
    M3BaseView::ChangeSelection(selected);
    // Must be read before Play, which replaces the clip on bodyAnim. The opposite clip may still
    // be running when the selection flips, and the frame found here is given to both the new clip
    // and the wait, so they end together.
    const int start = MirroredFrame(*bodyAnim, ClipOf("body", selected ? "_deselecting" : "_selecting"));
    Play(selected ? "_selecting" : "_deselecting", start);
    ShowBlobs(false);
    WaitForClipEnd(*bodyAnim, selected ? ViewState::IdleToSelect : ViewState::SelectToIdle, start);
}

void M3ShellView::AnimateSelected() {
    M3BaseView::AnimateSelected();
    Play("_selected");
    ShowBlobs(false);
}

void M3ShellView::AnimateFall() {
    M3BaseView::AnimateFall();
    Play("_fall");
    ShowBlobs(false);
}

void M3ShellView::AnimateSideBounce(bool left, bool end, bool big) {
    M3BaseView::AnimateSideBounce(left, end, big);
    Play("_skew" + SkewEnding(left, end, big));
    ShowBlobs(false);
    if (end) WaitForClipEnd(*bodyAnim, left ? ViewState::SlideLeft : ViewState::SlideRight);
}

void M3ShellView::AnimateDestroy(double duration) {
    M3BaseView::AnimateDestroy(duration);
    // The shell vanishes at once, but the Destroy state still lasts the full duration.
    for (SpriteView* sprite : AllSprites()) sprite->GetObject().SetActive(false);
    WaitForStateDelay(ViewState::Destroy, duration);
}

void M3ShellView::AnimateDarklight(Color color, double duration) {
    // A default colour means going back to normal, so the core takes it as well. For any other
    // colour the core gets its own fixed dark tone instead.
    const Color ofCore = color == Color() ? Color() : CoreDarkColor;
    for (SpriteView* sprite : AllSprites()) AddTintTween(*sprite, duration, sprite == &*core ? ofCore : color);
}

void M3ShellView::OnDespawned() {
    M3BaseView::OnDespawned();
    SetDizzyActive(false);
}

void M3ShellView::SetDizzyActive(bool active) {
    Object& stars = dizzyAnim->GetObject();
    // Asking for the present state changes nothing, so repeated calls don't restart the stars.
    if (stars.IsActiveSelf() == active) return;
    stars.SetActive(active);
    if (active)
        PlayFromAnywhere(*dizzyAnim, "dizzy");
    else
        dizzyAnim->Stop();
}

}  // namespace board_view
