#pragma once

#include "base/container.h"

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

// The rewards of the last season that the backend has granted by itself.
class SeasonEndRewardsModel final : public Object {
 public:
  // Call it when the player enters a new season during play: the album was loaded before.
  void AddBoxesToAlbum();
  // Brings the counters and the events in line with what the backend granted.
  void ClaimSeasonEndRewards();

 private:
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  collectables::ICollectablesAlbumCardsModel& _album = Inject<collectables::ICollectablesAlbumCardsModel>();
};

}  // namespace qs::seasons
