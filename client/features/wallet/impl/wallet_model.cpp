#include "client/features/wallet/impl/wallet_model.h"

#include <algorithm>
#include <utility>

#include "client/features/wallet/balance_math.h"

namespace qs::wallet {

void WalletModel::Initialize() {
  _service.BalanceReceivedCallback += {this, &WalletModel::SetServerBalance};
  _service.BalanceAddedCallback += {this, &WalletModel::OnServerBalanceAdded};
}

void WalletModel::Reset() {
  _serverBalance.Set(0);
  _displayBalance.Set(0);
  _canSynchronize = true;
  _withheld = std::make_shared<std::int64_t>(0);  // the next player must not lack what was withheld from the former one
  EndRound(0);
  SynchronizeDisplayBalance();
}

void WalletModel::SynchronizeDisplayBalance() {
  // Set the flag before notifying: a listener may lock the wallet and request another synchronisation.
  _needsToSynchronize = !_canSynchronize || _isInRound;
  if (_needsToSynchronize) return;
  ++_synchronizations;
  if (ShownPart() < 0) RevealWithheld();
  _displayBalance.Set(ShownPart());
}

// The player can also spend what is withheld, because the backend's balance has it. He must then see the rest.
std::int64_t WalletModel::RevealWithheld() { return *std::exchange(_withheld, std::make_shared<std::int64_t>(0)); }

std::int64_t WalletModel::ShownPart() const { return Minus(_serverBalance.Value(), *_withheld); }

std::shared_ptr<void> WalletModel::Withhold(std::int64_t amount) {
  const std::int64_t hidden = std::min(amount, Minus(ShownPart(), _displayBalance.Value()));
  if (hidden <= 0) return nullptr;
  *_withheld = Plus(*_withheld, hidden);
  return {_withheld.get(), [sum = _withheld, hidden](void*) { *sum = Minus(*sum, hidden); }};
}

void WalletModel::DecrementDisplayBalance(std::int64_t amount) {
  const std::int64_t rest = Minus(_displayBalance.Value(), amount);
  _displayBalance.Set(rest < 0 ? Plus(rest, RevealWithheld()) : rest);
}

void WalletModel::IncrementDisplayBalance(std::int64_t amount) {
  _displayBalance.Set(Plus(_displayBalance.Value(), amount));
}

Action WalletModel::DeferIncrement(std::int64_t amount) {
  std::shared_ptr<void> withheld = Withhold(amount);
  // The client can hear of a reward long after the server balance, for example when it missed a push event.
  if (!withheld) return nullptr;
  return {this, [this, amount, withheld]() mutable {
            withheld = nullptr;
            // A late announcement can tell of a reward that the counter showed already. During a round, the difference
            // to the server balance is seen only at its end.
            if (!_isInRound) {
              return _displayBalance.Set(std::min(Plus(_displayBalance.Value(), amount), ShownPart()));
            }
            IncrementDisplayBalance(amount);
            SynchronizeDisplayBalance();
          }};
}

void WalletModel::SetCanSynchronizeDisplayBalance(bool canSynchronize) {
  _canSynchronize = canSynchronize;
  if (_needsToSynchronize) SynchronizeDisplayBalance();
}

void WalletModel::SetIsInRound(bool isInRound) {
  _isInRound = isInRound;
  if (isInRound) _synchronizationsBeforeRound = _synchronizations;
  if (_needsToSynchronize) SynchronizeDisplayBalance();
}

void WalletModel::EndRound(std::int64_t win) {
  // The game screen can open during a round, and has not started that one.
  const int before = std::exchange(_synchronizationsBeforeRound, std::nullopt).value_or(_synchronizations);
  if (_synchronizations == before) IncrementDisplayBalance(win);
  SetIsInRound(false);
}

void WalletModel::AddServerBalance(std::int64_t amount) { _serverBalance.Set(Plus(_serverBalance.Value(), amount)); }

}  // namespace qs::wallet
