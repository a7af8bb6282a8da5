/*
 * Shows the diamond offer for a respin and passes its button taps on as events. The presenter
 * carries out the purchase and reports back through the methods that raise LoadingUpdated,
 * RespinConfirmed and CollectBonusFailed. Configure and ChangeSupremeStatus each store one
 * condition for the offer's visibility, and both must allow it.
 */
#include "client/features/daily_spin/respin/daily_respin_confirmation_subview.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {
namespace {

constexpr const char* kActionLocation = "daily_wheel";

// The skeleton gets one respin element first, because the next step puts the trade buttons under
// element 0.
[[maybe_unused]] const bool kHasConfirmationSkeleton =
    AmendSkeleton<DailyRespinConfirmationSubview>("_respinElements", {.Count = 1}) &&
    FinishSkeleton<DailyRespinConfirmationSubview>([](DailyRespinConfirmationSubview& view) {
      view.TradeButtons->Owner().SetParent(view.RespinElements[0].Get());
    });

}  // namespace

void DailyRespinConfirmationSubview::Initialize() {
  TradeButtons->ShowDiamondConfirmationPopup += {this, &DailyRespinConfirmationSubview::OnBuyClicked};
  TradeButtons->GetMoreClicked += {this, [this](std::string location) { GetMoreClicked(std::move(location)); }};
}

void DailyRespinConfirmationSubview::Configure(DailyRespinState state, bool shouldShowDiamonds, std::int64_t respinCost,
                                               bool hasEnoughBalance) {
  // Stored before SetRespinButtonAvailable, which reads it through IsCollecting.
  _state = state;
  _shouldShowDiamonds = shouldShowDiamonds;
  ShowRespinElements();
  if (!shouldShowDiamonds) return;
  SetRespinButtonAvailable();
  TradeButtons->SetupStaticView({.UserIsAbleToPerformTradeAction = hasEnoughBalance,
                                 .DiamondCost = respinCost,
                                 .TradeActionType = wallet::DiamondTradeActionType::DailyWheelRespin,
                                 .ActionLocation = kActionLocation});
}

void DailyRespinConfirmationSubview::ChangeSupremeStatus(bool isSupremeSpin) {
  _isSupremeSpin = isSupremeSpin;
  ShowRespinElements();
}

void DailyRespinConfirmationSubview::ShowRespinElements() {
  for (const auto& each : RespinElements) each->SetActive(_shouldShowDiamonds && !_isSupremeSpin);
}

void DailyRespinConfirmationSubview::OnBuyClicked(wallet::DiamondTradeActionType action) {
  // Disabled before the event goes out, so that a second tap cannot ask again while the question
  // is open.
  SetRespinButtonDisabled();
  ShowDiamondConfirmationPopup(action, NeedsToWaitForCollection);
}

void DailyRespinConfirmationSubview::TriggerRespinConfirmed() {
  SetRespinButtonDisabled();
  RespinConfirmed();
}

void DailyRespinConfirmationSubview::EndCollectRespinBonus(bool isSuccess) {
  // Listeners hear that loading has ended before they hear of the failure.
  LoadingUpdated(false);
  if (!isSuccess) CollectBonusFailed();
}

}  // namespace qs::daily_spin
