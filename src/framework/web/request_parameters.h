/*
 * Builds the description of a request step by step: a factory such as PostJson starts from the
 * defaults of New, and each With method sets one field and returns the same object, so calls can
 * be chained. The longer factories are made of the shorter ones, and where two of them set the
 * same field, the last call wins. Nothing is sent or checked here.
 */
#pragma once

#include <string>

#include "platform/named_enum.h"

namespace framework {

NAMED_ENUM(RequestMethod, Get = 0, Post = 1, Put = 2);
NAMED_ENUM(ContentType, None = -1, JSON = 0, MsgPack = 1, TextPlain = 2);

// What a request consists of:
//     RequestParameters::PostMsgPack(url, data).WithTimeout(true)
struct RequestParameters {
    std::string Url = {};
    bool UseCustomTimeout = false;  // that of the settings
    // The member hides the enum of the same name inside this struct, so the type is written with
    // its namespace.
    framework::ContentType ContentType = framework::ContentType::None;
    bool UseToken = true;  // when there is one
    RequestMethod Method = RequestMethod::Get;
    std::string Data = {};

    static RequestParameters New() { return {}; }
    static RequestParameters Get(std::string url) { return New().WithUrl(std::move(url)); }
    static RequestParameters GetJson(std::string url) {
        return Get(std::move(url)).WithContentType(framework::ContentType::JSON);
    }
    static RequestParameters GetMsgPack(std::string url, std::string data = {}) {
        return Get(std::move(url)).WithContentType(framework::ContentType::MsgPack).WithData(std::move(data));
    }
    static RequestParameters Post(std::string url, std::string data) {
        return Get(std::move(url)).WithRequestMethod(RequestMethod::Post).WithData(std::move(data));
    }
    static RequestParameters PostMsgPack(std::string url, std::string data) {
        return Post(std::move(url), std::move(data)).WithContentType(framework::ContentType::MsgPack);
    }
    static RequestParameters PostJson(std::string url, std::string data) {
        return Post(std::move(url), std::move(data)).WithContentType(framework::ContentType::JSON);
    }
    static RequestParameters Put(std::string url, std::string data) {
        // Post has set its own method by now, and this replaces it.
        return Post(std::move(url), std::move(data)).WithRequestMethod(RequestMethod::Put);
    }
    static RequestParameters PutMsgPack(std::string url, std::string data) {
        return PostMsgPack(std::move(url), std::move(data)).WithRequestMethod(RequestMethod::Put);
    }
    static RequestParameters PutJson(std::string url, std::string data) {
        return PostJson(std::move(url), std::move(data)).WithRequestMethod(RequestMethod::Put);
    }

    // These return a reference to the object they're called on. After a factory that is a
    // temporary, so the end of a chain has to be kept as a value: auto& request =
    // Get(url).WithTimeout(true) would refer to an object that is gone.
    RequestParameters& WithUrl(std::string url) { return Url = std::move(url), *this; }
    RequestParameters& WithTimeout(bool useCustom) { return UseCustomTimeout = useCustom, *this; }
    RequestParameters& WithContentType(framework::ContentType type) { return ContentType = type, *this; }
    RequestParameters& WithToken(bool useToken) { return UseToken = useToken, *this; }
    RequestParameters& WithRequestMethod(RequestMethod method) { return Method = method, *this; }
    RequestParameters& WithData(std::string data) { return Data = std::move(data), *this; }
    RequestParameters Clone() const { return *this; }
};

}  // namespace framework
