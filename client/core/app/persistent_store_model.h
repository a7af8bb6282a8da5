#pragma once

#include <concepts>
#include <cstdint>
#include <string>

#include "api/runtime/reader.h"
#include "api/runtime/writer.h"

namespace qs::app {

// Small facts that outlive the process, each under a key. A text, a whole number and a real under the same key are
// three facts. Each is on the disk before the call returns.
class IPersistentStoreModel {
 public:
  virtual ~IPersistentStoreModel() = default;

  // False, and nothing changes, for an empty key or text.
  virtual bool AddOrUpdateKeyAndValue(const std::string& key, const std::string& value) = 0;
  virtual bool AddOrUpdateKeyAndValue(const std::string& key, std::int64_t value) = 0;
  virtual bool AddOrUpdateKeyAndValue(const std::string& key, double value) = 0;
  bool AddOrUpdateKeyAndValue(const std::string& key, std::integral auto value) {
    return AddOrUpdateKeyAndValue(key, static_cast<std::int64_t>(value));
  }

  // A record of some contract, a list or map of such values, or any Json. It lies among the texts.
  template <class T>
  bool AddOrUpdateKeyAndValueForObject(const std::string& key, const T& value) {
    return AddOrUpdateObject(key, api::Write(value));
  }

  // False, and the value becomes empty, where there is none.
  virtual bool GetValueWithKey(const std::string& key, std::string& value) = 0;
  virtual bool GetValueWithKey(const std::string& key, std::int64_t& value) = 0;
  virtual bool GetValueWithKey(const std::string& key, double& value) = 0;

  // Throws JsonException for a text that holds no such value.
  template <class T>
  bool GetObjectValueWithKey(const std::string& key, T& value) {
    value = {};
    std::string text;
    if (!GetValueWithKey(key, text)) return false;
    if (const auto read = api::Read<T>(text)) value = *read;
    return true;
  }

  // Takes one fact: the text, else the whole number, else the real.
  virtual bool RemoveKey(const std::string& key) = 0;
  virtual bool ContainsKey(const std::string& key) = 0;

 private:
  virtual bool AddOrUpdateObject(const std::string& key, const std::string& json) = 0;
};

}  // namespace qs::app
