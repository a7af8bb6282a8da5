/*
 * Receives the upgradable items as a payload and shows them in a view that can be closed. The
 * items are only stored on arrival and are turned into cards in Initialize.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/features/collectables/reveal/ui/collectables_item_level_upgrade_summary_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::collectables {

class ICollectablesModel;
class Item;

class CollectablesItemLevelUpgradeSummaryPresenter final
    : public views::BaseClosablePresenter<CollectablesItemLevelUpgradeSummaryView>,
      public views::IPayloadReceiver<std::vector<std::shared_ptr<Item>>> {
 public:
  // Must come before Initialize, which reads the list once. A later payload would not reach the
  // view.
  void SetPayload(std::vector<std::shared_ptr<Item>> upgradableItems) override {
    _upgradableItems = std::move(upgradableItems);
  }
  void Initialize() override;

 private:
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  std::vector<std::shared_ptr<Item>> _upgradableItems;
};

}  // namespace qs::collectables
