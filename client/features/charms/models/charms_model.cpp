/*
 * Owns the charm catalogue and the choice of the active charm, and turns the answers of the
 * backend into changes of both. Refresh replaces the list with new objects, carries over balances
 * and prices, and then hands the active charm to the socket model through SetSocket. Requests are
 * awaited, so the list or the active charm can change before an answer arrives. Methods that
 * continue after an answer therefore look the charm up again or work on a list that was taken
 * beforehand.
 */
#include "client/features/charms/models/charms_model.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <utility>

#include "api/charms/client.h"
#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/log/log.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/user_model.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_fragments_model.h"
#include "client/features/charms/models/charms_usages_trade_model.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_service.h"

namespace qs::charms {
namespace {

using tutorials::TutorialEvent;

template <class Values>
std::vector<std::string> ValuesOf(const Values& records) {
  std::vector<std::string> values;
  for (const auto& each : records) values.push_back(each->Value);
  return values;
}

bool HasAllUses(const api::charms::IMaxLevelCharm& charm) {
  const auto usage = charm.UserStatus ? charm.UserStatus->Usage : nullptr;
  // A charm without usage data counts as full, and so does one whose two amounts are both missing.
  return !usage || usage->CurrentAmount == usage->MaxAmount;
}

// `charms` still have what they had before the upgrade.
SummaryFragmentList Summarise(const api::charms::IUpgradedCharmsResponse& response, const FragmentList& summoned,
                              const CharmList& charms) {
  SummaryFragmentList summary;
  for (const auto& each : response.Charms) {
    const auto charm = FindCharm(charms, each->Id);
    if (!charm) continue;
    // The flag tells whether the level rises: a charm at level 2 that comes back with level 3 gets
    // true. Without a new status it gets false.
    summary.push_back(
        SummaryFragmentData::Of(charm, each->UserStatus && charm->Level() < each->UserStatus->CurrentLevel));
  }

  const auto isIn = [](const auto& list, const CharmData& charm) {
    return std::ranges::any_of(list, [&](const auto& each) { return each->CharmData->Id() == charm.Id(); });
  };
  SummaryFragmentList maxLevel;
  for (const auto& each : response.MaxLevelCharms) {
    const auto charm = FindCharm(charms, each->Id);
    if (!charm || isIn(summary, *charm)) continue;
    // With a price of 50, a balance that went from 20 to 45 is news, and an unchanged 45 is not.
    // An unchanged 60 is news, because it buys another use. A balance of 0 is news only if it has
    // changed and the charm has all its uses.
    const bool hasNews = (each->SourceAmount > 0 || HasAllUses(*each)) &&
                         (each->SourceAmount != charm->FragmentsAmount() || charm->CanBuyUses(each->SourceAmount));
    // If fragments were summoned, they decide alone which charms of the maximum level are listed,
    // and the balances do not matter. Upgraded charms are listed in either case.
    if (summoned.empty() ? hasNews : isIn(summoned, *charm)) maxLevel.push_back(SummaryFragmentData::Of(charm, false));
  }
  summary.insert(summary.end(), maxLevel.begin(), maxLevel.end());
  return summary;
}

void Apply(const api::charms::IUpgradedCharmsResponse& response, const CharmList& charms, DateTime now) {
  for (const auto& each : response.Charms) {
    if (const auto charm = FindCharm(charms, each->Id)) charm->Update(each->UserStatus, each->UpdatedLevels, now);
  }
  for (const auto& each : response.MaxLevelCharms) {
    if (const auto charm = FindCharm(charms, each->Id)) charm->Update(each->UserStatus, each->SourceAmount);
  }
}

}  // namespace

CharmsModel::CharmsModel() {
  // Subscribes in the constructor, because IsFeatureEnabled stays false until the init data has
  // brought the URL.
  Inject<network::IDataRouterService>().Subscribe<api::init::IInitData>({this, &CharmsModel::OnInitData});
}

void CharmsModel::Reset() {
  _charms.clear();
  _categories.clear();
  _rarities.clear();
  _activeCharm = nullptr;
}

void CharmsModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  _charmsUrl = data && data->Settings ? data->Settings->CharmsUrl : "";
}

