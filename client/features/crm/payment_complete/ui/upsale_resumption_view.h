#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "api/shared/forward.h"
#include "client/features/crm/payment_complete/ui/award_properties.h"
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "client/gui/views/root_view.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::crm {

struct UpsaleResumptionViewConfig {
  // What the upsale brought. Always has coins, gems, Zarnel points and reward packs.
  std::map<api::shared::AwardType, std::int64_t> Rewards;
  std::int64_t NewCoinBalance = 0;
  std::int64_t NewZarnelBalance = 0;
  std::int64_t NewGemBalance = 0;
  bool AlreadyCompleted = false;
  std::string OrbAssetId;  // empty without a reward pack
};

// Lists what an upsale brought that was bought before the client closed, with the balances after it.
class UpsaleResumptionView final : public views::RootView {
 public:
  Event<> ClaimButtonPressed;

  Ref<Button> ClaimButton{"_claimButton"};
  RefList<GameObject> BundleElements{"_bundleElements"};  // hidden if the backend had completed the purchase already
  RefList<GameObject> PlusContainers{"_plusContainers"};  // the signs between the awards
  Record<AwardProperties> CoinProperties{"_coinProperties"};
  Record<AwardProperties> GemProperties{"_gemProperties"};
  Record<AwardProperties> ZarnelProperties{"_zarnelProperties"};
  Record<AwardProperties> OrbProperties{"_orbProperties"};
  Ref<Image> OrbImage{"_orbImage"};
  Asset<rewards::RewardPackIconSource> RewardPackIcons{"_rewardPackIconSource"};

  void Initialize() override;

  void Configure(const UpsaleResumptionViewConfig& config);
  void AllowAnotherClaim() { ClaimButton->Interactable = true; }

 private:
  void OnClaimClicked();
  void HideLastPlus();
};

}  // namespace qs::crm
