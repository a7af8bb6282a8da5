#pragma once

#include <memory>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/collectables_extensions.h"

namespace qs::account {
class IUserFlagsModel;
}

namespace qs::collectables {

class ICollectablesModel;

// Prestige is an album's optional fourth set. Once the player has completed the Gold set, he can move up to it.
class CollectablesPrestigeFacade final : public Model {
 public:
  using Interfaces = TypeList<>;

  static constexpr const char* PrestigeOnBoardingSeenFlag = "collectables_prestige_onboarding_seen";

  bool ShouldForceOpenOnBoardingView = false;  // until the invitation has opened

  void Reset() override { ShouldForceOpenOnBoardingView = false; }

  bool HasPrestigeSet() const;
  bool IsPrestigeEnabled() const;  // also false while the cards are not available
  bool IsCurrentSetPrestige() const { return CurrentSetType() == CollectablesAlbumSetType::Prestige; }
  bool CanPlayerUpgradeToPrestige() const;
  // False as long as nobody knows, so that he is invited only once.
  bool PrestigeOnBoardingNotSeen() const;

  // These may be null.
  std::shared_ptr<Album> CurrentAlbum() const;
  std::shared_ptr<Set> CurrentSet() const;
  CollectablesAlbumSetType CurrentSetType() const;

 private:
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  account::IUserFlagsModel& _flags = Inject<account::IUserFlagsModel>();
};

}  // namespace qs::collectables
