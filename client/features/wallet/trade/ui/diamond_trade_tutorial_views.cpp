/*
 * Fills the amount into the intro view's text and passes a click on the claim button on as an
 * event, with the button's position.
 */
#include "client/features/wallet/trade/ui/diamond_trade_tutorial_views.h"

#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::wallet {
namespace {

[[maybe_unused]] const bool kShowsQuantity = FinishSkeleton<DiamondTradeTutorialIntroView>(
    [](DiamondTradeTutorialIntroView& view) { view.QuantityText->SetText("{0}"); });

}  // namespace

void DiamondTradeTutorialIntroView::ConfigureView(std::int64_t quantity) {
  // The text is its own pattern: "+{0}" is overwritten by the result, so a second call would find
  // no placeholder.
  QuantityText->SetText(Format(QuantityText->GetText(), utils::CurrencyFormatUtil::Format(quantity, false)));
  DiamondsCounter->SetTopbarActive(true);
  ClaimButton->Clicked += {this, [this] {
                             ClaimButton->Interactable = false;
                             CollectButtonPressed(ClaimButton->Rect().Position());
                           }};
}

}  // namespace qs::wallet
