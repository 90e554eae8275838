#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace framework {

// Preferences of one subject. Each is kept as a text, and only those that were declared may be asked for.
class PlayerPrefsConnector {
public:
    PlayerPrefsConnector(const std::string& subject, const std::vector<std::string>& possibleKeys);

    std::string ReadString(const std::string& key, const std::string& otherwise) const;
    int ReadInt(const std::string& key, int otherwise) const;
    std::int64_t ReadLong(const std::string& key, std::int64_t otherwise) const;
    float ReadFloat(const std::string& key, float otherwise) const;
    double ReadDouble(const std::string& key, float otherwise) const;
    bool ReadBool(const std::string& key, bool otherwise) const;

    void WriteString(const std::string& key, const std::string& value) const;
    void WriteInt(const std::string& key, int value) const;
    void WriteLong(const std::string& key, std::int64_t value) const;
    void WriteFloat(const std::string& key, float value) const;
    void WriteDouble(const std::string& key, double value) const;
    void WriteBool(const std::string& key, bool value) const;

    bool HasKey(const std::string& key) const;
    void Clear() const;  // deletes those that were declared
    const std::string& GetPrefsKey(const std::string& key) const;

    static std::string ComposePrefsKey(const std::string& subject, const std::string& key) {
        return subject + "." + key;
    }
    static void DeletePrefsKey(const std::string& prefsKey);

private:
    template <typename Value, typename Parse>
    Value Read(const std::string& key, Value otherwise, Parse parse) const;

    std::map<std::string, std::string> keys;  // each with its whole key, "subject.key"
};

}  // namespace framework
