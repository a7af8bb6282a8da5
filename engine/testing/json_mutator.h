/*
 * Produces random variants of a JSON document by working on parsed values instead of bytes. Mutate
 * first collects every value of the document, then copies the tree one to four times, and each
 * copy swaps out at most one value on the way. MutateJson wraps this for a fuzzer's raw buffer.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <optional>
#include <random>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"

namespace qs {

// Changes a JSON document for a fuzzer, and keeps it valid, so that the input gets past the parser.
class JsonMutator {
 public:
  explicit JsonMutator(unsigned seed) : _random(seed) {}

  Json Mutate(const Json& document) {
    _values.clear();
    Collect(document);
    Json changed = document;
    for (std::size_t left = 1 + Pick(4); left > 0; --left) {
      // Counts down over the values in the order Copy visits them. For [7, 8] there are three
      // values, and a 2 passes the array and the 7, then changes the 8. If earlier rounds shrank
      // the document, the count may not run out, and the round changes nothing.
      _untilChange = Pick(_values.size());
      changed = Copy(changed);
    }
    return changed;
  }

 private:
  // The count must not be zero, or the remainder is undefined. _values holds at least the root,
  // and the other callers check for empty containers.
  std::size_t Pick(std::size_t count) { return _random() % count; }
  template <std::size_t Count>
  const char* Pick(const char* const (&choices)[Count]) {
    return choices[Pick(Count)];
  }

  void Collect(const Json& value) {
    _values.push_back(value);
    for (const Json& each : value.Items()) Collect(each);
    for (const auto& [name, each] : value.Members()) Collect(each);
  }

  Json Copy(const Json& value) {
    // After the hit the unsigned counter wraps to its largest value, so no second value changes in
    // the same round.
    if (_untilChange-- == 0) return Changed(value);
    if (value.IsArray()) {
      JsonArray items;
      for (const Json& each : value.Items()) items.push_back(Copy(each));
      return items;
    }
    if (!value.IsObject()) return value;
    JsonObject members;
    for (const auto& [name, each] : value.Members()) members[name] = Copy(each);
    return members;
  }

  Json Changed(const Json& value) {
    // Sums of these do not overflow.
    static constexpr const char* kNumbers[] = {"0", "1", "2", "-1", "0.5", "1e30", "2147483648", "-9007199254740993"};
    static constexpr const char* kTexts[] = {"", " ", "0", "-1", "{0}", "/", "..", "Grüße", "99999999999999999999"};
    switch (Pick(6)) {
      case 0:
        return nullptr;
      case 1:
        return Json::FromDigits(Pick(kNumbers));
      case 2:
        return Pick(kTexts);
      case 3:
        return _values[Pick(_values.size())];
      // Two of the six picks, 4 and 5, land here.
      default:
        return WithOneMoreOrLess(value);
    }
  }

  Json WithOneMoreOrLess(const Json& value) {
    if (value.IsArray()) {
      JsonArray items = value.Items();
      if (items.empty()) return items;
      const std::size_t index = Pick(items.size());
      if (Pick(2) == 0) {
        items.erase(items.begin() + static_cast<std::ptrdiff_t>(index));
      } else {
        items.push_back(Json(items[index]));
      }
      return items;
    }
    // A plain value is wrapped in an array, which gives it a type that its reader may not expect.
    // Objects only lose a member.
    if (!value.IsObject()) return JsonArray{value};
    JsonObject members = value.Members();
    if (!members.empty())
      members.erase(std::string(std::next(members.begin(), static_cast<std::ptrdiff_t>(Pick(members.size())))->first));
    return members;
  }

  std::minstd_rand _random;
  std::vector<Json> _values;  // of the whole document, since one that is valid elsewhere gets the furthest
  std::size_t _untilChange = 0;
};

// For LLVMFuzzerCustomMutator. Begins with the example.
inline std::size_t MutateJson(const Json& example, std::uint8_t* data, std::size_t size, std::size_t maxSize,
                              unsigned seed) {
  std::optional<Json> document;
  try {
    document = Json::Parse({reinterpret_cast<const char*>(data), size});
  } catch (const JsonException&) {
    // Input that does not parse, such as an empty buffer, is replaced by the example.
    document = example;
  }
  const std::string text = JsonMutator(seed).Mutate(*document).ToString();
  // A result that does not fit is dropped: the buffer stays as it was, and its old size is
  // returned.
  return text.size() <= maxSize ? text.copy(reinterpret_cast<char*>(data), maxSize) : size;
}

}  // namespace qs
