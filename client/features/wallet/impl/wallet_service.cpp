#include "client/features/wallet/impl/wallet_service.h"

#include "api/shared/records.h"
#include "base/clock.h"
#include "client/core/network/data_router.h"
#include "client/features/wallet/balance_math.h"

namespace qs::wallet {
namespace {

using api::shared::IEventActionTriggered;
using api::shared::IPlayer;
using api::shared::RewardType;

const TimeSpan kLongestRace = TimeSpan::FromSeconds(5);

// The backend announces rewards only for these currencies.
std::string_view CurrencyNameOf(RewardType type) {
  switch (type) {
    case RewardType::Coins:
      return "coins";
    case RewardType::Zarnel:
      return "zarnel";
    case RewardType::Gems:
      return "gems";
    default:
      return {};
  }
}

}  // namespace

void WalletService::Initialize() {
  _dataRouter.Subscribe<IPlayer>({this, &WalletService::OnPlayer});
  _dataRouter.Subscribe<IEventActionTriggered>({this, &WalletService::OnEventAction});
}

void WalletService::OnPlayer(const std::shared_ptr<IPlayer>& player) {
  if (_account.HasChanged(*player)) Reset();
  for (const auto& each : player->Currencies) {
    if (!each || each->Type != _currencyName) continue;
    return Apply(each->Value, each->UpdateVersion ? each->UpdateVersion : player->UpdateVersion);
  }
  if (const auto balance = TryExtractingLegacyBalance(*player)) Apply(*balance, player->UpdateVersion);
}

// Responses can arrive out of order, so a late one may hold an older balance.
void WalletService::Apply(std::int64_t balance, std::optional<int> version) {
  if (version && (*version < _lastUpdateVersion || (*version == _lastUpdateVersion && !MayHaveAddedTwice()))) return;
  BalanceReceivedCallback(balance);
  _lastAddition.reset();
  if (version) _lastUpdateVersion = *version;
}

// If an announcement is late, the balance already included its reward, and the next record with the same version puts
// it right. A record that comes at once doesn't count, because the backend may have written it before the reward.
bool WalletService::MayHaveAddedTwice() const {
  return _lastAddition && Clock::Current()->Monotonic() - *_lastAddition > kLongestRace;
}

void WalletService::OnEventAction(const std::shared_ptr<IEventActionTriggered>& action) {
  std::int64_t sum = 0;
  for (const auto& each : action->Rewards) {
    const auto* reward = dynamic_cast<api::shared::IValueReward*>(each.get());
    if (reward && CurrencyNameOf(reward->Type) == _currencyName) sum = Plus(sum, reward->Value);
  }
  if (sum == 0) return;
  _lastAddition = Clock::Current()->Monotonic();
  BalanceAddedCallback(sum);
}

std::optional<std::int64_t> CoinWalletService::TryExtractingLegacyBalance(IPlayer& player) const {
  return player.Balance;
}

std::optional<std::int64_t> ZarnelWalletService::TryExtractingLegacyBalance(IPlayer& player) const {
  if (!player.Zarnel) return {};
  return player.Zarnel->Amount;
}

}  // namespace qs::wallet
