#pragma once

#include <algorithm>

#include "client/features/zarnel/tiers/base_tier_upgrade_view.h"
#include "client/gui/views/root_view.h"

namespace qs::zarnel {

// What the popup shows for each tier, by the tier's position. Both methods throw if there is nothing to show.
class TierUpgradeViewProvider final : public Component {
 public:
  using Content = TemplateRef<BaseTierUpgradeView>;

  FieldList<Content> Views{"_tierUpgradeViews"};
  FieldList<Content> ViewsV2{"_tierUpgradeViewsV2"};  // the last one also serves the tiers beyond that list

  const Content& GetTemplateForTier(int tierIndex) const { return Views[static_cast<std::size_t>(tierIndex)]; }
  const Content& GetTemplateForTierV2(int tierIndex) const {
    return ViewsV2[std::min(static_cast<std::size_t>(tierIndex), ViewsV2.size() - 1)];
  }
};

// The popup that presents a tier which the player has just reached.
class TierUpgradeView final : public views::RootView {
 public:
  Event<> CloseClicked;

  Ref<TierUpgradeViewProvider> ContentTemplates{"_tierUpgradeViewProvider"};
  Ref<GameObject> Container{"_tierUpgradeContainer"};

  // Call it once.
  void Configure(TierUpgradeViewModel viewModel);
  void Dispose() override;

 private:
  Handle<BaseTierUpgradeView> _content;
};

}  // namespace qs::zarnel
