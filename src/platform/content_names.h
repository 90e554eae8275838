#pragma once

#include <string>
#include <utility>

#include "platform/asked_names.h"

namespace platform {

// The name of something in the content, as a member of a record or a component. It is a text that knows what kind of
// thing it names, so that the check of the content finds those that lead nowhere.
template <AskedName::Kind Kind>
class ContentName : public std::string {
public:
    using std::string::string;
    ContentName(std::string name = {}) : std::string(std::move(name)) {}

    std::string Fault() const { return AskedName{Kind, *this}.Fault(); }
};

using TemplateName = ContentName<AskedName::Kind::Template>;
using PictureName = ContentName<AskedName::Kind::Picture>;
using SoundName = ContentName<AskedName::Kind::Sound>;
using ClipsName = ContentName<AskedName::Kind::Clips>;
using TextKey = ContentName<AskedName::Kind::Text>;
using ActionName = ContentName<AskedName::Kind::Action>;
using ObjectName = ContentName<AskedName::Kind::Object>;  // of an object in any template

}  // namespace platform
