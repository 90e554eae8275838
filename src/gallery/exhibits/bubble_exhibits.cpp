/*
 * Stages chat rows, answer panels, portraits and story passages as list entries, each with a
 * function that opens it and one that closes it. The chat entries build on one another: EveryRow
 * hangs the wall and fills it, and the answers or the closing message then go to a panel found
 * below that same wall. What Hang makes is kept in one shared reference that Remove destroys, so
 * one exhibit has to be closed before the next is hung. Passages go through OpenPassage and bring
 * their own closer.
 */
#include "gallery/exhibits/bubble_exhibits.h"

#include <algorithm>
#include <utility>

#include "gallery/exhibits/story_exhibits.h"
#include "game/registry/data_manager.h"
#include "meta/story/bubbles/dialog_message_variants_panel.h"
#include "meta/story/bubbles/scroller_controller.h"
#include "meta/story/story_end.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/templates.h"

namespace gallery {
namespace {

using game::DBVariantMessage;
using Look = game::MainAuthorEmotionsVariants;
using meta::ScrollerData;
using meta::UIManager;
using MessageType = ScrollerData::MessageType;
using platform::Object;

// Holds the one object hung at present. Hang overwrites it without destroying what was there, so
// Remove has to run in between.
platform::Ref<Object> wall;

Object& Hang(const char* view) {
    wall = platform::Templates::Make(view, &UIManager::Instance().WindowsParent());
    return *wall;
}

void Remove() {
    if (wall) wall->Destroy();
}

// In both languages, as the game's own texts.
std::string Say(const char* en, const char* ru) {
    // The language is read at each call, so rows and answers follow the setting at the time an
    // exhibit opens, not when the list was built.
    return game::DataManager::Instance().localizationLanguage == "ru" ? ru : en;
}

ScrollerData Row(MessageType type, std::string text, std::string author = "", const char* picture = nullptr) {
    ScrollerData row{.messageType = type, .messageText = std::move(text), .authorSprite = std::move(author)};
    // The message has to be created in place first, as ownMessage is one of its fields; it is true
    // just for the two "my" types.
    row._DBMessage.emplace().ownMessage = type == MessageType::myMessage || type == MessageType::myMediaMessage;
    if (picture) row.mediaSprite = stage::Sprites::Find(picture);
    return row;
}

void EveryRow() {
    auto& chat = *Hang("Chat Wall"_template).FindBelow<meta::ScrollerController>();
    const ScrollerData rows[]{
        Row(MessageType::systemMessage, Say("New messages", "Новые сообщения")),
        Row(MessageType::otherMessage, Say("Happy New Year!", "С Новым годом!"), "gustav_neutral"),
        Row(MessageType::otherMessage, Say("The bun went in at New Year. Nearly done. I'd say another five minutes.",
                                           "Булка в духовке с Нового года. Почти готова. Ещё минут пять.")),
        Row(MessageType::myMessage, Say("It's June.", "Сейчас июнь.")),
        Row(MessageType::otherMediaMessage, "", "gustav_neutral", "garden"),
        Row(MessageType::myMediaMessage, "", "", "bramble_pillow_surprise"),
        Row(MessageType::myMessage, Say("I'm up. My legs will follow.", "Я встала. Ноги подойдут позже.")),
        Row(MessageType::otherMessage, "...", "gustav_neutral")};
    for (const ScrollerData& row : rows) chat.AddNewRow(row, true);
    // Jumps once, after the last row is in, so that the end it goes to is the end of the whole
    // chat.
    chat.JumpToEnd();
}

// Without a price given, crystalPrice is -1 and not 0; of the three answers below, just "Have
// mine." sets one, 10.
DBVariantMessage Answer(const char* en, const char* ru, int price = -1) {
    DBVariantMessage answer;
    answer.localizedKey = Say(en, ru);  // a key without a text stands for itself
    answer.crystalPrice = price;
    return answer;
}

void Answers(std::vector<DBVariantMessage> all) {
    EveryRow();
    // The panel is looked up below the wall that EveryRow has just hung, so the rows have to come
    // first.
    wall->FindBelow<meta::DialogMessageVariantsPanel>()->ShowVariants(std::move(all), {}, false, false, {});
}

void ThreeAnswers() {
    DBVariantMessage picture = Answer("", "");
    picture.mediaId = 0;
    Answers({Answer("Who was it?", "Кто это был?"), Answer("Have mine.", "Возьми мою.", 10), picture});
}

void OneLongAnswer() {
    Answers({Answer("I'm getting out in five minutes. I said so in April.",
                    "Выхожу через пять минут. Я ещё в апреле сказала.")});
}

void ChatIsOver() {
    EveryRow();
    wall->FindBelow<meta::DialogMessageVariantsPanel>()->ShowBottomMessage("dialog_end_btn", false, false);
}

// All moods of somebody in the story.
WindowExhibit Moods(std::string name, const char* author, Look look = {}) {
    // The author is captured as a plain pointer, which has to outlive the list; string literals
    // do.
    const auto open = [author, look] {
        Object& all = *Hang("Portrait Wall"_template).Child("All");
        const auto* who = game::DataManager::Instance().GetDialogAuthorByName(author);
        // The look is tried first, and an author without that variant shows the plain emotions.
        // The author's name itself has to be known, as the result is used without a check.
        const auto* moods = who->variants.Find(look);
        const game::DialogAuthorEmotions& shown = moods ? *moods : who->emotions;
        // The layout has to run before the wall is measured, or its size wouldn't be known yet.
        views::LayOut();
        // The portraits share the wall's width, up to 480 each: a wall of 1800 gives five moods
        // 360 each, while three would get 600 and are held at 480.
        const double width = std::min(wall->Find<views::Rect>()->Size().x / static_cast<double>(shown.size()), 480.0);
        for (const auto& [mood, picture] : shown) {
            auto& portrait = platform::Templates::Make<stage::SpriteView>("Portrait"_template, &all);
            portrait.SetSprite(picture);
            portrait.GetObject().Find<views::Rect>()->size.x = width;
        }
    };
    return {std::move(name), open, Remove};
}

// The passage of the story that has this message, from there on.
WindowExhibit Talk(std::string name, int message) {
    return {std::move(name), [message] { OpenPassage(message); },
            [] {
                UIManager::Instance().HideNarrativeMessage();
                // There may be no dialog by now, for instance when the passage has ended by
                // itself, so it goes back to the pool just when there is one.
                if (Object* talk = UIManager::CreateMetaDialog.Current()) UIManager::UIPool().Despawn(*talk);
                meta::PutRoomBehind(false);
            }};
}

void SentPicture() { UIManager::CreateDialogMediaViewer(stage::Sprites::Find("media_1"_picture)); }

}  // namespace

std::vector<WindowExhibit> BubbleExhibits() {
    return {{"Chat rows", EveryRow, Remove},
            {"Answers", ThreeAnswers, Remove},
            {"Long answer", OneLongAnswer, Remove},
            {"Chat is over", ChatIsOver, Remove},
            {"Sent picture", SentPicture, [] { UIManager::CreateDialogMediaViewer.Hide(); }},
            Talk("Narrator", 1),
            Talk("Talk", 4),
            Talk("Talk, answers", 5),
            Moods("Bramble, pillow", "Me", Look::TypeA),
            Moods("Bramble, topknot", "Me", Look::TypeB),
            Moods("Bramble, firework", "Me", Look::TypeC),
            Moods("Gustav", "Gustav"),
            Moods("Clementine", "Clementine"),
            Moods("Presto", "Presto"),
            Moods("Downstairs", "Downstairs"),
            Moods("Ada", "Ada")};
}

}  // namespace gallery