bool CharmsModel::IsFeatureEnabled() const { return _flags.IsFeatureEnabled("feature_charms") && !_charmsUrl.empty(); }

std::shared_ptr<CharmData> CharmsModel::GetCharm(int charmId) const { return FindCharm(_charms, charmId); }

std::shared_ptr<CharmData> CharmsModel::GetCharmForFragment(const std::string& fragmentId) const {
  const auto found = std::ranges::find(_charms, fragmentId, [](const auto& each) { return each->FragmentId(); });
  return found == _charms.end() ? nullptr : *found;
}

bool CharmsModel::IsActive(const CharmData& charm) const { return _activeCharm && _activeCharm->Id() == charm.Id(); }

CharmList CharmsModel::GetCharmsForGame(int gameId) const {
  CharmList charms;
  std::ranges::copy_if(_charms, std::back_inserter(charms), [gameId](const auto& each) {
    const auto games = each->GetEligibleGames();
    // No value means that the charm cannot be charged in a game, so it is left out. An empty list
    // means all games, so it is taken.
    return games && (games->empty() || std::ranges::find(*games, gameId) != games->end());
  });
  return charms;
}

std::shared_ptr<CharmData> CharmsModel::GetActiveCharmForGame(int gameId) const {
  const CharmList charms = GetCharmsForGame(gameId);
  // Compares pointers, which works because the active charm is taken from _charms. Without an
  // active charm the search finds nothing, since the list holds no null.
  return std::ranges::find(charms, _activeCharm) == charms.end() ? nullptr : _activeCharm;
}

bool CharmsModel::IsAnyTutorialActive() const {
  // From the second session on, the tutorials no longer count, even if they were not seen.
  if (_sessions.GetSessionCount() > 1) return false;
  return !_tutorials.IsTutorialSeen(TutorialEvent::ShowWelcomeToGamePopup) ||
         !_tutorials.IsTutorialSeen(TutorialEvent::LetsSpin);
}

Task<> CharmsModel::Startup() {
  // Failures end here, so that a missing catalogue does not fail the startup. A cancellation is
  // not even logged.
  try {
    co_await Refresh();
  } catch (const OperationCancelledException&) {
  } catch (...) {
    Log::Warn(this, "Charms: Get Call Failed - {0}", MessageOf(std::current_exception()));
  }
}

Task<> CharmsModel::Refresh() {
  if (!IsFeatureEnabled()) co_return;
  SetCatalogue(*co_await _api.CharmsGet());
  // Not awaited, so the catalogue is announced without waiting for the prices.
  RefreshUseCosts().Ignore();
  CharmsReceived();
}

void CharmsModel::SetCatalogue(const api::charms::ICharmsResponse& response) {
  _rarities = ValuesOf(response.Rarities);
  _categories = ValuesOf(response.Categories);
  _charms.clear();
  for (const auto& each : response.Charms) _charms.push_back(std::make_shared<CharmData>(each));
  // The new objects know only what the charm records say, so the balances and the prices known
  // from earlier have to be put in again before the socket is set.
  UpdateCharmsFragmentsAmount();
  ApplyUseCosts();

  const auto active = response.Socket ? GetCharm(response.Socket->CharmId) : nullptr;
  // If the socket was empty and stays so, nothing is reset or announced. A charm that is found
  // implies a socket record, which SetSocket relies on when it dereferences the pointer.
  if (active || _activeCharm) SetSocket(active, response.Socket.get());
}

void CharmsModel::SetSocket(std::shared_ptr<CharmData> charm, const api::charms::ICharmSocket* socket) {
  // Has to be worked out before _activeCharm is replaced. It compares ids, so a new fetch of the
  // catalogue does not reset the socket and end a running boost.
  const bool isSame = charm && IsActive(*charm);
  _activeCharm = std::move(charm);
  if (!isSame) _socket.Reset();  // also ends the former charm's boost
  if (_activeCharm) _socket.UpdateSocket(_activeCharm, *socket);
  ActiveCharmUpdated();
}

// The prices come with a request of their own, so listeners of CharmsReceived may not see them yet.
Task<> CharmsModel::RefreshUseCosts() {
  co_await _usages.Refresh();
  ApplyUseCosts();
}

