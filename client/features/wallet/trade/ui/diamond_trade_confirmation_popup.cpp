/*
 * Puts the cost and the balance into the confirmation popup's texts, and can do so again whenever
 * the balance changes.
 */
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_popup.h"

#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::wallet {
namespace {

// Gives the skeleton the bare pattern, so a cost of 50 reads "50".
[[maybe_unused]] const bool kShowsCost = FinishSkeleton<DiamondTradeConfirmationPopup>(
    [](DiamondTradeConfirmationPopup& popup) { popup.CostText->SetText("{0}"); });

}  // namespace

void DiamondTradeConfirmationPopup::Initialize() {
  BaseClosableView::Initialize();
  // Read before the first SetupView, which overwrites the text and with it the {0} that later
  // calls need.
  _costPattern = CostText->GetText();
  ConfirmButton->Clicked += {this, [this] { AcceptTrade(); }};
}

void DiamondTradeConfirmationPopup::SetupView(std::int64_t cost, std::int64_t balance) {
  using utils::CurrencyFormatUtil;
  CostText->SetText(Format(_costPattern, CurrencyFormatUtil::Format(cost, false)));
  BalanceText->Translate("POPUP:DIAMONDS_CONFIRMATION_AMOUNT_TEXT", {CurrencyFormatUtil::Format(balance, false)});
}

}  // namespace qs::wallet
