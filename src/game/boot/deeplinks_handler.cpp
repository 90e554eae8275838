/*
 * Turns what the attribution service tells of an install into ConversionData and keeps the latest.
 * Facts come either as names and values from the Installed event or as JSON through
 * didReceiveConversionData, and both go through Read. A number or time that can't be read becomes
 * -1, which is the value SaysNothing looks for. Links that open the game are only logged.
 */
#include "game/boot/deeplinks_handler.h"

#include <charconv>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <string_view>

#include "platform/json_value.h"
#include "platform/log.h"
#include "platform/object.h"

namespace game {
namespace {

using Facts = services::Attribution::Facts;
using services::Attribution;

platform::Ref<DeeplinksHandler> shared;

// The whole text has to be a number: "12" gives 12, while "12a", " 12" and an empty text give -1.
// So does a number too large for the type, and so do "inf" and "nan", which from_chars would
// accept for a float.
template <typename Number>
Number ReadNumber(const std::string& text) {
    Number number = -1;
    const char* end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    return read.ec == std::errc() && read.ptr == end && std::isfinite(static_cast<double>(number)) ? number : -1;
}

// "2021-03-07 12:00:00", with or without a fraction.
std::int64_t ReadTime(const std::string& text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    // Three fields are enough, so a date alone is read as midnight. The part with the star takes
    // one space or T and is not counted.
    if (std::sscanf(text.c_str(), "%4d-%2d-%2d%*1[ T]%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second) < 3)
        return -1;
    const std::chrono::year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day)));
    // Refuses days the calendar doesn't have, such as 2021-02-30.
    if (!date.ok()) return -1;
    const auto time = std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                      std::chrono::seconds(second);
    // Seconds since 1970, with the text taken as UTC: "2021-03-07 12:00:00" gives 1615118400.
    return time.time_since_epoch().count();
}

ConversionData Read(const Facts& facts) {
    return {.campaignName = facts.Get("campaign"),
            .mediaSource = facts.Get("media_source"),
            .campaignId = ReadNumber<int>(facts.Get("campaign_id")),
            .installTime = ReadTime(facts.Get("install_time")),
            .clickTime = ReadTime(facts.Get("click_time")),
            .costCentUSD = ReadNumber<float>(facts.Get("cost_cents_USD")),
            .conversionType = facts.Get("retargeting_conversion_type")};
}

bool SaysNothing(const ConversionData& data) {
    return data.costCentUSD == -1 && data.installTime == -1 && data.clickTime == -1 && data.campaignId == -1 &&
           data.mediaSource.empty() && data.conversionType.empty();
}

std::string InOneLine(const Facts& facts) {
    std::string line;
    for (const auto& [name, value] : facts) line += (line.empty() ? "" : ", ") + name + ": " + value;
    return line;
}

Facts ReadFacts(const std::string& json) {
    Facts facts;
    const platform::JsonDocument document(json);
    const platform::JsonValue root = document.Root();
    for (std::size_t i = 0; i < root.MemberCount(); ++i) {
        const platform::JsonValue member = root.MemberAt(i);
        const std::string written = member.Written();
        if (member.IsNull()) continue;
        // A string starts with a quote and gives its text. Anything else is kept as written, so
        // the number 17 becomes "17" and can go through ReadNumber later.
        facts.Ensure(std::string(member.Key())) = written.starts_with('"') ? member.Text() : written;
    }
    return facts;
}

}  // namespace

DeeplinksHandler* DeeplinksHandler::Instance() { return shared.Get(); }

void DeeplinksHandler::Created() {
    if (shared) return;
    shared = *this;
    GetObject().StayAcrossScenes();
    onInstalled = Attribution::Here().Installed.Subscribe([this](const Facts& facts) { OnConversionData(facts); });
    onOpened = Attribution::Here().Opened.Subscribe(
        [](const Facts& facts) { platform::LogInfo("The game was opened by a link: {}", InOneLine(facts)); });
}

void DeeplinksHandler::OnConversionData(const Facts& facts) {
    platform::LogInfo("The install came from: {}", InOneLine(facts));
    // New data replaces the old as a whole; fields are not merged.
    if (const ConversionData read = Read(facts); !SaysNothing(read)) data = read;
}

void DeeplinksHandler::didReceiveConversionData(const std::string& json) {
    platform::LogInfo("DeepLinkHandler: {}", json);
    // Done before the early return and before the JSON is read, so that Data() is there even after
    // an empty or broken text. What was kept earlier stays.
    if (!data) data.emplace();
    if (json.empty()) return;
    try {
        // Without a campaign the facts are dropped and the data stays as it was. A campaign that
        // is null counts as absent, because ReadFacts leaves nulls out.
        if (const Facts facts = ReadFacts(json); facts.Has("campaign")) data = Read(facts);
    } catch (const platform::JsonError& error) {
        platform::LogWarning("Where the install came from can't be read: {}", error.what());
    }
}

}  // namespace game
