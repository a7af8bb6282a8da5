/*
 * Translates a battle pass asset id into a badge id by scanning the configured entries in order,
 * so the first of several matching entries wins.
 */
#include "client/features/starscapes/ranks/ui/rank_view_asset_id_map.h"

#include "base/text.h"

namespace qs::starscapes {

std::string RankViewAssetIdMap::GetAssetId(const std::string& battlePassAssetId) const {
  const std::string wanted = ToLower(battlePassAssetId);
  for (const auto& each : AssetIdMap) {
    if (ToLower(*each->BattlePassAssetId) == wanted) return ToLower(*each->RankViewAssetId);
  }
  return wanted;
}

}  // namespace qs::starscapes
