#pragma once

#include "base/format.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/text.h"

namespace qs::lobby {

// The player's tier on that tier's background. Any screen's template may hold it.
class TierTextFrameWidgetView final : public views::SubView {
 public:
  Ref<Text> TierText{"_tierText"};
  RefList<GameObject> TierBackgrounds{"_tierBackgrounds"};  // a tier beyond this list has no background

  // Tiers count from 1.
  void SetTierBonusConfiguration(bool isEnabled, int tier) {
    Owner().SetActive(isEnabled);
    TierText->SetText(Format("Tier {0}", tier));
    int position = 0;
    for (const auto& each : TierBackgrounds) each->SetActive(++position == tier);
  }
};

class TierTextFrameWidgetPresenter final : public views::BasePresenter<TierTextFrameWidgetView> {
 public:
  void Initialize() override {
    _tierRewardsModel.CurrentTier().AddListenerAndCallIt({this, &TierTextFrameWidgetPresenter::OnTierChanged});
  }

 private:
  void OnTierChanged(std::shared_ptr<rewards::RewardTier> tier) {
    const int number = tier ? tier->TierIndex + 1 : 1;  // the tier is null if the backend sent no tiers
    View().SetTierBonusConfiguration(_extraTiersV2Model.IsFeatureEnabled(), number);
  }

  zarnel::IExtraTiersV2Model& _extraTiersV2Model = Inject<zarnel::IExtraTiersV2Model>();
  rewards::ITierRewardsModel& _tierRewardsModel = Inject<rewards::ITierRewardsModel>();
};

}  // namespace qs::lobby
