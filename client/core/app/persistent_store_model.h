#pragma once

#include <concepts>
#include <cstdint>
#include <string>

#include "api/runtime/reader.h"
#include "api/runtime/writer.h"

namespace qs::app {

// A persistent key-value store for small values. A string, an integer and a real under the same key are three separate
// values. Every change is written to disk before the call returns.
class IPersistentStoreModel {
 public:
  virtual ~IPersistentStoreModel() = default;

  // Returns false and changes nothing if the key or the value is empty.
  virtual bool AddOrUpdateKeyAndValue(const std::string& key, const std::string& value) = 0;
  virtual bool AddOrUpdateKeyAndValue(const std::string& key, std::int64_t value) = 0;
  virtual bool AddOrUpdateKeyAndValue(const std::string& key, double value) = 0;
  bool AddOrUpdateKeyAndValue(const std::string& key, std::integral auto value) {
    return AddOrUpdateKeyAndValue(key, static_cast<std::int64_t>(value));
  }

  // Takes a contract record, a list or map of records, or any Json. The value is stored as a string.
  template <class T>
  bool AddOrUpdateKeyAndValueForObject(const std::string& key, const T& value) {
    return AddOrUpdateObject(key, api::Write(value));
  }

  // Returns false and clears the value if the key is missing.
  virtual bool GetValueWithKey(const std::string& key, std::string& value) = 0;
  virtual bool GetValueWithKey(const std::string& key, std::int64_t& value) = 0;
  virtual bool GetValueWithKey(const std::string& key, double& value) = 0;

  // Throws JsonException if the stored string cannot be parsed as a T.
  template <class T>
  bool GetObjectValueWithKey(const std::string& key, T& value) {
    value = {};
    std::string text;
    if (!GetValueWithKey(key, text)) return false;
    if (const auto read = api::Read<T>(text)) value = *read;
    return true;
  }

  // Removes one value only: the string if there is one, else the integer, else the real.
  virtual bool RemoveKey(const std::string& key) = 0;
  virtual bool ContainsKey(const std::string& key) = 0;

 private:
  virtual bool AddOrUpdateObject(const std::string& key, const std::string& json) = 0;
};

}  // namespace qs::app
