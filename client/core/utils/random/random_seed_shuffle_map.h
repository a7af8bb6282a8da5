#pragma once

#include <span>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/core/utils/random/predictable_shuffle.h"
#include "engine/log/engine_log.h"

namespace qs::utils {

// Maps each index to one of the items. The mapping depends only on the server's seed, so all players see the same one.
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

  // Returns a default-constructed T for an index out of range.
  T GetShuffledItem(int index) const {
    const auto found = _specialKeyMap.find(index);
    return found == _specialKeyMap.end() ? T() : found->second;
  }

  // Returns the items in their original order, whatever the seed.
  static std::vector<T> GetItems(std::span<const T> items) { return {items.begin(), items.end()}; }

 private:
  std::unordered_map<int, T> _specialKeyMap;
};

}  // namespace qs::utils
