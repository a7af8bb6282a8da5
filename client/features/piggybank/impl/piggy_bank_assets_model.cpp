/*
 * Fetches both costumes from the season assets under one task. Each result is written through a
 * reference to a member, so the model must outlive the loading.
 */
#include "client/features/piggybank/impl/piggy_bank_assets_model.h"

#include <utility>

#include "base/when_all.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {

Task<> PiggyBankAssetsModel::LoadAssets() {
  return WhenAll({LoadCostume("Big", _popupCostume), LoadCostume("Small", _notificationCostume)});
}

Task<> PiggyBankAssetsModel::LoadCostume(std::string variant, Template& costume) {
  costume = co_await _season.GetZarnelPigletCostume(std::move(variant));
}

}  // namespace qs::piggybank
