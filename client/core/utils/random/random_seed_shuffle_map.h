#pragma once

#include <span>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/core/utils/random/predictable_shuffle.h"
#include "engine/log/engine_log.h"

namespace qs::utils {

// Gives each index one of the items. Which one depends on the server's seed alone, so that everybody sees the same.
template <class T>
class RandomSeedShuffleMap {
 public:
  void Initialize(const std::vector<T>& items, std::string_view randomSeed) {
    _specialKeyMap.clear();
    if (items.empty()) {
      return WriteToEngineLog(LogKind::Warning, "RandomSeedShuffleMap: no items provided to initialize.");
    }
    const auto sequence =
        PredictableShuffledSequenceGenerator::GetShuffledSequence(static_cast<int>(items.size()), randomSeed);
    for (std::size_t i = 0; i < items.size(); ++i) _specialKeyMap[sequence[i]] = items[i];
  }

  // None, an empty T, for an index beyond the items.
  T GetShuffledItem(int index) const {
    const auto found = _specialKeyMap.find(index);
    return found == _specialKeyMap.end() ? T() : found->second;
  }

  // In their own order, whatever the seed.
  static std::vector<T> GetItems(std::span<const T> items) { return {items.begin(), items.end()}; }

 private:
  std::unordered_map<int, T> _specialKeyMap;
};

}  // namespace qs::utils
