#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

// A word for its kind makes a name of content known before main, so that the check of the content finds it when it
// leads nowhere:
//     Sounds::Play("button-press"_sound);
//     Sounds::Play(Numbered("bounce_{1..3}"_sound, step));
struct AskedName {
    enum class Kind { Template, Picture, Sound, Clips, Sheet, Movement, Particles, Text, Object, Action };
    Kind kind;
    std::string_view name;

    static std::vector<AskedName>& All();
    static bool Note(Kind kind, std::string_view name);  // always true, to initialise a static member before main

    // What is wrong with it, while somebody looks names up, as the check of the content does; nothing at other times.
    std::string Fault() const { return lookUp ? lookUp(*this) : std::string(); }
    static inline std::string (*lookUp)(const AskedName&) = nullptr;
};

std::string Numbered(std::string_view range, int number);     // "bounce_{1..3}" and 2 make "bounce_2", 4 "bounce_3"
std::vector<std::string> AllNumbered(std::string_view name);  // itself when it has no range

// ---- The words for the kinds, and how they are made.

template <std::size_t Size>
struct WrittenName {
    consteval WrittenName(const char (&text)[Size]) { std::copy_n(text, Size, letters); }
    char letters[Size];
};

template <AskedName::Kind Kind, WrittenName Name>
class NotedName {
    static inline const bool isNoted = AskedName::Note(Kind, Name.letters);

public:
    static constexpr const char* Say() {
        static_cast<void>(&isNoted);  // a template's static member is made only when it is used
        return Name.letters;
    }
};

}  // namespace platform

template <platform::WrittenName Name>
constexpr const char* operator""_template() {
    return platform::NotedName<platform::AskedName::Kind::Template, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_picture() {
    return platform::NotedName<platform::AskedName::Kind::Picture, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_sound() {
    return platform::NotedName<platform::AskedName::Kind::Sound, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_clips() {
    return platform::NotedName<platform::AskedName::Kind::Clips, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_sheet() {
    return platform::NotedName<platform::AskedName::Kind::Sheet, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_movement() {  // of a clip in any set of clips or any sheet
    return platform::NotedName<platform::AskedName::Kind::Movement, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_particles() {
    return platform::NotedName<platform::AskedName::Kind::Particles, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_text() {
    return platform::NotedName<platform::AskedName::Kind::Text, Name>::Say();
}
template <platform::WrittenName Name>
constexpr const char* operator""_action() {  // something that happens, for which content may wait
    return platform::NotedName<platform::AskedName::Kind::Action, Name>::Say();
}
