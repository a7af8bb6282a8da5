#pragma once

#include "base/container.h"
#include "client/features/charms/parts/charms_top_bar_presenter.h"
#include "client/features/charms/parts/charms_top_bar_view.h"

namespace qs::charms {

class ShowShardsSummonDropRatesCommand;

enum class ShardsViewStages {
  SUMMON_MAIN,    // on the shards screen
  SUMMON_SUMMARY  // on the screen that reveals fragments, to which the shop must not lead back
};

class CharmsShardsTopBarView final : public CharmsTopBarView {
 public:
  Setting<ShardsViewStages> ShardsViewStage{"ShardsViewStage"};
};

class CharmsShardsTopBarPresenter final : public CharmsTopBarPresenter<CharmsShardsTopBarView> {
 protected:
  void OnShardsBuyClicked() override;
  void OnInfoButtonClicked() override;

 private:
  ShowShardsSummonDropRatesCommand& _showDropRates = Inject<ShowShardsSummonDropRatesCommand>();
};

}  // namespace qs::charms
