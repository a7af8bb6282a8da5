/*
 * Declares the storage operations and builds two optional lookups on them, which tell a stored 0
 * or empty string from a missing key.
 */
#pragma once

#include <optional>
#include <string>

namespace qs::utils {

// A persistent key-value store for integers and strings.
class ILocalStorage {
 public:
  virtual ~ILocalStorage() = default;

  virtual int GetInt(const std::string& key, int otherwise) const = 0;
  virtual void SetInt(const std::string& key, int value) = 0;
  virtual std::string GetString(const std::string& key, const std::string& otherwise) const = 0;
  virtual void SetString(const std::string& key, const std::string& value) = 0;
  virtual void DeleteKey(const std::string& key) = 0;
  virtual bool HasKey(const std::string& key) const = 0;
  virtual void Save() = 0;

  // Nullopt if the key is missing.
  std::optional<int> TryGetInt(const std::string& key) const {
    // Two separate calls, not one atomic step: the fallback 0 matters only if the key disappears
    // between them.
    return HasKey(key) ? std::optional(GetInt(key, 0)) : std::nullopt;
  }
  std::optional<std::string> TryGetString(const std::string& key) const {
    return HasKey(key) ? std::optional(GetString(key, "")) : std::nullopt;
  }
};

}  // namespace qs::utils
