#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace qs::widgets {

// The name of a translated text. Features keep theirs as constants and pass them wherever a key is expected:
//   constexpr LocalizableKey kTitle("POPUP:OFFER_TITLE");
class LocalizableKey {
 public:
  constexpr explicit LocalizableKey(std::string_view key) : _key(key) {}

  constexpr operator std::string_view() const { return _key; }
  operator std::string() const { return ToString(); }
  std::string ToString() const { return std::string(_key); }

  // A key can be compared only with another key, not with a string.
  friend constexpr bool operator==(const LocalizableKey&, const LocalizableKey&) = default;
  friend bool operator==(const LocalizableKey&, std::string_view) = delete;

 private:
  std::string_view _key;  // points to a string literal
};

}  // namespace qs::widgets

template <>
struct std::hash<qs::widgets::LocalizableKey> {
  std::size_t operator()(const qs::widgets::LocalizableKey& key) const {
    return std::hash<std::string_view>()(key) + 99;
  }
};
