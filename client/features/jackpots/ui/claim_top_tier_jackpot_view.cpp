/*
 * Displays the amount of a win and passes the click on the claim button to the presenter.
 */
#include "client/features/jackpots/ui/claim_top_tier_jackpot_view.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::jackpots {

void ClaimTopTierJackpotView::Initialize() {
  ClaimButton->Clicked += {this, [this] {
                             // Disabled before the event is raised, so that a second click cannot
                             // start another collection.
                             ClaimButton->Interactable = false;
                             ClaimButtonClicked();
                           }};
}

void ClaimTopTierJackpotView::Configure(std::int64_t jackpot) {
  RewardAmountText->SetText(utils::CurrencyFormatUtil::Format(jackpot, false));
}

}  // namespace qs::jackpots
