/*
 * Declares the model behind the season-end claim: one public call, which has the coin and gem
 * wallets, live ops, the season and the album at hand through injected references.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/seasons/season_end/season_end_rewards_model.h"

namespace qs::collectables {
class ICollectablesAlbumCardsModel;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::wallet {
class ICoinWalletModel;
class IGemWalletModel;
}  // namespace qs::wallet

namespace qs::seasons {

class ISeasonModel;

class SeasonEndRewardsModel final : public Model, public ISeasonEndRewardsModel {
 public:
  void ClaimSeasonEndRewards() override;

 private:
  // These references are bound while the model is constructed and can't be reseated later. The
  // types behind them are forward-declared, so code that calls them must include their headers.
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  collectables::ICollectablesAlbumCardsModel& _album = Inject<collectables::ICollectablesAlbumCardsModel>();
};

}  // namespace qs::seasons
