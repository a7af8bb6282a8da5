/*
 * Creates the content that fits the tier and forwards its close button to the presenter.
 */
#include "client/features/zarnel/tiers/ui/tier_upgrade_view.h"

#include <utility>

namespace qs::zarnel {

void TierUpgradeView::Configure(TierUpgradeViewModel viewModel) {
  // The V2 lookup is capped at the last entry: with three templates, index 5 gives min(5, 2) = 2.
  const auto& content = viewModel.IsV2Enabled ? ContentTemplates->GetTemplateForTierV2(viewModel.TierIndex)
                                              : ContentTemplates->GetTemplateForTier(viewModel.TierIndex);
  _content = &content.Create(Container.Get());
  _content->CloseButtonClicked += {this, [this] { CloseClicked(); }};
  _content->Configure(std::move(viewModel));
}

void TierUpgradeView::Dispose() {
  // There is no content if Configure has not run.
  if (_content) _content->Dispose();
  RootView::Dispose();
}

}  // namespace qs::zarnel
