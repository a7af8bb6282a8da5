#pragma once

#include "client/features/wallet/trade/ui/diamond_trade_confirmation_popup.h"
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_view_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::bonuses {
class IZarnelBonusModel;
}

namespace qs::wallet {

class IDiamondWalletModel;

// Gives one answer at most, however fast the player taps. If the player can no longer pay, the answer is no.
class DiamondTradeConfirmationPresenter : public views::BaseClosablePresenter<DiamondTradeConfirmationPopup>,
                                          public views::IPayloadReceiver<DiamondTradeConfirmationViewModel> {
 public:
  void SetPayload(DiamondTradeConfirmationViewModel question) override { _question = std::move(question); }
  void Initialize() override;

 protected:
  void OnBackButtonPressed() override;
  void CloseWithoutAnswer() { CloseWith(nullptr); }

 private:
  void Accept() { CloseWith(_question.OnTradeAccepted); }
  void Cancel() { CloseWith(_question.OnTradeCancelled); }
  void CloseWith(const Action& answer);
  void OnBalanceChanged(std::int64_t balance);

  DiamondTradeConfirmationViewModel _question;
  bool _isAnswered = false;
  IDiamondWalletModel& _diamonds = Inject<IDiamondWalletModel>();
};

// When a bonus is ready, there is nothing left to skip, so the popup closes without an answer.
class DiamondTradeConfirmationBonusPresenter final : public DiamondTradeConfirmationPresenter {
 public:
  void Initialize() override;

 private:
  void OnBackButtonPressed() override { CloseWithoutAnswer(); }
  void OnStackCountChanged(std::int64_t count);

  bonuses::IZarnelBonusModel& _bonuses = Inject<bonuses::IZarnelBonusModel>();
};

}  // namespace qs::wallet
