/*
 * Adds a charm's picture to the amount that the base class shows. Both ways of configuring the
 * view run the base version first and then DrawIcon(), which needs a view model with pictures and
 * a currency reward.
 */
#include "client/features/charms/ui/charm_fragment_reward_view.h"

#include "api/shared/records.h"
#include "client/features/charms/impl/fragment_reward_view_model.h"

// Stands outside qs::charms because an explicit instantiation must be in a namespace that encloses
// its template.
template class qs::KnownComponent<qs::charms::CharmFragmentRewardView>;

namespace qs::charms {

void CharmFragmentRewardView::Configure(std::shared_ptr<rewards::IReward> reward, ViewModel viewModel) {
  CurrencyRewardView::Configure(reward, viewModel);
  DrawIcon(reward, viewModel);
}

void CharmFragmentRewardView::ConfigureWithTotalAmount(rewards::RewardSeq rewards, ViewModel viewModel,
                                                       Multiplier multiplier) {
  CurrencyRewardView::ConfigureWithTotalAmount(rewards, viewModel, multiplier);
  // The predicate accepts anything, so this takes the first reward. One is enough for the picture,
  // as they all belong to the same charm.
  DrawIcon(rewards.First([](const auto&) { return true; }), viewModel);
}

// Some popups have no view model for fragments. They show the amount only.
void CharmFragmentRewardView::DrawIcon(const std::shared_ptr<rewards::IReward>& reward, const ViewModel& viewModel) {
  const auto* fragments = dynamic_cast<const FragmentRewardViewModel*>(viewModel.get());
  const auto* currency = dynamic_cast<const api::shared::ICurrencyReward*>(reward.get());
  // A cast of a null pointer gives null, so a null reward or view model ends here too.
  if (!fragments || !currency || !currency->Value || !IconSlotTransform) return;
  fragments->Pictures.Draw(currency->Value->Type, IconSlotTransform->Owner());
}

}  // namespace qs::charms
