/*
 * Fills the reward view with its item and picture, and lets the collect button run the given click
 * action.
 */
#include "client/features/inbox/screens/ui/crm_inbox_reward_view.h"

template class qs::KnownComponent<qs::inbox::CrmInboxRewardView>;

namespace qs::inbox {

void CrmInboxRewardView::SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) {
  CrmInboxItem = std::move(item);
  Picture->SetCachedTexture(std::move(picture));
  CollectButton->Clicked += std::move(click);
}

}  // namespace qs::inbox
