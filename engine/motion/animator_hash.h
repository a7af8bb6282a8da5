#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace qs {

// The name of an animator's parameter, state or event, as a number that stays the same from run to run. Strings convert
// to it implicitly.
class AnimatorHash {
 public:
  constexpr AnimatorHash() = default;
  constexpr explicit AnimatorHash(std::int32_t value) : _value(value) {}
  constexpr AnimatorHash(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    for (const char each : name) hash = (hash ^ static_cast<unsigned char>(each)) * 16777619u;
    _value = static_cast<std::int32_t>(hash);
  }
  constexpr AnimatorHash(const char* name) : AnimatorHash(std::string_view(name)) {}
  AnimatorHash(const std::string& name) : AnimatorHash(std::string_view(name)) {}

  constexpr std::int32_t Value() const { return _value; }
  friend constexpr bool operator==(AnimatorHash, AnimatorHash) = default;

 private:
  std::int32_t _value = 0;
};

}  // namespace qs

template <>
struct std::hash<qs::AnimatorHash> {
  std::size_t operator()(qs::AnimatorHash hash) const { return std::hash<std::int32_t>()(hash.Value()); }
};
