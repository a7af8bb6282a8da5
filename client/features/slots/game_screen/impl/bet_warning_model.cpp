/*
 * Weighs the popup settings from the init data, what the device has stored about earlier warnings,
 * and the player's experience, balance and bet. IsEnabled only reads these; OnPopupShown has to be
 * called after a warning, or neither the cooldown nor the limit takes effect.
 */
#include "client/features/slots/game_screen/impl/bet_warning_model.h"

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/app/application_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"
#include "client/features/account/user_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::slots {
namespace {

constexpr const char* kBetWarningLastTimeKey = "bet_warning_last_time";
constexpr const char* kBetWarningOccurenceKey = "bet_warning_occurence";  // stored on devices with this spelling

}  // namespace

BetWarningModel::BetWarningModel() {
  Inject<network::IDataRouterService>().Subscribe<api::init::IInitData>({this, &BetWarningModel::OnInitData});
}

void BetWarningModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Without settings the warning is off.
  _popupSettings = data->Settings ? data->Settings->BetWarningPopup : nullptr;
}

bool BetWarningModel::IsEnabled() const {
  // The null check comes first because the later checks read the settings. With a
  // LifeTimeShowCount of 3, counts 0 to 2 pass.
  return _popupSettings && _popupSettings->Enabled && HasCooledDown() &&
         Stored(kBetWarningOccurenceKey) < _popupSettings->LifeTimeShowCount && IsNewPlayer() && IsBetHigh();
}

void BetWarningModel::OnPopupShown() {
  _store.AddOrUpdateKeyAndValue(kBetWarningLastTimeKey, _application.ServerTime().Ticks());
  _store.AddOrUpdateKeyAndValue(kBetWarningOccurenceKey, Stored(kBetWarningOccurenceKey) + 1);
}

std::int64_t BetWarningModel::Stored(const char* key) const {
  std::int64_t value = 0;
  _store.GetValueWithKey(key, value);
  return value;
}

bool BetWarningModel::HasCooledDown() const {
  const TimeSpan elapsed = _application.ServerTime() - DateTime(Stored(kBetWarningLastTimeKey));
  // Strictly more: with a Cooldown of 10, exactly ten minutes is too soon.
  return elapsed > TimeSpan::FromMinutes(_popupSettings->Cooldown);
}

bool BetWarningModel::IsNewPlayer() const {
  const auto experience = _user.UserExperience().Value();
  // Unknown experience counts as not new.
  return experience && experience->Xp <= _popupSettings->MaxXpValue;
}

bool BetWarningModel::IsBetHigh() const {
  const auto bets = _player.BetConfiguration();
  const auto balance = static_cast<float>(_coins.DisplayBalance().Value());
  // BalancePercent is a plain factor: 0.25 of a balance of 4,000 gives 1,000, and a total bet of
  // 1,000 or more is high.
  return bets && _popupSettings->BalancePercent * balance <= static_cast<float>(bets->TotalBet());
}

}  // namespace qs::slots
