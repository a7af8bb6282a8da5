#pragma once

#include <memory>
#include <vector>

#include "client/features/collectables/reveal/ui/summary_view.h"
#include "client/gui/views/closable_view.h"

namespace qs::collectables {

// The cards that reach their next level now. The player can leave once all of them are shown.
class CollectablesItemLevelUpgradeSummaryView final : public views::BaseClosableView {
 public:
  Ref<SummaryView> Summary{"_summaryView"};

  void SetupView(std::vector<std::shared_ptr<const ItemStateUpdateWithAsset>> cards);

 private:
  Task<> ShowCascade();
};

}  // namespace qs::collectables