void CharmsModel::ApplyUseCosts() {
  for (const auto& each : _charms) {
    each->SetFragmentsNeededPerUsePurchase(_usages.GetCostForCharmFragmentTrade(each->FragmentId()));
  }
}

void CharmsModel::UpdateCharmsFragmentsAmount() {
  const auto& balances = _fragments.CharmFragments();
  for (const auto& each : _charms) {
    const auto balance = balances.find(each->FragmentId());
    // Below the maximum level the amount comes from the charm's own status, so the balance must
    // not overwrite it.
    if (balance == balances.end() || !each->IsMaxLevel()) continue;
    // The balance has 64 bits and the amount is an int, so 3,000,000,000 becomes 2,147,483,647
    // where an int has 32 bits.
    each->UpdateFragmentsAmount(
        static_cast<int>(std::min<std::int64_t>(balance->second, std::numeric_limits<int>::max())));
  }
}

void CharmsModel::UpdateCharmsUsageAmount(const std::vector<CharmUsageTradeResult>& trades, const CharmList& before) {
  for (const auto& each : trades) {
    if (const auto charm = FindCharm(before, each.CharmId)) charm->IncreaseUsageAmount(each.AdditionalUses);
  }
  // If the list has been replaced during the trade, the added uses went to the old objects. The
  // new ones may or may not include them, so the catalogue is fetched again.
  if (_charms != before) _catchUp.Fetch("/charms");
}

Task<> CharmsModel::SetActiveCharm(int charmId) {
  const auto response = co_await _api.CharmsSocketPost(charmId);
  if (!response->Socket) co_return co_await RefreshSocket(charmId);
  // Looked up only after the answer, because the catalogue may have been replaced while the
  // request ran.
  const auto charm = GetCharm(charmId);
  if (!charm) throw InvalidOperationException("No charms socketed");
  SetSocket(charm, response->Socket.get());
}

// An earlier attempt has put the charm into the socket, so the response to the last one had nothing to tell.
Task<> CharmsModel::RefreshSocket(int charmId) {
  co_await Refresh();
  // The refresh may show another charm or none in the socket, and then the caller has to learn
  // that the attempt failed.
  if (!_activeCharm || _activeCharm->Id() != charmId) throw InvalidOperationException("No charms socketed");
}

Task<> CharmsModel::RemoveActiveCharm(int charmId) {
  co_await _api.CharmsSocketDelete(charmId);
  if (!_activeCharm || _activeCharm->Id() != charmId) co_return;  // the player has chosen another one meanwhile
  _activeCharm = nullptr;
  ActiveCharmUpdated();
  _socket.Reset();
}

Task<SummaryFragmentList> CharmsModel::UpgradeCharms(FragmentList summoned) {
  const CharmList before = _charms;  // a catalogue that arrives meanwhile may already have the new levels
  std::shared_ptr<api::charms::IUpgradedCharmsResponse> response;
  try {
    response = co_await _api.CharmsUpgradePost();
  } catch (const OperationCancelledException&) {
    throw;
  } catch (...) {
    Log::Warn(this, "Charms: Upgrade Call Failed - {0}", MessageOf(std::current_exception()));
    throw;
  }
  // Has to come before Apply, which overwrites the levels and amounts that the summary compares
  // with the response.
  auto summary = Summarise(*response, summoned, before);
  const DateTime now = _serverTime.Time().Now();
  // Screens that are still open hold the former objects, so these are updated too, and not just
  // those of a newer catalogue. The response carries final values and no differences, so a charm
  // that already has its new level does not rise twice.
  Apply(*response, before, now);
  if (_charms != before) Apply(*response, _charms, now);
  // Needs the new levels, because it clears the balance of each charm that is still below its
  // maximum.
  _fragments.ApplyUpgrade(response->MaxLevelCharms, _charms);
  // The player may have changed the charm while the request ran. The socket of the response is
  // then out of date and is ignored.
  if (response->Socket && _activeCharm && _activeCharm->Id() == response->Socket->CharmId) {
    _socket.UpdateSocket(_activeCharm, *response->Socket);
    ActiveCharmUpdated();
  }
  // Not awaited, so the summary is returned without waiting for the new user data.
  _user.RefreshUser(true, false).Ignore();
  co_return summary;
}

}  // namespace qs::charms
