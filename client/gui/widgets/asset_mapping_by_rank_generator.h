#pragma once

#include <algorithm>
#include <cmath>
#include <string>
#include <unordered_map>
#include <vector>

namespace qs::widgets {

template <class Rank>
struct AssetMappingRankEntry {
  std::string Id;
  Rank Value;
};

struct AssetMappingByRankGenerator {
  // Maps each entry's id to an asset index by rank: the lowest rank gets the first asset, the highest the last.
  template <class Rank>
  static std::unordered_map<std::string, int> GenerateAssetMappingByRank(
      std::vector<AssetMappingRankEntry<Rank>> entries, int assetCount) {
    std::unordered_map<std::string, int> mapping;
    if (assetCount <= 0) return mapping;
    std::ranges::stable_sort(entries, {}, &AssetMappingRankEntry<Rank>::Value);
    const double last = std::max<double>(entries.size() - 1.0, 1);
    for (std::size_t i = 0; i < entries.size(); ++i) {
      mapping[entries[i].Id] = static_cast<int>(std::nearbyint(i / last * (assetCount - 1)));
    }
    return mapping;
  }
};

}  // namespace qs::widgets
