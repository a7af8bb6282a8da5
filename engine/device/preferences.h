#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <variant>

namespace qs {

// Persistent key-value storage for small strings and numbers. If the process is killed, only the changes since the last
// Save are lost. The platform's native code may write here too. Thread-safe.
class IPreferences {
 public:
  using Value = std::variant<std::string, std::int32_t>;

  virtual ~IPreferences() = default;

  virtual std::optional<Value> Find(const std::string& key) const = 0;
  virtual void Set(const std::string& key, Value value) = 0;
  virtual void Delete(const std::string& key) = 0;
  virtual void DeleteAll() = 0;

  // Writes all changes to disk before it returns. On failure it logs the reason, returns false and keeps the changes
  // for the next Save.
  virtual bool Save() = 0;

  bool Has(const std::string& key) const { return Find(key).has_value(); }

  // These return nullopt, or `otherwise`, if the key is missing or holds another type.
  std::optional<std::string> FindText(const std::string& key) const { return FindAs<std::string>(key); }
  std::string GetText(const std::string& key, std::string otherwise = {}) const {
    return FindText(key).value_or(std::move(otherwise));
  }
  std::int32_t GetInteger(const std::string& key, std::int32_t otherwise = 0) const {
    return FindAs<std::int32_t>(key).value_or(otherwise);
  }

  void SetText(const std::string& key, std::string text) { Set(key, std::move(text)); }
  void SetInteger(const std::string& key, std::int32_t number) { Set(key, number); }

 private:
  template <class T>
  std::optional<T> FindAs(const std::string& key) const {
    auto value = Find(key);
    if (!value || !std::holds_alternative<T>(*value)) return std::nullopt;
    return std::get<T>(std::move(*value));
  }
};

}  // namespace qs
